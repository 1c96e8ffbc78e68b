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
    return {Result::Success, FirstZone};
}

SC_ZoneMySpawn SpawnHero(Player& player, const CS_ZoneMySpawn&) {
    const CharacterRecord& hero = player.Hero();
    Actor actor{.zoneId = hero.info.lastZoneId, .uId = player.uId, .HP = 100};
    SC_ZoneMySpawn reply{Result::Success};
    reply.actorSyncPacket.characterPacket = {.zId = player.world.actors.Spawn(actor), .HP = actor.HP};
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
    for (const auto& [uId, player] : world.players) {
        if (!player.IsAt(Stage::Zone)) world.actors.Remove(uId);
    }
});

const Requests zoneEntryRequests = {
    {Stage::Lobby, EnterZone},
    {Stage::Zone, SpawnHero},
    {Stage::Zone, BeginPlay},
    {Stage::Zone, LeaveZone},
};

}
}
