#pragma once

#include "engine/base/Maths.h"

namespace engine {

enum class Axis { Horizontal, Vertical };

constexpr float Along(const Vector2& v, Axis axis) {
    return axis == Axis::Horizontal ? v.x : v.y;
}
constexpr float& Along(Vector2& v, Axis axis) {
    return axis == Axis::Horizontal ? v.x : v.y;
}

}
