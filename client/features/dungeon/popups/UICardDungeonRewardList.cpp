/*
 * A row of the reward list that shows one item in a slot beside its name. The list passes an entry
 * to UpdateItemData, which keeps the item for the info button.
 */
#include "client/features/dungeon/popups/UICardDungeonRewardList.h"

#include "client/core/text/Localization.h"
#include "client/features/dungeon/DungeonRewards.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardDungeonRewardList, "UI/Dungeon/UICardDungeonRewardList.prefab");

void UICardDungeonRewardList::Init() {
    Ref<UICardItemSlot> slot = Element<UICardItemSlot>("item_icon");
    slot->SetUp(DungeonRewards::RewardCardItemSlotOptions);
    slot->detail = {.posType = ItemDetailRequest::PosType::Right, .isBackBlock = true};
    SetButtonClickHandler("info_button", [this] { OnItemInfo(); });
}

void UICardDungeonRewardList::UpdateItemData(const ListData& data) {
    // An empty entry hides the card but leaves the former item in it; the next filled entry
    // replaces it.
    Object().SetActive(static_cast<bool>(data));
    if (data) UiSetData(data.Shared<InstanceItem>());
}

void UICardDungeonRewardList::UiSetData(const std::shared_ptr<InstanceItem>& item) {
    _instanceItem = item;
    Element<UICardItemSlot>("item_icon")->SetData(item);
    SetText("item_text", Localization::Get(item->itemData()->ItemName));
}

void UICardDungeonRewardList::OnItemInfo() {
    // Uses the detail settings that Init gave the slot, so both open alike.
    if (_instanceItem) UIPopupItemDetail::Open(_instanceItem, Element<UICardItemSlot>("item_icon")->detail);
}

}
