#pragma once

#include "client/features/quests/InstanceQuest.h"
#include "client/features/quests/UIRewardNotice.h"

namespace vanta {

// The notice of a completed quest.
class UIQuestCompletePopup : public UIRewardNotice {
public:
    void SetData(const InstanceQuest::Ptr& quest);

    // To try long runs of quests: closes by itself after a while, and may offer the current main quest.
    void EditorTestClose(bool autoAccept);

private:
    bool _testRunning = false;
};

}
