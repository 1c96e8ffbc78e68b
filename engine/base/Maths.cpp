/*
 * Does the arithmetic of vectors, rotations, matrices and boxes for placing things in space.
 * Angles are taken and returned in degrees, and become radians only for the trigonometric
 * functions. A matrix is stored as m[column][row] with the position in its last column, and a
 * product applies its right-hand factor first. Vectors too short to have a direction normalize to
 * zero, which Look and FromTo test for before they build a rotation.
 */
#include "engine/base/Maths.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float TooShort = 1e-5f;

// Brings an angle into the range from 0 up to, but not including, 360: -90 becomes 270, and 720
// becomes 0.
float Turned(float degrees) {
    float turned = std::fmod(degrees, 360.0f);
    if (turned < 0) turned += 360;
    // A negative angle next to zero rounds up to the full turn.
    return turned < 360 ? turned : 0;
}

// The axes must be perpendicular and of length 1. Each branch computes one component from a root
// and divides by s, four times that component, so the branch is chosen to keep s well away from
// zero. Without rotation the trace is 3, s is 4 and w is 1; a half turn about y has trace -1 and
// takes the branch of up.y.
Quaternion FromAxes(Vector3 right, Vector3 up, Vector3 forward) {
    float trace = right.x + up.y + forward.z;
    if (trace > 0) {
        float s = std::sqrt(trace + 1) * 2;
        return {(up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, s / 4};
    }
    if (right.x > up.y && right.x > forward.z) {
        float s = std::sqrt(1 + right.x - up.y - forward.z) * 2;
        return {s / 4, (up.x + right.y) / s, (forward.x + right.z) / s, (up.z - forward.y) / s};
    }
    if (up.y > forward.z) {
        float s = std::sqrt(1 + up.y - right.x - forward.z) * 2;
        return {(up.x + right.y) / s, s / 4, (forward.y + up.z) / s, (forward.x - right.z) / s};
    }
    float s = std::sqrt(1 + forward.z - right.x - up.y) * 2;
    return {(forward.x + right.z) / s, (forward.y + up.z) / s, s / 4, (right.y - up.x) / s};
}

}

Vector2 Vector2::Normalized() const {
    float length = Length();
    return length > TooShort ? *this / length : Vector2{};
}

Vector3 Vector3::Normalized() const {
    float length = Length();
    return length > TooShort ? *this / length : Vector3{};
}

float AngleBetween(float from, float to) {
    // The remainder to the nearest full turn gives the shorter way, from -180 to 180: from 350 to
    // 10 it is 20, not -340.
    return std::remainder(to - from, 360.0f);
}

float SmoothDampAngle(float angle, float target, float& velocity, float smoothTime, float seconds) {
    if (smoothTime <= 0) {
        velocity = 0;
        return target;
    }
    // The motion of a critically damped spring.
    float stiffness = 2 / smoothTime;
    // Measured from the target, so the result can differ from `angle` by full turns: for 350 and a
    // target of 10 this is -20, and the motion starts at -10.
    float away = AngleBetween(target, angle);
    float pull = (velocity + stiffness * away) * seconds;
    float rest = std::exp(-stiffness * seconds);
    // This is the exact solution for the elapsed time, so two half steps end where one whole step
    // does. `pull` has to be computed from the old velocity first.
    velocity = (velocity - stiffness * pull) * rest;
    return target + (away + pull) * rest;
}

// The axis may have any length but zero. A quaternion holds half the angle: 90 degrees about y
// gives y and w of about 0.707.
Quaternion Quaternion::About(Vector3 axis, float degrees) {
    float half = degrees * DegreesToRadians / 2;
    Vector3 v = axis.Normalized() * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
    // Turns about z first, then x, then y; EulerAngles undoes this order.
    return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::Look(Vector3 forward, Vector3 up) {
    Vector3 z = forward.Normalized();
    if (z == Vector3{}) return {};
    Vector3 x = Cross(up, z).Normalized();
    if (x == Vector3{}) x = Cross(std::abs(z.y) > 0.5f ? Vector3{0, 0, -z.y} : Vector3{0, 1, 0}, z).Normalized();
    return FromAxes(x, Cross(z, x), z);
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
    Vector3 a = from.Normalized();
    Vector3 b = to.Normalized();
    if (a == Vector3{} || b == Vector3{}) return {};
    Vector3 axis = Cross(a, b);
    // Between opposite directions any axis will do that is perpendicular to them.
    if (axis.Length() < TooShort) axis = Cross(a, std::abs(a.y) < 0.5f ? Vector3{0, 1, 0} : Vector3{1, 0, 0});
    // The arc tangent of sine and cosine stays accurate near 0 and 180 degrees, where an arc
    // cosine would not.
    return About(axis, std::atan2(Cross(a, b).Length(), Dot(a, b)) * RadiansToDegrees);
}

// Pitch is found only between -90 and 90 degrees, so other angles than those given to Euler may
// come back for the same rotation: 120, 0, 0 returns as 60, 180, 180.
Vector3 Quaternion::EulerAngles() const {
    // Rounding can push the sine just past 1, for which asin returns NaN.
    float sinPitch = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
    float pitch = std::asin(sinPitch);
    float yaw, roll;
    if (std::abs(sinPitch) > 0.999999f) {
        // Looking straight up or down, yaw and roll are one turn: all of it is read as yaw.
        pitch = std::copysign(Pi / 2, sinPitch);
        yaw = std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z));
        roll = 0;
    } else {
        yaw = std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y));
        roll = std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z));
    }
    return {Turned(pitch * RadiansToDegrees), Turned(yaw * RadiansToDegrees), Turned(roll * RadiansToDegrees)};
}

