#pragma once

#include "client/features/quests/InstanceQuest.h"
#include "client/features/quests/UIRewardNotice.h"

namespace vanta {

// The notice of a completed quest.
class UIQuestCompletePopup : public UIRewardNotice {
public:
    void SetData(const InstanceQuest::Ptr& quest);
};

}
