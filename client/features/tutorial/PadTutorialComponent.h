#pragma once

#include <optional>

#include "client/Namespace.h"
#include "engine/base/Event.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

class UIJoystickBounds;

// Lets the player use the joystick that lies behind the guide, until the character has taken a step.
class PadTutorialComponent : public ElementPart, public PressHandler {
public:
    // The character has moved.
    Event<bool> onEndDrag;

    // From now on the character obeys.
    void Ready();

    void OnPress(PointerEvent& event) override;

protected:
    void OnFrame() override;
    void OnDisabled() override;

private:
    // On the ground.
    std::optional<Vector2> _startPos;
    Ref<UIJoystickBounds> _joystick;
};

}
