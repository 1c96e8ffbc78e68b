/*
 * Shows one reward for accumulated achievement points and decides what a press on it does. SetData
 * fills the card and takes away the due mark, so SetCurReward has to come after it. With the mark
 * a press sends a claim to the server, and without it the press goes on to the item slot.
 */
#include "client/features/achievements/UICardAchievementCountReward.h"

#include "client/core/item/ItemUtil.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Achievement.h"
#include "client/ui/widgets/LongPressButton.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardAchievementCountReward, "UI/Achievement/UICardAchievementCountReward.prefab");

void UICardAchievementCountReward::SetData(Row<AchievementCountReward> row, bool isReceived) {
    _achievementCountReward = row;
    _isCurReward = false;
    SetText("txt_targetcount", Format("{0}", row->AccumulateCount));
    SetActive("obj_isreward", false);
    SetActive("obj_disabled", isReceived);
    // The slot shows only the first item of the reward, and gets null if the reward has none.
    ItemUtil::Items items = ItemUtil::GetRewardItems(row->RewardConfirmID01);
    _itemslot->SetData(items.empty() ? nullptr : items.front());
}

void UICardAchievementCountReward::SetCurReward() {
    _isCurReward = true;
    SetActive("obj_isreward", true);
}

void UICardAchievementCountReward::Init() {
    _itemslot = Element<UICardItemSlot>("obj_rewadslot");
    _itemslot->SetUp(UICardItemSlot::REWARD_ITEM_SLOT_ATTR);
    _itemslot->detail.isDisabledButton = true;
    UIBaseFunction::SetLongPressHandlers(
        Element<LongPressButton>("btn_receive"), [this] { ButtonClick(); },
        [this] { _itemslot->LongPressShowDetail(); });
}

void UICardAchievementCountReward::ButtonClick() {
    _isCurReward ? OnClickRewardBtn() : _itemslot->ButtonClick();
}

// The card keeps its look after sending. It changes only when SetData is called again.
void UICardAchievementCountReward::OnClickRewardBtn() {
    NetworkManager::Instance().Send(CS_AchievementCountReward{_achievementCountReward->Id});
}

}
