#pragma once

#include <cstdint>

#include "demo/server/Records.h"
#include "engine/base/DateTime.h"

// Fights between players.
namespace vanta::demo {

class Player;
class World;
class Zone;
struct Actor;
struct Champion;

// What another player has done to a character lately.
struct Wound {
    double damage = 0;
    DateTime last;
    // The other one has begun it.
    bool isUnprovoked = false;
};

// In a town or a safety area nobody fights other players.
bool IsProtected(const Zone& zone, const Actor& actor);
// Two players' characters can strike each other, unless one is protected or both are in the same party.
bool CanDuel(const Zone& zone, const Actor& one, const Actor& other);

// After some time without a blow a fight is forgotten, and whoever strikes next has begun another one.
void ForgetOldWounds(Actor& actor, DateTime now);
// A blow or a buff of the attacker has hurt the victim, or missed it. Whatever monsters have to do with is ignored.
void NoteWound(Zone& zone, Actor& attacker, Actor& victim, int32_t damage);
// The victim is dead and knows what that costs. All who took part remember the fight, and the killer answers for it.
void EndDuel(Zone& zone, Player& killer, Player& victim);

// What a record says of one who took part.
PvpHistoryPacket Describe(const Champion& fighter, eBattleResult part, double damage);
// How somebody with that part remembers a fight with the other one.
BattleRecord Tell(BattleRecord battle, eBattleResult part, const Champion& other, DateTime end);
// Adds it to what the character remembers, with a serial of its own, and forgets the oldest one if there are too many.
BattleRecord& Remember(World& world, CharacterRecord& character, BattleRecord battle);
// Throws a Refusal if there is none.
BattleRecord& FindBattle(CharacterRecord& character, int64_t serial);
// Both of them, their friends and their guilds learn that the winner mocks the loser.
void Taunt(World& world, const CharacterRecord& winner, const BattleRecord& battle);

}
