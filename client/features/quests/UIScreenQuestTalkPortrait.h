#pragma once

#include <cstdint>

#include "client/features/quests/InstanceQuest.h"
#include "client/features/quests/UITalkPortrait.h"

namespace vanta {

// Somebody speaks of a quest. The lines go on by a touch, or by themselves if the dialogue says so. Of a dialogue that
// is broken off, by walking away or the back key, the server learns nothing.
class UIScreenQuestTalkPortrait : public UITalkPortrait {
public:
    // With `onCompleteRequestReward` its end is also that of the quest's talk.
    void ShowPortrait(const InstanceQuest& quest, int portraitId, bool onCompleteRequestReward);
    // Its end changes nothing.
    void ShowCheatPortrait(const InstanceQuest& quest, int portraitId);
    void CloseTalk();

    // The player does not want to hear it, so nothing leads back there.
    void OnStackBackBtn(BackButton& back) override;

protected:
    void OnDelete() override;
    void EndTalk() override { CloseTalk(); }
    void OnLineTimeout() override { OnBtnNext(); }
    Row<CharacterBase> Speaker() const override;

private:
    // To the server.
    void ReportHeard(InstanceQuest& quest) const;

    // 0 if its end changes nothing.
    int32_t _questId = 0;
    bool _requestsReward = false;
};

}
