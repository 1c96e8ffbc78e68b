#pragma once

#include <utility>
#include <vector>

#include "client/protocol/MyActor.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// All that the character that is being played has, as its client is told at its entry.
MyActorDetailInfoPacket MyInfoOf(Player& player);
// Its items, and then those for which its bag has no slots, in the order in which they will get one.
std::pair<std::vector<ItemPacket>, std::vector<ItemPacket>> BagOf(Player& player);

}
