#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// The ground, and what stands on it.
std::vector<Model> MakeScenery();

}