Quaternion Slerp(Quaternion a, Quaternion b, float share) {
    float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    // A quaternion and its negative are the same rotation; flipping the sign takes the shorter way
    // round.
    float sign = cosine < 0 ? -1.0f : 1.0f;
    cosine *= sign;
    float fromA = 1 - share;
    float fromB = share;
    // For nearly equal rotations the sine below would approach zero, so the plain shares are kept
    // and the result is normalized at the end.
    if (cosine < 0.9995f) {
        float angle = std::acos(cosine);
        fromA = std::sin(fromA * angle) / std::sin(angle);
        fromB = std::sin(fromB * angle) / std::sin(angle);
    }
    fromB *= sign;
    Quaternion q{a.x * fromA + b.x * fromB, a.y * fromA + b.y * fromB, a.z * fromA + b.z * fromB,
                 a.w * fromA + b.w * fromB};
    float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : a;
}

// Scales first, then rotates, then moves.
Matrix Matrix::Placed(Vector3 position, Quaternion rotation, Vector3 scale) {
    Vector3 right = rotation * Vector3{scale.x, 0, 0};
    Vector3 up = rotation * Vector3{0, scale.y, 0};
    Vector3 forward = rotation * Vector3{0, 0, scale.z};
    return {{{right.x, right.y, right.z, 0},
             {up.x, up.y, up.z, 0},
             {forward.x, forward.y, forward.z, 0},
             {position.x, position.y, position.z, 1}}};
}

Matrix Matrix::operator*(const Matrix& o) const {
    Matrix product;
    for (int column = 0; column < 4; ++column) {
        for (int row = 0; row < 4; ++row) {
            product.m[column][row] = m[0][row] * o.m[column][0] + m[1][row] * o.m[column][1] +
                                     m[2][row] * o.m[column][2] + m[3][row] * o.m[column][3];
        }
    }
    return product;
}

// Ignores the bottom row, so there is no division by w; a projection needs the product with a
// Vector4.
Vector3 Matrix::Point(Vector3 p) const {
    return Direction(p) + Position();
}

Vector3 Matrix::Direction(Vector3 d) const {
    return {m[0][0] * d.x + m[1][0] * d.y + m[2][0] * d.z, m[0][1] * d.x + m[1][1] * d.y + m[2][1] * d.z,
            m[0][2] * d.x + m[1][2] * d.y + m[2][2] * d.z};
}

Vector4 Matrix::operator*(Vector4 v) const {
    float out[4];
    for (int row = 0; row < 4; ++row) {
        out[row] = m[0][row] * v.x + m[1][row] * v.y + m[2][row] * v.z + m[3][row] * v.w;
    }
    return {out[0], out[1], out[2], out[3]};
}

Matrix Matrix::Inverse() const {
    // Gauss-Jordan over [this | identity], in rows, with the largest pivot of each column.
    double a[4][8] = {};
    for (int row = 0; row < 4; ++row) {
        // The indices swap because `a` is stored by rows.
        for (int column = 0; column < 4; ++column) a[row][column] = m[column][row];
        a[row][4 + row] = 1;
    }
    for (int column = 0; column < 4; ++column) {
        int pivot = column;
        for (int row = column + 1; row < 4; ++row) {
            if (std::abs(a[row][column]) > std::abs(a[pivot][column])) pivot = row;
        }
        // The matrix flattens space and has no inverse; the result is all zeros.
        if (a[pivot][column] == 0) return {{{0}, {0}, {0}, {0}}};
        std::swap(a[pivot], a[column]);
        // Copied first, because the loop overwrites the pivot itself.
        double divisor = a[column][column];
        for (double& value : a[column]) value /= divisor;
        for (int row = 0; row < 4; ++row) {
            if (row == column) continue;
            double factor = a[row][column];
            for (int i = 0; i < 8; ++i) a[row][i] -= factor * a[column][i];
        }
    }
    Matrix inverse;
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) inverse.m[column][row] = static_cast<float>(a[row][4 + column]);
    }
    return inverse;
}

bool Matrix::IsMirrored() const {
    // The sign of the determinant: a scale of -1, 1, 1 is mirrored, while two negative scales
    // cancel out.
    return Dot(Cross(Direction({1, 0, 0}), Direction({0, 1, 0})), Direction({0, 0, 1})) < 0;
}

Rect Rect::Common(const Rect& o) const {
    Vector2 least{std::max(x, o.x), std::max(y, o.y)};
    Vector2 most{std::min(x + width, o.x + o.width), std::min(y + height, o.y + o.height)};
    // Rectangles that do not meet give a size of zero instead of a negative one.
    return {least.x, least.y, std::max(most.x - least.x, 0.0f), std::max(most.y - least.y, 0.0f)};
}

bool Box::Contains(Vector3 p) const {
    Vector3 d = p - center;
    return std::abs(d.x) <= size.x / 2 && std::abs(d.y) <= size.y / 2 && std::abs(d.z) <= size.z / 2;
}

// The result is the smallest upright box around the moved one. Absolute values add up what each
// axis contributes: a unit cube turned 45 degrees about y becomes about 1.41 wide and deep. Moving
// a box repeatedly can therefore make it grow.
Box Box::Moved(const Matrix& move) const {
    auto reach = [&](int row) {
        return std::abs(move.m[0][row]) * size.x + std::abs(move.m[1][row]) * size.y +
               std::abs(move.m[2][row]) * size.z;
    };
    return {move.Point(center), {reach(0), reach(1), reach(2)}};
}

}
