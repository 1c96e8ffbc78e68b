#pragma once

#include <map>

#include "client/zone/ZCCRef.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

// Lies under all windows, and so receives the touches on the world: a tap picks the character that it meets, or sends
// the player's own to that place.
class GestureManager : public Component, public PressHandler, public ClickHandler, public DragHandler {
public:
    // So long after something has come or gone, a touch may still be meant for what was there before.
    static constexpr float LateTouchTime = 0.5f;
    // What has covered the world is gone: taps do nothing for that time.
    static void IgnoreLateTouches();

    void OnPress(PointerEvent& event) override;
    // Unlike a release, it does not come when the system has taken the touch away.
    void OnClick(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    // By real time.
    double _lateTouchLimit = 0;
    // Whom each finger was put down on. They may have walked away until it lifts.
    std::map<int, ZCCRef> _targets;
};

}
