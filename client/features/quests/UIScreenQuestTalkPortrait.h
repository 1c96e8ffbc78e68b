#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/records/Quest.h"
#include "client/features/quests/InstanceQuest.h"
#include "client/ui/UIBase.h"

namespace engine {
class RawImage;
}

namespace vanta {

// Somebody speaks to the player, line by line, beside their portrait. The lines go on by a touch, or by themselves if
// the dialogue says so. Who reads or skips to the end has heard it all; walking away or the back key breaks it off, and
// the server learns nothing.
class UIScreenQuestTalkPortrait : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    int OrderInHierachy() const override { return 0; }

    // With `onCompleteRequestReward` its end is also that of the quest's talk.
    void ShowPortrait(const InstanceQuest& quest, int portraitId, bool onCompleteRequestReward);
    // Its end changes nothing.
    void ShowCheatPortrait(const InstanceQuest& quest, int portraitId);
    // Past the last line it ends.
    void OnBtnNext();
    void CloseTalk();
    bool NowPlaying() const { return _portraitData && _currMsgLine < _maxMsgLine; }

    // Shows the speaker's portrait on one of the two, as soon as it has loaded, and hides the other. Without one
    // both are hidden.
    static void LoadDialoguePortrait(const DialogueData& dialogue, Ref<Image> image, Ref<RawImage> animated);

    // The player does not want to hear it, so nothing leads back there.
    void OnStackBackBtn(BackButton& back) override;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnDelete() override;

private:
    void PrintMessage();
    // To the server.
    void ReportHeard(InstanceQuest& quest) const;
    Routine AdvanceByItself();
    Routine CloseWhenFar();

    Row<DialogueData> _portraitData;
    int32_t _currMsgLine = 0;
    int32_t _maxMsgLine = 0;
    // 0 if its end changes nothing.
    int32_t _questId = 0;
    bool _requestsReward = false;
    RoutineHandle _advancing;
};

}
