/*
 * Shows an offered quest with its rewards and sends the acceptance. SetAcceptData fills the popup
 * and may be called again to redraw it; OnBtnAccept, from the button or the test routine, accepts
 * and closes.
 */
#include "client/features/quests/UIQuestAcceptPopup.h"

#include <utility>

#include "client/core/Waiters.h"
#include "client/features/quests/QuestManager.h"

namespace vanta {

REGISTER_KIND(UIQuestAcceptPopup, "UI/Quest/UIQuestAcceptPopup.prefab");

void UIQuestAcceptPopup::SetAcceptData(const InstanceQuest::Ptr& quest) {
    _quest = quest;
    ItemUtil::Items rewards = quest->GetRewards();
    SetText("txt_title", quest->GetTitle());
    SetText("txt_description", quest->GetAcceptDescription());
    // Asked before the list is moved into Show, after which it must not be read.
    SetActive("obj_reward_root", !rewards.empty());
    _rewards->Show(std::move(rewards));
    // The exchange gives the old flag, so the first call asks for the reward info and later ones
    // only redraw.
    if (std::exchange(_rewardPacketSend, true)) return;
    QuestManager::Instance().RequestQuestAction(quest->questId, eQuestAction::ReqRewardInfo);
}

void UIQuestAcceptPopup::EditorTestAccept() {
    if (std::exchange(_testRunning, true)) return;
    vanta::StartRoutine(*this, [this] { OnBtnAccept(); }, 2);
}

void UIQuestAcceptPopup::Init() {
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_ok", [this] { OnBtnAccept(); });
    _rewards.emplace(Element("obj_rewards"));
}

void UIQuestAcceptPopup::OnBtnAccept() {
    if (_quest) QuestManager::Instance().RequestQuestAction(_quest->questId, eQuestAction::ReqAccept);
    Close();
}

}
