#pragma once

#include "demo/tools/art/Drawing.h"

namespace engine::art {

// The game's name, in gold.
Drawing MakeTitle();

}
