#pragma once

#include "client/features/quests/UIRewardNotice.h"
#include "client/features/tutorial/InstanceTutorial.h"

namespace vanta {

// The notice of a completed mission of the tutorial.
class UITutorialQuestCompletePopup : public UIRewardNotice {
public:
    void SetData(const InstanceTutorial::Ptr& tutorial);

protected:
    void OnDelete() override;
};

}
