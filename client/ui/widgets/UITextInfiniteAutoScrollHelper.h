#pragma once

#include <string_view>

#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace vanta {

// On a mask: lets the first text in it, which begins at its left edge, run through if it is too long for it.
class UITextInfiniteAutoScrollHelper : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        using Self = UITextInfiniteAutoScrollHelper;
        member("ScrollSpeed", &Self::ScrollSpeed);
        member("Spacing", &Self::Spacing);
        member("ScrollCount", &Self::ScrollCount);
        member("AutoRestartFlag", &Self::AutoRestartFlag);
        member("AutoRestartPauseSecond", &Self::AutoRestartPauseSecond);
    }

    // It moves by a fixed step's share of this in every frame.
    float ScrollSpeed = 45;
    // Between the text and the copy that follows it.
    float Spacing = 30;
    // How often it goes round before it stops, or pauses and begins again.
    int ScrollCount = 3;
    bool AutoRestartFlag = false;
    float AutoRestartPauseSecond = 0;

    // Stops it. False if it is the same text, or there is none to set.
    bool SetText(std::string_view text, bool useCustomWidth = false);
    // The length of a round; 0 for the text's own.
    void UseCustomWidth(float width);
    void SetTextColor(const Color& color);
    float TextWidth() const { return _textWidth; }

    void Play(bool restart = false);
    void Stop();
    bool IsPlaying() const { return _doAutoScroll.Running(); }

private:
    bool FindText();
    void MoveText(float offset);
    Routine AutoScroll();

    Ref<Label> _targetText;
    Ref<Label> _cloneText;
    float _textWidth = 0;
    bool _needScroll = false;
    RoutineHandle _doAutoScroll;
};

}
