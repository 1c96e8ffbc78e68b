#pragma once

#include "demo/tools/art/Sheet.h"

namespace engine::art {

// What windows and controls are made of.
void DrawSkin(Sheet& sheet);

}
