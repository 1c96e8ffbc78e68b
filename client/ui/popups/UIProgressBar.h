#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Fills above whatever is being held. One serves all long presses.
class UIProgressBar : public UIBase {
public:
    // For so many seconds it is not seen, so that a tap does not show it.
    static constexpr float HiddenTime = 0.3f;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    bool HideWhenClose() const override { return true; }

    // As wide as the element, on its upper edge, and in front.
    void PlaceOver(const Rectangle& element);
    // Of `duration` seconds, `start` have passed. Then it is seen at once.
    void StartProgress(float start, float duration) { StartRoutine(_coProgress, Progressing(start, duration)); }

private:
    Routine Progressing(float start, float duration);

    RoutineHandle _coProgress;
};

}
