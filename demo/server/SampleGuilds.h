#pragma once

#include "demo/server/Player.h"

namespace vanta::demo {

// The guilds of champions and scripted players, unless they are there: one for each way of joining.
void FoundSampleGuilds(World& world);
// The first one becomes the master of Evenfall, which has friends, foes and some things to decide. Others join it.
void GiveEvenfall(World& world, CharacterRecord& character);

}
