#pragma once

#include <cstdint>

#include "client/protocol/GuildPlace.h"
#include "client/protocol/enums/Zone.h"
#include "demo/server/Player.h"

// The halls that guilds rent. Each is a zone of its own, whose instance is the guild's id.
namespace vanta::demo {

bool IsHall(int32_t zoneId);
// What clients are told of it. Without a hall its id is 0.
GuildPlacePacket HallOf(const World& world, const GuildRecord& guild);
// The instance of the player's. Throws a Refusal if its guild has none.
int64_t FindHall(const Player& player);
// Whether the hall in which the character was last is still that of its guild.
bool CanStayInHall(const World& world, const CharacterRecord& character);

}
