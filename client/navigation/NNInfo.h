#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace vanta {

// A point on the navigation mesh. It stays harmless when another mesh takes that one's place.
struct NNInfo {
    static constexpr int32_t NoNode = -1;

    // The index of the triangle that it lies on.
    int32_t node = NoNode;
    Vector3 clampedPosition;

    bool HasNode() const { return node != NoNode; }
};

// How a straight way leads over the mesh: a walker keeps out of water and canyons, and changes levels on slopes only.
enum class PathMove { walk, fly };

}
