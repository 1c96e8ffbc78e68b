/*
 * Fills the reward notice from a mission's data, and clears the reward's id in the tutorial
 * screens when it goes.
 */
#include "client/features/tutorial/UITutorialQuestCompletePopup.h"

#include "client/core/text/Localization.h"
#include "client/features/tutorial/TutorialContents.h"

namespace vanta {

REGISTER_KIND(UITutorialQuestCompletePopup, "UI/Tutorial/UITutorialQuestCompletePopup.prefab");

void UITutorialQuestCompletePopup::SetData(const InstanceTutorial::Ptr& tutorial) {
    const TutorialData& data = tutorial->Data();
    ShowRewards(Localization::Get(data.TutorialTitle), ItemUtil::GetRewardItems(data.RewardConfirmId),
                eUILockType::Tutorial, data.GroupId);
}

void UITutorialQuestCompletePopup::OnDelete() {
    // Existing() may give null, for which the check is there; then there is no id left to clear.
    if (TutorialContents* tutorials = TutorialContents::Existing()) tutorials->Screens().ClearRewardTutorialID();
}

}
