#pragma once

#include "client/Namespace.h"
#include "engine/base/Maths.h"

// The ground is the plane of x and z; a 2D vector's y is the world's z.
namespace vanta {

constexpr Vector2 ToVector2(Vector3 position) {
    return {position.x, position.z};
}
constexpr Vector3 ToVector3(Vector2 point) {
    return {point.x, 0, point.y};
}

// Positive if c lies to the left of the way from a to b, with x to the right and y ahead; twice the triangle's area.
// The way from b to a gives exactly the opposite, so that no point lies between two triangles with a common edge.
constexpr double TurnOf(Vector2 a, Vector2 b, Vector2 c) {
    double ax = static_cast<double>(a.x) - c.x, ay = static_cast<double>(a.y) - c.y;
    double bx = static_cast<double>(b.x) - c.x, by = static_cast<double>(b.y) - c.y;
    return ax * by - ay * bx;
}

}
