#pragma once

#include "engine/base/Maths.h"

namespace engine {

// The part of the world that a camera or a light sees.
class Frustum {
public:
    // From the world to -1..1 on each axis.
    explicit Frustum(const Matrix& toClip);

    // Also true for some boxes that are close to it.
    bool Meets(const Box& box) const;

private:
    // A point is inside where all of them are positive.
    Vector4 _planes[6];
};

}
