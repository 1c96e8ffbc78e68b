#pragma once

#include <cstdint>

namespace vanta::demo {

class Player;
class World;
struct CharacterRecord;

// The scripted players, by account. Nobody can sign in with an id below 0.
constexpr int64_t Brannon = -1;
constexpr int64_t Odile = -2;
constexpr int64_t Corvin = -3;
constexpr int64_t Tamsin = -4;
constexpr int64_t Alaric = -5;

// The character of that account. It is created if the scripted player has never come.
CharacterRecord& ScriptedHero(World& world, int64_t uId);
// The scripted player's character is in the village's square, and walks about there.
void GoHome(Player& player);

}
