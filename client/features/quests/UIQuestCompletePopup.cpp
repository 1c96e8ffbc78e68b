#include "client/features/quests/UIQuestCompletePopup.h"

namespace vanta {

REGISTER_KIND(UIQuestCompletePopup, "UI/Quest/UIQuestCompletePopup.prefab");

void UIQuestCompletePopup::SetData(const InstanceQuest::Ptr& quest) {
    ShowRewards(quest->GetTitle(), quest->GetRewards(), eUILockType::Mission, quest->questId);
}

}
