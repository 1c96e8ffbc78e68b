#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// What heroes and monsters hold. Each is gripped at the origin, points forward (+z) and has its edge below (-y), as the
// weapon bones expect.
std::vector<Model> MakeWeapons();
// As parts of a body that never lays them down.
Solid HeldSword();
Solid HeldGreatSword();

}
