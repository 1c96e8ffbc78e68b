#pragma once

#include "client/features/quests/UITalkPortrait.h"
#include "client/features/tutorial/InstanceTutorial.h"

namespace vanta {

// Somebody speaks of a mission of the tutorial. The back key skips to the end, and so does a line that has been shown
// for long enough.
class UITutorialQuestTalkPortrait : public UITalkPortrait {
public:
    // It appears as soon as the player is ready in the zone.
    void ShowPortrait(const InstanceTutorial::Ptr& tutorial, int dialogueId);
    void OnBtnSkip();

    void OnStackBackBtn(BackButton& back) override;

protected:
    void OnDelete() override;
    void EndTalk() override { OnBtnSkip(); }
    void OnLineTimeout() override { OnBtnSkip(); }
    Row<CharacterBase> Speaker() const override;

private:
    Routine ShowWhenReady(int dialogueId);

    InstanceTutorial::Ptr _tutorial;
    RoutineHandle _opening;
};

}
