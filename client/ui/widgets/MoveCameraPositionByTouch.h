#pragma once

#include <algorithm>

#include "client/Namespace.h"
#include "engine/input/PointerEvent.h"
#include "engine/object/ComponentKind.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// A panel on which a finger slides an object, such as the camera of a preview, to the sides and forwards.
class MoveCameraPositionByTouch : public Component, public DragHandler {
public:
    // The lowest and the highest local x and z of the target.
    Vector2 LimitX{0, 100};
    Vector2 LimitY{0, 100};

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("LimitX", &MoveCameraPositionByTouch::LimitX);
        member("LimitY", &MoveCameraPositionByTouch::LimitY);
    }

    void SetTarget(Ref<SceneObject> target) { _target = target; }

    void OnBeforeDrag(PointerEvent& event) override { event.dragsAtOnce = true; }
    void OnDrag(PointerEvent& event) override {
        if (!_target) return;
        constexpr float MetresPerPixel = 0.0025f;
        Vector2 way = event.delta * MetresPerPixel;
        Vector3 place = _target->LocalPosition();
        _target->SetLocalPosition({std::clamp(place.x + way.x, LimitX.x, LimitX.y), place.y,
                                   std::clamp(place.z + way.y, LimitY.x, LimitY.y)});
    }

private:
    Ref<SceneObject> _target;
};

}
