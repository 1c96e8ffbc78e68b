#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

namespace engine::art {

// Joins points by triangles without thin ones among them, where that can be helped (Delaunay). The corners run
// clockwise with y up. No two points may be the same.
std::vector<std::array<uint32_t, 3>> Triangulate(std::vector<Vector2> points);

}
