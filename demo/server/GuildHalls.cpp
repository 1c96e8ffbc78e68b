#include "demo/server/GuildHalls.h"

#include <cmath>

#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"

namespace vanta::demo {
namespace {

const Tick clearHalls([](World& world) {
    for (auto& [uId, player] : world.players) {
        if (!IsHall(player.place.zoneId) || !player.IsPlaying()) continue;
        eZoneForceChangeType reason = WhyToLeaveHall(world, player.Hero());
        if (reason == eZoneForceChangeType::None) continue;
        SendToZone(player, FollowLink(world, player.CurrentZone().data.ExitTeleportId), reason);
    }
});

}

bool IsHall(int32_t zoneId) {
    return Tables::Get<LoaderGuildPlace>().IsGuildPlaceZoneId(zoneId);
}

GuildPlacePacket HallOf(const World& world, const GuildRecord& guild) {
    if (guild.rentEnd <= world.now) return {};
    return {guild.placeId, static_cast<int32_t>(std::ceil((guild.rentEnd - world.now).TotalSeconds()))};
}

int64_t FindHall(const Player& player) {
    const GuildRecord& guild = player.world.guilds.Expect(player);
    if (guild.rentEnd <= player.world.now) throw Refusal(Result::Place_NotRent);
    return guild.info.id;
}

eZoneForceChangeType WhyToLeaveHall(const World& world, const CharacterRecord& character) {
    const GuildRecord* guild = world.guilds.Find(character.instance);
    if (!guild || character.guild.id != character.instance) return eZoneForceChangeType::GuildPlace_RemoveGuild;
    return guild->rentEnd <= world.now ? eZoneForceChangeType::GuildPlace_TimeOut : eZoneForceChangeType::None;
}

}
