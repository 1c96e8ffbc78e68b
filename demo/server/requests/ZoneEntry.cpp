// Into a zone and out of it.

#include "client/protocol/ZoneEntry.h"

#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

constexpr int32_t FirstZone = 1;
constexpr int32_t FirstArea = 1;

SC_ZoneEnter EnterZone(Player& player, const CS_ZoneEnter& request) {
    CharacterRecord* hero = player.FindCharacter(player.place.charId);
    if (!hero || hero->info.charProfile.name != request.charName) return {Result::NotFoundCharacter};
    hero->info.lastZoneId = FirstZone;
    hero->info.lastAreaId = FirstArea;
    hero->info.updateDate = player.world.now;
    player.place.stage = Stage::Zone;
    Actors& actors = player.world.actors;
    actors.RemoveIf([&](const Actor& actor) { return actor.uId == player.uId; });
    actors.Spawn({.zoneId = FirstZone, .uId = player.uId, .HP = 100});
    return {Result::Success, FirstZone};
}

SC_ZoneMySpawn SpawnHero(Player& player, const CS_ZoneMySpawn&) {
    const CharacterRecord& hero = player.Hero();
    int32_t zId = player.world.actors.ZidOf(player.uId);
    SC_ZoneMySpawn reply{Result::Success};
    reply.actorSyncPacket.characterPacket = {.zId = zId, .HP = player.world.actors.At(zId).HP};
    reply.actorSyncPacket.profilePacket = hero.info.charProfile;
    reply.actorSyncPacket.otherEquipItemPacket = hero.info.viewItemList;
    return reply;
}

SC_ZonePlayReady BeginPlay(Player&, const CS_ZonePlayReady&) {
    return {Result::Success};
}

SC_ZoneLeave LeaveZone(Player& player, const CS_ZoneLeave& request) {
    player.place.stage = Stage::Lobby;
    return {Result::Success, request.zoneChangeType, FirstZone};
}

const Tick removeThoseWhoLeft([](World& world) {
    world.actors.RemoveIf([&](const Actor& actor) {
        auto player = world.players.find(actor.uId);
        return actor.uId != 0 && (player == world.players.end() || !player->second.IsAt(Stage::Zone));
    });
});

const Requests zoneEntryRequests = {
    {Stage::Lobby, EnterZone},
    {Stage::Zone, SpawnHero},
    {Stage::Zone, BeginPlay},
    {Stage::Zone, LeaveZone},
};

}
}
