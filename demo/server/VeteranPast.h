#pragma once

#include "demo/server/Player.h"

namespace vanta::demo {

// What the veteran has done before its player takes over: quests, achievements and events, purchases, collections, pets
// and dungeons. Wherever it can be, something is over, something waits to be claimed, and something is still to do.
void GivePast(Player& player, CharacterRecord& character);

}
