#pragma once

#include <array>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace vanta {

using Triangle = std::array<Vector3, 3>;

// What characters walk on, and what stands in their way: the surfaces of all live colliders, by their layer.
struct SolidTriangles {
    std::vector<Triangle> ground;
    std::vector<Triangle> obstacles;

    static SolidTriangles OfScene();
};

}
