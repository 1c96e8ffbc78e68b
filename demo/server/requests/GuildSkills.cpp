// What the skills of the player's guild are. They are learned by guild actions.

#include "client/protocol/GuildSkill.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

SC_GuildSkillInfo ListGuildSkills(Player& player, const CS_GuildSkillInfo&) {
    const GuildRecord* guild = player.world.guilds.Of(player.Hero());
    return {Result::Success, guild ? guild->skills : std::vector<GuildSkillPacket>()};
}

const Requests guildSkillRequests = {{Stage::Zone, ListGuildSkills}};

}
}
