#pragma once

#include "engine/base/Maths.h"

namespace engine {

// An element's transform to the screen: its axes and its pivot, in pixels.
struct ScreenPlace {
    Vector2 right{1, 0};
    Vector2 up{0, 1};
    Vector2 pivot;

    ScreenPlace() = default;
    explicit ScreenPlace(const Matrix& world)
        : right{world.m[0][0], world.m[0][1]}, up{world.m[1][0], world.m[1][1]}, pivot{world.m[3][0], world.m[3][1]} {}

    constexpr Vector2 operator*(Vector2 point) const { return pivot + right * point.x + up * point.y; }
    // The screen bounds of a part of the element.
    Rect Around(const Rect& part) const;
    // Neither rotated nor mirrored.
    constexpr bool IsUpright() const { return right.y == 0 && up.x == 0 && right.x > 0 && up.y > 0; }
    constexpr bool operator==(const ScreenPlace&) const = default;
};

}
