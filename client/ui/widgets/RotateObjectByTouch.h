#pragma once

#include "client/Namespace.h"
#include "engine/input/PointerEvent.h"
#include "engine/object/ComponentKind.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// A panel on which a finger turns an object, such as the character of a preview, about its vertical axis.
class RotateObjectByTouch : public Component, public DragHandler {
public:
    void SetTarget(Ref<SceneObject> target) { _target = target; }

    void OnBeforeDrag(PointerEvent& event) override { event.dragsAtOnce = true; }
    void OnDrag(PointerEvent& event) override {
        if (!_target) return;
        constexpr float DegreesPerPixel = -0.25f;
        _target->SetLocalRotation(Quaternion::Euler({0, event.delta.x * DegreesPerPixel, 0}) *
                                  _target->LocalRotation());
    }

private:
    Ref<SceneObject> _target;
};

}
