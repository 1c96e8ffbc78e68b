#pragma once

#include <string_view>

#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace vanta {

// A marquee, placed on a mask: scrolls the first label in it, which begins at its left edge, if the text does not fit.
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

    // Each frame moves it by this times the fixed time step.
    float ScrollSpeed = 45;
    // Between the text and the copy that follows it.
    float Spacing = 30;
    // The number of loops before it stops, or pauses and begins again.
    int ScrollCount = 3;
    bool AutoRestartFlag = false;
    float AutoRestartPauseSecond = 0;

    // Stops the scrolling. False if the text is unchanged, or there is no label.
    bool SetText(std::string_view text, bool useCustomWidth = false);
    // For a mask that has been resized: finds out anew whether the text fits. Stops the scrolling.
    void Fit();
    // The length of a loop; 0 uses the text's width.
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
