#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// What stands on the stage on which items are restored: a weapon, armour and a ring, in pieces that are bones of their
// own. Each has a clip for every outcome: they come together, crack apart early, or are whole for a moment and shatter.
std::vector<Model> MakeRelics();
// The ground below them, dark towards its edge.
Model MakeRelicGround();

}
