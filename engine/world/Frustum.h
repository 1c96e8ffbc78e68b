#pragma once

#include "engine/base/Maths.h"

namespace engine {

// The part of the world that a camera or a light sees.
class Frustum {
public:
    // From the world to -1..1 on each axis.
    explicit Frustum(const Matrix& toClip);

    // Whether a box reaches into it, or does so on a straight way. Also true for some that only come close.
    bool Meets(const Box& box, Vector3 way = {}) const;

private:
    // A point is inside where all of them are positive.
    Vector4 _planes[6];
};

}
