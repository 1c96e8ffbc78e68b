#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// A body for each class that a player can choose.
std::vector<Model> MakeHeroes();

}
