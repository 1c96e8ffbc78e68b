/*
 * Places a camera around its target from a heading and a height, which OnFrame moves by smoothed
 * drags and Now turns into a pose.
 */
#include "engine/world/OrbitView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(OrbitView);

// The three weights sum to 1. At height 0.25 they are 0.375, 0.75 and -0.125, so the default rings
// give 3 up and 7.75 out.
CameraView::Pose OrbitView::Now() const {
    // The curve that leads through all three rings.
    Vector2 ring = bottomRing * ((1 - height) * (1 - 2 * height)) + middleRing * (4 * height * (1 - height)) +
                   topRing * (height * (2 * height - 1));
    Vector3 center = follow ? follow->Position() : Object().Position();
    Pose pose{.rotation = Quaternion::Euler({0, heading + headingBias, 0}), .fieldOfView = fieldOfView};
    pose.position = center + pose.rotation * Vector3{0, ring.x, -ring.y};
    Vector3 subject = (lookAt ? lookAt->Position() : center) + lookAtOffset;
    pose.rotation = Quaternion::Look(subject - pose.position);
    // Comes after the look, so the shift does not turn the view.
    pose.position += pose.rotation * Vector3{shift.x, shift.y, 0};
    return pose;
}

void OrbitView::OnFrame() {
    if (input) _toCome += input();
    // All of a drag arrives in the end, at any frame rate.
    Vector2 now = _toCome * (smoothTime > 0 ? 1 - std::exp(-Clock::FrameTime() / smoothTime) : 1);
    _toCome -= now;
    // Stays within -180 to 180: 190 becomes -170.
    heading = std::remainder(heading + now.x * speed.x, 360.0f);
    height = std::clamp(height - now.y * speed.y, 0.0f, 1.0f);
}

void OrbitView::OnDisabled() {
    CameraView::OnDisabled();
    _toCome = {};
}

}
