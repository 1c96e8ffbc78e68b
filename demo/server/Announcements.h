#pragma once

#include <cstdint>

#include "client/protocol/Item.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// Tells all who are in a zone what a player has made of an item. The system message names both.
void Announce(const Player& player, int32_t messageId, const ItemPacket& item);

}
