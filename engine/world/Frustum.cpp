/*
 * Tests boxes against the six planes that bound a view. A point is inside where -w <= x <= w in
 * clip space, and likewise for y and z, so each axis gives two planes.
 */
#include "engine/world/Frustum.h"

#include <algorithm>
#include <cmath>

namespace engine {

Frustum::Frustum(const Matrix& toClip) {
    auto row = [&](int i) { return Vector4{toClip.m[0][i], toClip.m[1][i], toClip.m[2][i], toClip.m[3][i]}; };
    Vector4 w = row(3);
    for (int axis = 0; axis < 3; ++axis) {
        Vector4 v = row(axis);
        _planes[2 * axis] = {w.x + v.x, w.y + v.y, w.z + v.z, w.w + v.w};
        _planes[2 * axis + 1] = {w.x - v.x, w.y - v.y, w.z - v.z, w.w - v.w};
    }
}

bool Frustum::Meets(const Box& box, Vector3 way) const {
    Vector3 half = box.size / 2;
    for (const Vector4& plane : _planes) {
        float middle = plane.x * box.center.x + plane.y * box.center.y + plane.z * box.center.z + plane.w;
        // How far the box extends along the plane's normal: it is outside only if even its
        // furthest corner, swept, lies behind.
        float reach = std::abs(plane.x) * half.x + std::abs(plane.y) * half.y + std::abs(plane.z) * half.z;
        float further = plane.x * way.x + plane.y * way.y + plane.z * way.z;
        if (middle + reach + std::max(further, 0.0f) < 0) return false;
    }
    return true;
}

}
