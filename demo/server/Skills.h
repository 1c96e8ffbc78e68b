#pragma once

#include <vector>

#include "client/data/records/Character.h"
#include "client/protocol/Skill.h"

namespace vanta::demo {

class Player;
class Zone;
struct Actor;

// A player's character has the attacks of its class, armed and bare-handed, and learns a skill of it at each level. A
// monster has all that its action script can play, by their ids: those that are seldom used last.
std::vector<SkillPacket> SkillsOf(const CharacterBase& body, int32_t level);
// All skills of a character get better together.
int32_t SkillLevelAt(int32_t characterLevel);

// One that no level brings. If it is passive, it works from now on.
void AddSkill(Zone& zone, Actor& actor, int32_t skillId);
// From a book. Throws a Refusal if the character cannot learn it.
void LearnSkill(Player& player, int32_t skillId);

}
