#pragma once

#include <map>

#include "client/zone/ZCCRef.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

// Lies under all windows, and so receives the touches on the world: a tap picks the character that it meets, or sends
// the player's own to that place.
class GestureManager : public Component, public PressHandler, public ClickHandler, public DragHandler {
public:
    void OnPress(PointerEvent& event) override;
    // Unlike a release, it does not come when the system has taken the touch away.
    void OnClick(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    // Whom each finger was put down on. They may have walked away until it lifts.
    std::map<int, ZCCRef> _targets;
};

}
