/*
 * Presents a completed quest's rewards through the base notice, and can close itself to keep a
 * test run going.
 */
#include "client/features/quests/UIQuestCompletePopup.h"

#include <utility>

#include "client/core/Waiters.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UIQuestAcceptPopup.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIQuestCompletePopup, "UI/Quest/UIQuestCompletePopup.prefab");

namespace {

void OfferMainQuest(UIQuestAcceptPopup& popup) {
    InstanceQuest::Ptr quest = QuestManager::Instance().GetCurrentMainQuest();
    // A popup whose test already runs keeps the quest it has.
    if (quest && !popup.IsTestRunning()) popup.SetAcceptData(quest);
}

}

void UIQuestCompletePopup::SetData(const InstanceQuest::Ptr& quest) {
    ShowRewards(quest->GetTitle(), quest->GetRewards(), eUILockType::Mission, quest->questId);
}

void UIQuestCompletePopup::EditorTestClose(bool autoAccept) {
    if (std::exchange(_testRunning, true)) return;
    auto close = [this, autoAccept] {
        // Requested before this popup closes. The setup is a free function that looks up the quest
        // when called, so it does not depend on this object.
        if (autoAccept) UIManager::Instance().CreateUIAsync<UIQuestAcceptPopup>(OfferMainQuest);
        OnBtnClose();
    };
    vanta::StartRoutine(*this, close, 2);
}

}
