#pragma once

#include <cstdint>

namespace vanta::demo {

class Zone;
struct Actor;

// A player's client learns what its character has left. So does everybody, but to no effect.
void TellHealth(Zone& zone, const Actor& actor, int32_t senderZid);
// Heals, or hurts with values below 0, as buffs do. Whoever has sent it may be gone.
void ChangeHealth(Zone& zone, Actor& actor, int32_t HP, int32_t MP, int32_t senderZid);
// HP and MP return by themselves, and faster to whoever is out of a fight.
void Recover(Zone& zone, Actor& actor);

// All that follows from a death. The killer may be gone, or be the actor itself.
void Die(Zone& zone, Actor& actor, int32_t killerZid);
// Where travellers arrive in the zone.
void Revive(Zone& zone, Actor& actor);

}
