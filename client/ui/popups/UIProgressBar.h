#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The progress bar above a control that is being held. All long presses share one.
class UIProgressBar : public UIBase {
public:
    // Seconds for which it stays invisible, so that a tap does not show it.
    static constexpr float HiddenTime = 0.3f;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    bool HideWhenClose() const override { return true; }

    // As wide as the element, on its upper edge, and in front.
    void PlaceOver(const Rectangle& element);
    // `start` of `duration` seconds have already passed. If that is above 0, the bar is visible immediately.
    void StartProgress(float start, float duration) { StartRoutine(_coProgress, Progressing(start, duration)); }

private:
    Routine Progressing(float start, float duration);

    RoutineHandle _coProgress;
};

}
