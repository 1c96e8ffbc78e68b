#pragma once

#include <vector>

#include "client/data/records/Character.h"
#include "client/protocol/Skill.h"

namespace vanta::demo {

// A player's character has the attacks of its class, armed and bare-handed, and learns a skill of it at each level. A
// monster has all of its own, those that are seldom used last.
std::vector<SkillPacket> SkillsOf(const CharacterBase& body, int32_t level);

}
