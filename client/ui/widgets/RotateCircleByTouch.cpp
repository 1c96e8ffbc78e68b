/*
 * Turns a ring to the angle of the finger about its centre and adds up the steps until they pass
 * 350 degrees to one side. A press sets the sum to zero and takes the first angle, from which the
 * drags then measure.
 */
#include "client/ui/widgets/RotateCircleByTouch.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(RotateCircleByTouch);

namespace {

constexpr float FullTurn = 360;
constexpr float ClearTurn = 350;
// A finger that moves further within a frame has crossed the ring instead of following it.
constexpr float IGNORE_ROTATE_MAX_DEGREE = 90;

}

void RotateCircleByTouch::SetTarget(Ref<Rectangle> target, bool hideTarget, std::function<void()> onClear) {
    _target = target;
    _hideTarget = hideTarget;
    _onClear = std::move(onClear);
    _canvasGroup = target->Object().GetOrAdd<FadeGroup>();
    _canvasGroup->SetAlpha(hideTarget ? 0 : 1);
}

void RotateCircleByTouch::OnPress(PointerEvent& event) {
    if (!_target) return;
    _canvasGroup->SetAlpha(1);
    _turned = 0;
    TurnTo(AngleOf(event.position));
}

void RotateCircleByTouch::OnRelease(PointerEvent&) {
    if (_target && _hideTarget) _canvasGroup->SetAlpha(0);
}

void RotateCircleByTouch::OnDrag(PointerEvent& event) {
    if (!_target) return;
    float angle = AngleOf(event.position);
    // Takes the short way round: from 170 to -170 degrees the difference is -340, which becomes a
    // step of 20. It must be computed before TurnTo overwrites _currentAngle.
    float step = std::remainder(angle - _currentAngle, FullTurn);
    TurnTo(angle);
    if (std::abs(step) < IGNORE_ROTATE_MAX_DEGREE) _turned += step;
    if (std::abs(_turned) <= ClearTurn) return;
    // Emptied before the call, so further drags do not run it again, and it may itself set a new
    // target.
    if (auto onClear = std::exchange(_onClear, nullptr)) onClear();
}

float RotateCircleByTouch::AngleOf(Vector2 screenPoint) const {
    auto corners = _target->Corners();
    Vector3 centre = (corners[0] + corners[2]) * 0.5f;
    return std::atan2(centre.x - screenPoint.x, centre.y - screenPoint.y) * 180 / std::numbers::pi_v<float>;
}

void RotateCircleByTouch::TurnTo(float angle) {
    _currentAngle = angle;
    _target->Object().SetLocalRotation(Quaternion::Euler({0, 0, -angle}));
}

}
