#pragma once

#include <cstdint>

#include "demo/server/Player.h"

namespace vanta::demo {

// A morph is a group of rows, one for each class. Throws a Refusal if there is none for the character's.
void AddMorph(CharacterRecord& character, int32_t groupId);
// Into one that its character has, in place of any other. Throws a Refusal.
void Morph(Player& player, int32_t groupId);
// Back to its own form. Throws a Refusal if it has that.
void EndMorph(Player& player);

}
