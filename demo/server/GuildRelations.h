#pragma once

#include <cstdint>
#include <string_view>

#include "client/protocol/GuildRelation.h"
#include "demo/server/Player.h"

// Who is a guild's ally, which guilds are hostile to it, and which characters are its enemies.
namespace vanta::demo {

SC_GuildRelationInfo RelationsOf(World& world, const GuildRecord& guild);
bool IsEnemy(const GuildRecord& guild, int64_t charId);

// These tell all members of the guilds concerned, the player among them. They throw a Refusal if it is not possible.
void AskForAlliance(const Player& officer, std::string_view guildName);
void AnswerAlliance(const Player& officer, int64_t guildId, bool isAccepted);
void EndAlliance(const Player& master, int64_t guildId);
void AddHostileGuild(const Player& officer, std::string_view guildName);
void RemoveHostileGuild(const Player& master, int64_t guildId);
void AddGuildEnemy(const Player& officer, std::string_view charName);
void RemoveGuildEnemy(const Player& master, int64_t charId);

// Whatever the rules say. With AllianceInvite the first one asks the other.
void RelateGuilds(World& world, GuildRecord& guild, GuildRecord& other, eGuildRelationType relation);
void AddGuildEnemy(World& world, GuildRecord& guild, int64_t charId);
// Before the guild or the character is deleted.
void ForgetRelations(World& world, const GuildRecord& guild);
void ForgetEnemy(World& world, int64_t charId);

}
