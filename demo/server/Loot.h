#pragma once

#include "client/protocol/enums/PacketResult.h"

namespace vanta::demo {

class Player;
struct Drop;

// The player picks it up. What the rules of its party share goes to the member whom they name, and the others are told.
// Success, or why nobody can carry it.
ePacketCommonResult TakeDrop(Player& finder, const Drop& drop);

}
