#pragma once

#include "demo/tools/art/FightingStyles.h"
#include "demo/tools/art/Motion.h"

namespace engine::art {

// Everything that a player's character does, named as the game names its actions. Its attacks may take longer than
// those of a usual body.
std::vector<Clip> HeroMotions(const Figure& figure, Arms arms, float slowness = 1);

}
