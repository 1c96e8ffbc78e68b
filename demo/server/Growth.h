#pragma once

namespace vanta::demo {

class Player;
struct Actor;

// The player's character takes over the level that its record has, and its client learns of that and of experience.
void Grow(Player& player, Actor& body);
// Of both, whether they have changed or not.
void TellGrowth(const Player& player, const Actor& body);

}
