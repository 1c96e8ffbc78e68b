#pragma once

#include "client/ui/widgets/DeepColorButton.h"

namespace vanta {

// Repeats its action while held, at an increasing rate. A tap fires it once, on release.
class RepeatPressButton : public DeepColorButton {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        DeepColorButton::Members(member);
        member("fixedUpdateTime", &RepeatPressButton::fixedUpdateTime);
    }

    Event<> onPress;
    // If positive, a fixed repeat interval in seconds.
    float fixedUpdateTime = 0;

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnLeave(PointerEvent& event) override;

private:
    Routine Repeat();
    float GetUpdateTime(double held) const;
    void Act();

    RoutineHandle _repeating;
    bool _hasActed = true;
};

}
