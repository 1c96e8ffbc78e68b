/*
 * Turns a material set's id into slots that each name one material and show its amount and icon.
 * The list comes from RenewedContents and the names and icons from the item table, so nothing is
 * kept between calls. Text and icon keys carry the same index, which ties them to one entry of the
 * list.
 */
#include "client/features/inventory/detail/UICardItemDetailAppraisal.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardItemDetailAppraisal, "UI/Inventory/UICardItemDetailAppraisal.prefab");

void UICardItemDetailAppraisal::SetData(int renewdGroupId) {
    SetActive("objAppraisal", renewdGroupId == 0);
    std::vector<MaterialItemInfo> materials = RenewedContents::GetNeedsMaterialData(renewdGroupId);
    for (size_t i = 0; i < RenewedContents::uiMaterialSlotMaxCount; ++i) {
        std::string text = Format("txtRenewedMaterialItem{0}", i);
        // With two materials, slots 0 and 1 are filled and the later texts are hidden, so nothing
        // from a longer set stays visible.
        SetActive(text, i < materials.size());
        if (i >= materials.size()) continue;
        Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(materials[i].itemId);
        std::string name = UIUtil::GetItemName(CellOf(item, &ItemData::ItemName), 0, true, true);
        SetText(text, Format("{0}   X {1}", name, materials[i].itemCount));
        Element<DynamicIcon>(Format("imgRenewedMaterialItem{0}", i))->SetIcon(CellOf(item, &ItemData::IconId));
    }
}

}
