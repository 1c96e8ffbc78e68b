/*
 * Fills three small frames of an item card from the item they are given. Each has a fixed number
 * of elements, found by a name with a number in it. The class icons and option texts are all gone
 * through at every call, so that slots the new item does not need lose what an earlier one put
 * there.
 */
#include "client/features/trade/TradeItemMarks.h"

#include "client/core/item/EnchantUtil.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/renewed/RenewedContents.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(TradeItemClasses);
REGISTER_KIND(TradeItemOptions);
REGISTER_KIND(TradeItemAppraisal);

namespace {

constexpr size_t UIMaxClassIconCount = 6;

}

void TradeItemClasses::SetData(Row<ItemData> item) {
    int useClassId = CellOf(item, &ItemData::ClassType);
    bool isForAll = useClassId == VantaConst::ALL_POSSIBLE_USECLASS_ID;
    Row<std::vector<eCharacterClass>> classes;
    // For an item that everyone can use the row stays null, and the loop below then gives icon 0
    // to all six slots. An item for three classes fills img_class0 to img_class2.
    if (!isForAll) classes = DataManager::Get<LoaderUseClassData>().GetUseClassData(useClassId);
    SetActive("obj_all", isForAll);
    for (size_t i = 0; i < UIMaxClassIconCount; ++i) {
        bool hasClass = classes && i < classes->size();
        Element<DynamicIcon>(Format("img_class{0}", i))
            ->ShowIcon(hasClass ? UIUtil::GetClassFillterIconId((*classes)[i]) : 0);
    }
}

void TradeItemOptions::SetData(const TradeItemPacket& item) {
    constexpr size_t Most = EnchantUtil::UI_ATTACHOPTION_SLOT_MAX_COUNT;
    std::vector<EnchantUtil::OptionLine> lines = EnchantUtil::GetItemAllAttachOptionsProperty(item.optionStatList);
    for (size_t i = 0; i < Most; ++i) {
        std::string text = Format("attachOptionText{0}", Most - i);
        SetActive(text, i < lines.size());
        // Goes on instead of stopping, since the texts with lower numbers still have to be hidden.
        // Lines beyond the number of slots are not shown.
        if (i >= lines.size()) continue;
        SetText(text, lines[i].text);
        SetImageColor(Format("attachOptionColor{0}", Most - i), lines[i].color);
    }
}

void TradeItemAppraisal::SetData(const InstanceItem& item) {
    bool isBroken = item.IsBrokenItem();
    // An item that is not broken shows neither mark; a broken one shows exactly one, depending on
    // whether renewedId is 0.
    SetActive("objAppraisal", isBroken && item.renewedId == 0);
    SetActive("objAppraisalValue", isBroken && item.renewedId != 0);
    if (item.renewedId == 0) return;
    std::vector<MaterialItemInfo> materials = RenewedContents::GetNeedsMaterialData(item.renewedId);
    for (size_t i = 0; i < RenewedContents::uiMaterialSlotMaxCount; ++i) {
        // Stays null for a slot without a material, so that the slot's icon is set all the same.
        Row<ItemData> material;
        if (i < materials.size()) material = DataManager::Get<LoaderItemData>().GetItemData(materials[i].itemId);
        Element<DynamicIcon>(Format("imgRenewedMaterialItem{0}", i))->ShowIcon(CellOf(material, &ItemData::IconId));
    }
}

}
