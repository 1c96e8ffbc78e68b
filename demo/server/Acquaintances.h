#pragma once

#include "demo/server/Player.h"

namespace vanta::demo {

// Friends online and away, requests in both directions, and some whom the character watches.
void GiveAcquaintances(World& world, CharacterRecord& character);

}
