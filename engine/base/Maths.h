#pragma once

#include <cmath>
#include <limits>

namespace engine {

// Axes: x right, y up, z forward. Angles are in degrees; positive yaw turns forward to the right, positive pitch looks
// down.

constexpr float Pi = 3.14159265f;
constexpr float DegreesToRadians = Pi / 180;
constexpr float RadiansToDegrees = 180 / Pi;

struct Vector2 {
    float x = 0;
    float y = 0;

    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vector2&) const = default;

    float Length() const { return std::sqrt(x * x + y * y); }
    // Of length 1; zero stays zero.
    Vector2 Normalized() const;
};

struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr bool operator==(const Vector3&) const = default;

    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    // Of length 1; zero stays zero.
    Vector3 Normalized() const;
};

struct Vector4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    constexpr bool operator==(const Vector4&) const = default;
};

constexpr float Dot(Vector2 a, Vector2 b) {
    return a.x * b.x + a.y * b.y;
}
constexpr float Dot(Vector3 a, Vector3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
constexpr Vector3 Scale(Vector3 a, Vector3 b) {
    return {a.x * b.x, a.y * b.y, a.z * b.z};
}
// Component-wise minimum and maximum.
constexpr Vector3 Min(Vector3 a, Vector3 b) {
    return {b.x < a.x ? b.x : a.x, b.y < a.y ? b.y : a.y, b.z < a.z ? b.z : a.z};
}
constexpr Vector3 Max(Vector3 a, Vector3 b) {
    return {a.x < b.x ? b.x : a.x, a.y < b.y ? b.y : a.y, a.z < b.z ? b.z : a.z};
}
inline float Distance(Vector3 a, Vector3 b) {
    return (a - b).Length();
}
inline bool IsFinite(Vector3 v) {
    return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z);
}
inline bool IsFinite(Vector4 v) {
    return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z) && std::isfinite(v.w);
}
// Wraps into 0 to count - 1, also from below 0.
constexpr int WrapIndex(int index, int count) {
    return (index % count + count) % count;
}
// Maps 0..1 to 0..1, easing in and out.
constexpr float SmoothStep(float share) {
    return share * share * (3 - 2 * share);
}
constexpr float Lerp(float a, float b, float share) {
    return a + (b - a) * share;
}
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float share) {
    return a + (b - a) * share;
}
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float share) {
    return a + (b - a) * share;
}
constexpr Vector4 Lerp(Vector4 a, Vector4 b, float share) {
    return {Lerp(a.x, b.x, share), Lerp(a.y, b.y, share), Lerp(a.z, b.z, share), Lerp(a.w, b.w, share)};
}

// The angle from one to the other, from -180 to 180.
float AngleBetween(float from, float to);
// Moves an angle towards another one the short way round, like a damped spring that does not swing over: fast at first,
// and there after about `smoothTime` seconds. The velocity is kept by the caller from step to step.
float SmoothDampAngle(float angle, float target, float& velocity, float smoothTime, float seconds);

struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    // Roll about z first, then pitch about x, then yaw about y.
    static Quaternion Euler(Vector3 degrees);
    static Quaternion About(Vector3 axis, float degrees);
    // Rotates +z to `forward` and +y as near to `up` as that allows. A zero direction gives the identity.
    static Quaternion Look(Vector3 forward, Vector3 up = {0, 1, 0});
    // The shortest rotation that turns one direction to another. A zero direction gives the identity.
    static Quaternion FromTo(Vector3 from, Vector3 to);

    // Each angle in 0..360.
    Vector3 EulerAngles() const;
    Quaternion Inverse() const { return {-x, -y, -z, w}; }

    // The rotation of `o`, then this one.
    constexpr Quaternion operator*(Quaternion o) const {
        return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y + y * o.w + z * o.x - x * o.z,
                w * o.z + z * o.w + x * o.y - y * o.x, w * o.w - x * o.x - y * o.y - z * o.z};
    }
    constexpr Vector3 operator*(Vector3 v) const {
        Vector3 axis{x, y, z};
        Vector3 t = Cross(axis, v) * 2;
        return v + t * w + Cross(axis, t);
    }
    constexpr bool operator==(const Quaternion&) const = default;
};

Quaternion Slerp(Quaternion a, Quaternion b, float share);

// Multiplies column vectors: the last column is the translation.
struct Matrix {
    float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}; // [column][row]

    static Matrix Placed(Vector3 position, Quaternion rotation, Vector3 scale);

    Matrix operator*(const Matrix& o) const;
    Vector3 Point(Vector3 point) const;
    Vector3 Direction(Vector3 direction) const;
    Vector4 operator*(Vector4 v) const;
    // A singular matrix, such as that of an object scaled to zero, gives zeros.
    Matrix Inverse() const;
    Vector3 Position() const { return {m[3][0], m[3][1], m[3][2]}; }
    // Whether it mirrors, which reverses the winding of triangles.
    bool IsMirrored() const;
};

struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    // The intersection; empty when they do not overlap.
    Rect Common(const Rect& o) const;
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    constexpr bool operator==(const Rect&) const = default;
};

// Lengths at the four sides of a rectangle.
struct Edges {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    constexpr bool operator==(const Edges&) const = default;
};

struct Box {
    Vector3 center;
    Vector3 size;

    // From its minimum and maximum corners.
    static constexpr Box Between(Vector3 low, Vector3 high) { return {(low + high) / 2, high - low}; }
    bool Contains(Vector3 p) const;
    // The axis-aligned bounding box of this box after the transform.
    Box Moved(const Matrix& move) const;
};

struct Ray {
    Vector3 origin;
    // Need not be normalised, but must not be zero.
    Vector3 direction;
    float length = std::numeric_limits<float>::infinity();
};

}
