#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/data/records/Quest.h"
#include "client/ui/UIBase.h"

namespace engine {
class RawImage;
}

namespace vanta {

// Somebody speaks to the player, line by line, beside their portrait. Who reads or skips to the end has heard it all;
// walking away breaks it off. Meanwhile the HUD is hidden.
class UITalkPortrait : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    int OrderInHierachy() const override { return 0; }

    // Past the last line it ends.
    void OnBtnNext();
    bool NowPlaying() const { return _dialogue && _currMsgLine < _maxMsgLine; }
    // Of a quest or of the tutorial.
    static bool IsAnyActive();

    // Shows the speaker's portrait on one of the two, as soon as it has loaded, and hides the other. Without one
    // both are hidden.
    static void LoadDialoguePortrait(const DialogueData& dialogue, Ref<Image> image, Ref<RawImage> animated);

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnDelete() override;

    // Begins with the first line. Without such a row it tells the player, closes and returns false.
    bool ShowDialogue(int dialogueId);
    const Row<DialogueData>& Dialogue() const { return _dialogue; }

    // The player has heard it all. Closes it.
    virtual void EndTalk() = 0;
    // A dialogue that goes on by itself has shown its line for long enough.
    virtual void OnLineTimeout() = 0;
    // Whom the player must stay near. May be null.
    virtual Row<CharacterBase> Speaker() const = 0;

private:
    Routine AwaitTouches();
    void PrintMessage();
    Routine WaitForLine();
    Routine CloseWhenFar();

    Row<DialogueData> _dialogue;
    int32_t _currMsgLine = 0;
    int32_t _maxMsgLine = 0;
    RoutineHandle _lineTimer;
    RoutineHandle _touchTimer;
};

}
