/*
 * Geometry without state. The nearest points on segments are clamped to the ends, those on lines
 * are not. Where two circles meet, their radii are added up and the moving one becomes a point:
 * MoveCircle stops it on the enlarged circle, and DetourPoint finds where a line from it just
 * grazes that circle.
 */
#include "client/player/movement/VantaMath.h"

#include <algorithm>
#include <cmath>

namespace vanta::VantaMath {

float DistSqPointLineSegment(Vector2 start, Vector2 end, Vector2 point) {
    float length = AbsSq(end - start);
    float share = length > 0 ? Dot(end - start, point - start) / length : 0;
    return AbsSq(point - Lerp(start, end, std::clamp(share, 0.0f, 1.0f)));
}

Vector3 ClosestPointOnSegment(Vector3 start, Vector3 end, Vector3 point) {
    // Compared with a squared length, so it stands for 0.001 units.
    constexpr float TooShort = 1e-6f;
    float length = Dot(end - start, end - start);
    if (length <= TooShort) return start;
    return Lerp(start, end, std::clamp(Dot(point - start, end - start) / length, 0.0f, 1.0f));
}

Vector3 ClosestPointOnLine(Vector3 start, Vector3 end, Vector3 point) {
    Vector3 direction = (end - start).Normalized();
    return start + direction * Dot(point - start, direction);
}

Vector2 ClosestPointOnLine(Vector2 start, Vector2 end, Vector2 point) {
    Vector2 direction = (end - start).Normalized();
    return start + direction * Dot(point - start, direction);
}

std::optional<Vector2> MoveCircle(Vector2 start, Vector2 destination, Vector2 centre, float radius) {
    if (AbsSq(centre - start) < radius * radius) return {};
    Vector2 middle = ClosestPointOnLine(start, destination, centre);
    // Still squared: with a radius of 1 and the centre 0.6 off the line it is 0.64, so the touch
    // comes 0.8 before the middle.
    float halfChord = radius * radius - AbsSq(centre - middle);
    if (halfChord < 0) return {};
    return middle - (destination - start).Normalized() * std::sqrt(halfChord);
}

Vector2 DetourPoint(Vector2 mine, float myRadius, Vector2 other, float otherRadius, bool left) {
    constexpr float Gap = 0.001f;
    constexpr float SamePlace = 1e-10f;
    if (AbsSq(mine - other) < SamePlace) return other;
    float distance = (mine - other).Length();
    float radius = myRadius + otherRadius;
    // Whoever touches the other one steps aside, too, and not back.
    bool overlaps = radius + Gap >= distance;
    // For the angle at the other's centre: a radius of 1 at distance 2 gives 0.5, or 60 degrees.
    // With 0 it is a right angle, straight aside.
    float cos = overlaps ? 0 : radius / distance;
    float sin = std::sqrt(1 - cos * cos) * (left ? -1.0f : 1.0f);
    Vector2 back = (mine - other) / distance;
    Vector2 turned{cos * back.x - sin * back.y, sin * back.x + cos * back.y};
    return (overlaps ? mine : other) + turned * (radius + Gap);
}

}
