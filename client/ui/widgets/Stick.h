#pragma once

#include <algorithm>

#include "client/Namespace.h"
#include "engine/input/PointerEvent.h"
#include "engine/object/ComponentKind.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// A knob that follows the finger, and returns to the centre of its parent.
class Stick : public Component, public DragHandler {
public:
    // How far it goes to each side.
    float threshold = 100;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("threshold", &Stick::threshold);
    }

    void OnBeforeDrag(PointerEvent& event) override { event.dragsAtOnce = true; }
    void OnDrag(PointerEvent& event) override {
        Object().SetPosition({event.position.x, event.position.y, 0});
        Vector3 place = Object().LocalPosition();
        Object().SetLocalPosition(
            {std::clamp(place.x, -threshold, threshold), std::clamp(place.y, -threshold, threshold), place.z});
    }
    void OnDragEnd(PointerEvent&) override { Object().SetLocalPosition({}); }
};

}
