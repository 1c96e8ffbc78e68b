/*
 * Decides whose rented guild hall is open to whom, and sends out players who may no longer stay. A
 * hall's instance is the guild's id, so the character's last instance serves both to find the
 * guild and to test membership.
 */
#include "demo/server/GuildHalls.h"

#include <cmath>

#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"

namespace vanta::demo {
namespace {

// The rent is over at the very moment of rentEnd, not after it.
bool IsRented(const World& world, const GuildRecord& guild) {
    return guild.rentEnd > world.now;
}

// What has become of the hall. Whoever has left the guild, or has been banished, knows why it has to go.
eZoneForceChangeType ReasonFor(const World& world, const CharacterRecord& character) {
    const GuildRecord* guild = world.guilds.Find(character.instance);
    if (!guild) return eZoneForceChangeType::GuildPlace_RemoveGuild;
    bool isMember = character.guild.id == character.instance;
    return isMember ? eZoneForceChangeType::GuildPlace_TimeOut : eZoneForceChangeType::None;
}

// Moves only players who are playing in a hall they have lost, along the link of the zone's own
// exit.
const Tick clearHalls([](World& world) {
    for (auto& [uId, player] : world.players) {
        if (!IsHall(player.place.zoneId) || !player.IsPlaying() || CanStayInHall(world, player.Hero())) continue;
        SendToZone(player, FollowLink(world, player.CurrentZone().data.ExitTeleportId),
                   ReasonFor(world, player.Hero()));
    }
});

}

bool IsHall(int32_t zoneId) {
    return Tables::Get<LoaderGuildPlace>().IsGuildPlaceZoneId(zoneId);
}

GuildPlacePacket HallOf(const World& world, const GuildRecord& guild) {
    if (!IsRented(world, guild)) return {};
    // Rounded up, so a running rent never shows as 0: with 0.2 seconds left the client is told 1.
    return {guild.placeId, static_cast<int32_t>(std::ceil((guild.rentEnd - world.now).TotalSeconds()))};
}

int64_t FindHall(const Player& player) {
    const GuildRecord& guild = player.world.guilds.Expect(player);
    if (!IsRented(player.world, guild)) throw Refusal(Result::Place_NotRent);
    return guild.info.id;
}

bool CanStayInHall(const World& world, const CharacterRecord& character) {
    const GuildRecord* guild = world.guilds.Find(character.instance);
    return guild && character.guild.id == character.instance && IsRented(world, *guild);
}

}
