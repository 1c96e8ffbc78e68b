#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// The villagers who trade.
std::vector<Model> MakeMerchants();

}
