/*
 * Shows the first item of a reward and leads both the card's button and the item's use action to
 * OnClickReward. That calls TakeReward only while _canTake is set, which each ShowReward decides
 * anew.
 */
#include "client/ui/cards/UICardReward.h"

#include "client/core/item/ItemUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

void UICardReward::Init() {
    SetButtonClickHandler("button", [this] { OnClickReward(); });
    Ref<UICardItemSlot> slot = Element<UICardItemSlot>("item_obj");
    slot->OverrideUseFunction([this](const UICardItemSlot::ItemPtr&) { OnClickReward(); }, {});
    slot->detail.isDisabledButton = true;
}

bool UICardReward::ShowReward(int rewardConfirmId, bool canTake) {
    using enum UICardItemSlot::Functions;
    ItemUtil::Items rewards = ItemUtil::GetRewardItems(rewardConfirmId);
    _canTake = canTake && !rewards.empty();
    Element<Button>("button")->SetInteractable(_canTake);
    Ref<UICardItemSlot> slot = Element<UICardItemSlot>("item_obj");
    // Has to precede SetData, which draws with these flags.
    slot->SetUp(_canTake ? (REWARD_ITEM_SLOT_ATTR & ~SimpleTooltip) | Usable : REWARD_ITEM_SLOT_ATTR);
    slot->SetData(rewards.empty() ? nullptr : rewards.front());
    return !rewards.empty();
}

void UICardReward::OnClickReward() {
    if (_canTake) TakeReward();
}

}
