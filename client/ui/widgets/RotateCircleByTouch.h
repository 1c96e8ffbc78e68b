#pragma once

#include <functional>

#include "client/Namespace.h"
#include "engine/input/PointerEvent.h"
#include "engine/object/ComponentKind.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

// A panel on which a finger turns a ring around its centre. Nearly a full turn to either side completes the gesture.
class RotateCircleByTouch : public Component, public PressHandler, public DragHandler {
public:
    // `onClear` runs at most once. With `hideTarget` the ring is seen only while a finger is on the panel.
    void SetTarget(Ref<Rectangle> target, bool hideTarget, std::function<void()> onClear);

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnBeforeDrag(PointerEvent& event) override { event.dragsAtOnce = true; }
    void OnDrag(PointerEvent& event) override;

private:
    // In degrees, clockwise from below the ring's centre.
    float AngleOf(Vector2 screenPoint) const;
    void TurnTo(float angle);

    Ref<Rectangle> _target;
    Ref<FadeGroup> _canvasGroup;
    bool _hideTarget = false;
    std::function<void()> _onClear;
    float _currentAngle = 0;
    // Since the finger came, in degrees: what it turns back is taken off again.
    float _turned = 0;
};

}
