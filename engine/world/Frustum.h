#pragma once

#include "engine/base/Maths.h"

namespace engine {

// The part of the world that a camera or a light sees.
class Frustum {
public:
    // `toClip` maps world space to -1..1 on each axis.
    explicit Frustum(const Matrix& toClip);

    // Whether a box intersects it, or does when swept along `way`. Conservative: also true for some that only come
    // close.
    bool Meets(const Box& box, Vector3 way = {}) const;

private:
    // A point is inside where all of them are positive.
    Vector4 _planes[6];
};

}
