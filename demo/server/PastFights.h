#pragma once

namespace vanta::demo {

class World;
struct CharacterRecord;

// Fights with champions of the boards and with the rival, won and lost: some from today, some too long ago for a taunt
// or a revenge.
void GivePastFights(World& world, CharacterRecord& character);

}
