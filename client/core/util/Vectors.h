#pragma once

#include <cmath>
#include <limits>

#include "client/Namespace.h"
#include "client/navigation/GroundPlane.h"
#include "engine/base/Maths.h"

// The ground is the plane of x and z: that is what 2D and XZ mean here. Angles are in degrees unless they say radian.
namespace vanta {

constexpr Vector2 ToVector2(float size) {
    return {size, size};
}
constexpr Vector3 ToVector3(float size) {
    return {size, size, size};
}

constexpr Vector2 Left(Vector2 a) {
    return {-a.y, a.x};
}
constexpr Vector2 Right(Vector2 a) {
    return {a.y, -a.x};
}
constexpr Vector3 Left2D(Vector3 a) {
    return ToVector3(Left(ToVector2(a)));
}
constexpr Vector3 Right2D(Vector3 a) {
    return ToVector3(Right(ToVector2(a)));
}

inline float LengthXZ(Vector3 v) {
    return ToVector2(v).Length();
}
inline float DistanceXZ(Vector3 v, Vector3 other) {
    return LengthXZ(v - other);
}
bool Contains2D(const Box& bounds, Vector3 pos);

// 0 along +z, 90 along +x; from -180 to 180.
float GetAngle(Vector3 v);
float GetAngle(Vector2 v);
// A positive angle rotates +z towards +x,
Vector3 RotateY(Vector3 v, float angle);
Vector2 Rotate(Vector2 v, float radian);
// and +y towards +z.
Vector3 RotateX(Vector3 v, float angle);

// Whether no coordinate differs by more than `epsilon`.
bool Equal(Vector2 a, Vector2 b, float epsilon = 1e-5f);
bool Equal(Vector3 a, Vector3 b, float epsilon = 1e-5f);
bool Equal(Vector4 a, Vector4 b, float epsilon = 1e-5f);
bool EqualsXZ(Vector3 a, Vector3 b, float epsilon = 1e-5f);
// `epsilon` is relative to the sum of both magnitudes, but absolute when either is 0.
bool NearlyEqual(float a, float b, float epsilon = std::numeric_limits<float>::denorm_min());

}
