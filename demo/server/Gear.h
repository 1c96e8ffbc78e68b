#pragma once

#include <cstdint>

#include "client/data/Lookup.h"
#include "client/data/records/Item.h"
#include "client/protocol/Skill.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/Stat.h"
#include "demo/server/Records.h"

// What a character wears. The second of its two sets counts only while it is chosen.
namespace vanta::demo {

// In any of the two sets.
bool IsWorn(const ItemPacket& item);
// What is left of equipment until it is restored.
bool IsBroken(const ItemData& item);

// In place of what it wears there. Throws a Refusal if the character cannot wear it. Two-handed weapons and shields
// exclude each other: the serial of what had to go is returned, or 0.
int64_t PutOn(CharacterRecord& character, ItemPacket& item, eEquipSlotLR side);
void TakeOff(CharacterRecord& character, ItemPacket& item);
void ChooseSet(CharacterRecord& character, eEquipSetType set);

// All that worn items, sets of them, complete collections and the character's points add to its stats.
Lookup<eStatType, int32_t> StatsOfGear(const CharacterRecord& character);
// The skills of worn items, each at the enchantment of its item.
std::vector<SkillPacket> SkillsOfGear(const CharacterRecord& character);

}
