/*
 * Shows an item's coloured name and its icon, or hides the card if the entry holds no item.
 */
#include "client/features/worldmap/places/UICardAreaRewardInfo_Item.h"

#include "client/core/item/InstanceItem.h"
#include "client/data/records/Item.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardAreaRewardInfo_Item, "UI/WorldMap/UICardAreaRewardInfo_Item.prefab");

void UICardAreaRewardInfo_Item::Init() {
    Element<UICardItemSlot>("itemicon")->SetUp(UICardItemSlot::REWARD_ITEM_SLOT_ATTR);
}

void UICardAreaRewardInfo_Item::UpdateItemData(const ListData& data) {
    const auto* item = data.Get<ItemData>();
    // The list uses its cards again, so one that was hidden for an empty entry has to be shown
    // here.
    Object().SetActive(item != nullptr);
    if (!item) return;
    SetText("lbl_itemname", UIUtil::GetColoredName(*item));
    Element<UICardItemSlot>("itemicon")->SetData(std::make_shared<InstanceItem>(item->ItemId, 1));
}

}
