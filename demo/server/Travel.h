#pragma once

#include <cstdint>

#include "client/protocol/enums/Teleport.h"
#include "client/protocol/enums/Zone.h"
#include "demo/server/Player.h"
#include "engine/base/Maths.h"

namespace vanta::demo {

// Where a character arrives.
struct Destination {
    int32_t zoneId = 0;
    Vector2 place;
    // Of the zone, if there are many of its kind.
    int64_t instance = 0;
};

// In degrees. On its own screen a character that arrives looks that way, whatever the server says.
constexpr float ArrivalAngle = 180;

// Where a row of TeleportLinkData leads: to another spot there each time, so that travellers do not stand in one
// another. Throws a Refusal if there is no such row, or it leads nowhere.
Destination FollowLink(World& world, int64_t linkId, int64_t instance = 0);
// Where an item of that kind takes the player back to: a place in the zone, or else in the one behind its exit. Throws
// a Refusal if there is neither.
Destination FindReturn(const Player& player, eTeleportAreaType type);
// Where the player's character enters the game, or ends its journey. A new one, and one whose last place no longer
// exists, begin where travellers arrive. Whoever may no longer enter a guild's hall is before it, and a dungeon is left
// with the game.
Destination LastPlaceOf(const Player& player);
// The character will be there when it enters a zone.
void KeepPlace(CharacterRecord& hero, const Destination& place);
// For a player who leaves its zone, if it is in one: its character gets its timed buffs again in the next one.
void KeepBuffs(Player& player);

// Puts the player's character into the zone. Others do not see it before it is ready to play.
Actor& EnterZone(Player& player, const Destination& arrival);
// In the player's zone.
bool IsHere(const Player& player, const Destination& destination);
bool IsInTown(const Player& player);
// For a player who has asked for the journey. Its client leaves the zone by itself.
void LetGo(Player& player, const Destination& destination);
// For a player in a zone. The client is told to leave it, and then enters the other one.
void SendToZone(Player& player, const Destination& destination,
                eZoneForceChangeType reason = eZoneForceChangeType::None);
// The same within its zone, without leaving it.
void Transport(Player& player, const Destination& destination);

}
