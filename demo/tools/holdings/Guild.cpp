/*
 * Compares the player's guild, its skills, relations and members. The server's lines about the
 * guild and the player's part in it come from the packet that InfoFor builds for this player, the
 * rest from the guild's record.
 */
#include "client/features/guild/GuildManager.h"
#include "demo/server/GuildRelations.h"
#include "demo/server/World.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

const Holding guild("guild", [](demo::Player& player, Lines& client, Lines& server) {
    const GuildManager& known = GuildManager::Instance();
    const demo::Guilds& guilds = player.world.guilds;
    // A guild without titles gets the usual ones.
    auto add = [](Lines& lines, const GuildPacket& info) {
        lines.Add(
            "guild", info,
            {"password", "masterCharTableId", "ranking", "diffRank", "masterTitle", "viceMasterTitle", "memberTitle"});
    };
    SC_GuildInfo info = guilds.InfoFor(player);
    if (known.HaveGuild()) {
        add(client, known.GetMyGuild());
        client.Add("grade", known.GetMyGuild().MyGrade());
        client.Add("donated", known.GetMyGuild().MyGive());
        client.Add("hall", known.PlaceDataId());
    }
    const demo::GuildRecord* guild = guilds.Of(player.Hero());
    // The client's lines about its guild are written by now, so a guild that only the client still
    // has is reported. What follows needs the server's record.
    if (!guild) return;
    add(server, info.guildInfo);
    // The packet's value is cast to the enum so that it prints like the client's grade.
    server.Add("grade", static_cast<eGuildMemberGrade>(info.myMemberInfo.grade));
    server.Add("donated", info.myMemberInfo.dailyGiveCountDic);
    server.Add("hall", info.placeInfo.placeId);
    client.AddEach("skill", known.Skills().Learned());
    server.AddEach("skill", guild->skills);
    client.AddEach("relation", known.GetMyGuild().GetGuildRelations());
    server.AddEach("relation", demo::RelationsOf(player.world, *guild).guildRelationList);
});

const Holding guildMembers("guild members", [](demo::Player& player, Lines& client, Lines& server) {
    const demo::Guilds& guilds = player.world.guilds;
    client.AddEach("member", GuildManager::Instance().GetMyMembers(), {"charTableId", "lastLogoutTime"});
    const demo::GuildRecord* guild = guilds.Of(player.Hero());
    // Without a guild on the server, members that the client still lists remain unmatched and are
    // reported.
    if (guild) server.AddEach("member", guilds.MembersOf(*guild), {"charTableId", "lastLogoutTime"});
});

}
}
