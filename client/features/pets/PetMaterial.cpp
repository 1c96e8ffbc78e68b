/*
 * Fills a card with an item's icon, name and count, and tells the caller whether the bag holds
 * enough of it.
 */
#include "client/features/pets/PetMaterial.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(PetMaterial);

bool PetMaterial::Show(int32_t itemId, int32_t neededCount) {
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    // For an id without a row the card keeps what it showed before.
    if (!item) return false;
    Element<DynamicIcon>("img_materialicon")->SetIcon(item->IconId);
    SetText("lbl_materialname", Localization::Get(item->ItemName));
    int64_t count = InventoryManager::Instance().GetItemStackCount(itemId, true);
    bool isEnough = count >= neededCount;
    // With 3 of 5 the text is "3/5" in the warning colour; 5 of 5 keeps the default.
    SetText("lbl_materialcount", Format("{0}/{1}", count, neededCount),
            isEnough ? Color() : UIUtil::GetImpossibleColor());
    return isEnough;
}

}
