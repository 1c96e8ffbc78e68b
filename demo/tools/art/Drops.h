#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// What lies on the ground after a fight, one model for each kind of item. They are larger than life, to be found in the
// grass.
std::vector<Model> MakeDrops();

}
