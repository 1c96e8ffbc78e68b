#pragma once

#include "client/protocol/MyActor.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// All that the character that is being played has, as its client is told at its entry.
MyActorDetailInfoPacket MyInfoOf(const Player& player);

}
