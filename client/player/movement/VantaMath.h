#pragma once

#include <optional>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

// Geometry for characters that keep out of each other's way. Each is a circle on the ground.
namespace vanta::VantaMath {

constexpr float AbsSq(Vector2 v) {
    return v.x * v.x + v.y * v.y;
}

float DistSqPointLineSegment(Vector2 start, Vector2 end, Vector2 point);
Vector3 ClosestPointOnSegment(Vector3 start, Vector3 end, Vector3 point);
// The line is endless.
Vector3 ClosestPointOnLine(Vector3 start, Vector3 end, Vector3 point);
Vector2 ClosestPointOnLine(Vector2 start, Vector2 end, Vector2 point);

// Where the line from start to destination enters the circle, even if that is not between the two. Null if it misses
// the circle or starts inside.
std::optional<Vector2> MoveCircle(Vector2 start, Vector2 destination, Vector2 centre, float radius);

// A point past which a circle at `mine` just gets by another one, on the left or right as seen from `mine`. If they
// overlap, it lies beside `mine`.
Vector2 DetourPoint(Vector2 mine, float myRadius, Vector2 other, float otherRadius, bool left);

}
