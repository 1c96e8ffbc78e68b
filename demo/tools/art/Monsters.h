#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

std::vector<Model> MakeMonsters();

}
