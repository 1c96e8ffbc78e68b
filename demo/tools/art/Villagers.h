#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// Those who speak with the player. Each has the bones of a class, whose motions it borrows, and one clip of its own:
// PORTRAIT, as it stands for its picture.
std::vector<Model> MakeVillagers();

}
