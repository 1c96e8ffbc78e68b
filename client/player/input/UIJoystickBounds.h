#pragma once

#include "client/ui/widgets/ButtonCollider.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

// The part of the screen in which a finger takes hold of the joystick. It follows the first finger that is put down
// there, until that one lifts or the system takes the touch away.
class UIJoystickBounds : public ButtonCollider, public PressHandler {
public:
    bool IsTouchPressing() const { return static_cast<bool>(_touch); }
    // In screen pixels; only while it is pressed.
    Vector2 TouchPosition() const { return _touch->position; }
    // Lets go of the finger, which has to be put down again.
    void Clear() { _touch = nullptr; }

    void OnPress(PointerEvent& event) override {
        if (!_touch) _touch = &event;
    }

private:
    Ref<PointerEvent> _touch;
};

}
