#pragma once

#include "client/ui/widgets/DeepColorButton.h"

namespace vanta {

// Repeats its action while it is held, faster the longer. A tap gives it once, at the release.
class RepeatPressButton : public DeepColorButton {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        DeepColorButton::Members(member);
        member("fixedUpdateTime", &RepeatPressButton::fixedUpdateTime);
    }

    Event<> onPress;
    // Above 0: the seconds between two actions, however long it is held.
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
