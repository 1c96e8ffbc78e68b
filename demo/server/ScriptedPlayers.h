#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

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
// Roams outside the village, alone, and strikes back at whoever strikes him.
constexpr int64_t Garrick = -6;

// The character of that account. It is created if the scripted player has never come.
CharacterRecord& ScriptedHero(World& world, int64_t uId);
// The scripted player's character is where it lives, such as the village's square, and walks about there.
void GoHome(Player& player);
Vector2 HomeOf(const Player& player);

}
