#pragma once

#include <utility>
#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// Moves the surface in and out along its normals.
void Roughen(Solid& solid, float size, float depth);
// Moves it as a whole, unevenly: faces that meet at an edge go on doing so.
void Bend(Solid& solid, float size, float depth);

// Its centre, and half of its size.
using Lump = std::pair<Vector3, Vector3>;
// Lumps of stone with moss on what faces the sky.
Model Rock(const char* name, const std::vector<Lump>& lumps, float cell);

}
