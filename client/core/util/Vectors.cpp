/*
 * Does the geometry of the ground plane and compares vectors with a tolerance. The rotations about
 * an axis pick two coordinates and share the one 2D Rotate, and the Equal overloads all end in the
 * one for Vector4, with missing coordinates as 0.
 */
#include "client/core/util/Vectors.h"

namespace vanta {
namespace {

float ToRadian(float angle) {
    return angle * Pi / 180;
}

}

bool Contains2D(const Box& bounds, Vector3 pos) {
    // The box's own height replaces that of the point, so only x and z decide.
    return bounds.Contains({pos.x, bounds.center.y, pos.z});
}

float GetAngle(Vector3 v) {
    return GetAngle(ToVector2(v));
}

float GetAngle(Vector2 v) {
    // With x as the first argument the angle counts from +z: {1, 0} gives 90.
    return std::atan2(v.x, v.y) * RadiansToDegrees;
}

Vector3 RotateY(Vector3 v, float angle) {
    Vector2 turned = Rotate({v.x, v.z}, ToRadian(angle));
    return {turned.x, v.y, turned.y};
}

Vector2 Rotate(Vector2 v, float radian) {
    double cos = std::cos(static_cast<double>(radian));
    double sin = std::sin(static_cast<double>(radian));
    return {static_cast<float>(cos * v.x + sin * v.y), static_cast<float>(cos * v.y - sin * v.x)};
}

Vector3 RotateX(Vector3 v, float angle) {
    // Passing z first makes Rotate turn +y towards +z, so the result is unpacked in the same
    // swapped order.
    Vector2 turned = Rotate({v.z, v.y}, ToRadian(angle));
    return {v.x, turned.y, turned.x};
}

bool Equal(Vector2 a, Vector2 b, float epsilon) {
    return Equal(Vector4{a.x, a.y}, Vector4{b.x, b.y}, epsilon);
}

bool Equal(Vector3 a, Vector3 b, float epsilon) {
    return Equal(Vector4{a.x, a.y, a.z}, Vector4{b.x, b.y, b.z}, epsilon);
}

bool Equal(Vector4 a, Vector4 b, float epsilon) {
    auto near = [epsilon](float first, float second) { return std::abs(first - second) <= epsilon; };
    return near(a.x, b.x) && near(a.y, b.y) && near(a.z, b.z) && near(a.w, b.w);
}

bool EqualsXZ(Vector3 a, Vector3 b, float epsilon) {
    return Equal(ToVector2(a), ToVector2(b), epsilon);
}

bool NearlyEqual(float a, float b, float epsilon) {
    // Also settles equal infinities, whose difference would be NaN. Otherwise 100 and 102 give 2 /
    // 202, about 0.0099, to compare with epsilon.
    if (a == b) return true;
    float difference = std::abs(a - b);
    return (a == 0 || b == 0 ? difference : difference / (std::abs(a) + std::abs(b))) < epsilon;
}

}
