#pragma once

#include <cstdint>

#include "client/protocol/GuildSkill.h"
#include "demo/server/Player.h"

// What guilds learn for their members. Any member can see to it, and pays for it.
namespace vanta::demo {

// As a guild has it that has learned it. Throws a Refusal if the tables have no such skill or level.
GuildSkillPacket GuildSkillAt(int32_t guildSkillId, int32_t level);

// These tell the player and the rest of the guild. They throw a Refusal if it is not possible.
void LearnGuildSkill(Player& player, int32_t guildSkillId);
// An attempt to reach the next level, which has to be `level`.
void RaiseGuildSkill(Player& player, int32_t guildSkillId, int32_t level);

}
