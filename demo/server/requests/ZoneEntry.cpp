// Into a zone and out of it.

#include "client/protocol/ZoneEntry.h"

#include "demo/server/Achievements.h"
#include "demo/server/Friends.h"
#include "demo/server/Goods.h"
#include "demo/server/Mailbox.h"
#include "demo/server/MyInfo.h"
#include "demo/server/Quests.h"
#include "demo/server/Requests.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"
#include "demo/server/Weather.h"

namespace vanta::demo {
namespace {

SC_ZoneEnter Enter(Player& player, const CS_ZoneEnter& request) {
    CharacterRecord* hero = player.FindCharacter(player.place.charId);
    // The character was chosen before, and the name must match it. This returns before anything
    // has changed, so a failed entry leaves the record and the place alone.
    if (!hero || hero->info.charProfile.name != request.charName) return {Result::NotFoundCharacter};
    // The last place is read before KeepPlace writes to the record, and the same arrival then
    // serves the record, the zone and the reply.
    Destination arrival = LastPlaceOf(player);
    KeepPlace(*hero, arrival);
    hero->info.updateDate = player.world.now;
    EnterZone(player, arrival);
    Tutorial(player).Arrive();
    return {Result::Success, arrival.zoneId, static_cast<int32_t>(arrival.place.x),
            static_cast<int32_t>(arrival.place.y)};
}

SC_ZoneMySpawn SpawnHero(Player& player, const CS_ZoneMySpawn&) {
    return {Result::Success, player.Body().ToSync(eActionSyncType::Spawn, player.world.now)};
}

SC_ZonePlayReady BeginPlay(Player& player, const CS_ZonePlayReady&) {
    Actor& body = player.Body();
    // Only the first ready after the body was hidden announces its spawn and empties the player's
    // sight. A repeated one finds it shown and skips both.
    if (std::exchange(body.isHidden, false)) {
        body.news.hasSpawned = true;
        player.sight = {};
    }
    player.toldWeather = player.world.weather.At(player);
    // The reply tells of them.
    Quests(player.world, player.Hero()).Update();
    Achievements(player.world, player.Household(), player.Hero()).Update();
    Mailbox(player).Announce();
    Friends(player).Announce();
    player.world.market.Announce(player);
    // Taken after the updates above, so that the reply includes what they changed. The experience
    // is noted before `info` is moved away.
    MyActorDetailInfoPacket info = MyInfoOf(player);
    player.toldExp = info.exp;
    return {Result::Success, std::move(info), player.toldWeather};
}

// Whoever leaves for another zone enters it next; all others come back to where they were.
SC_ZoneLeave Leave(Player& player, const CS_ZoneLeave& request) {
    // The bag, the zone id, the granted journey and the buffs are all dealt with before
    // `player.place` is replaced below, which resets each member not named there.
    Goods(player).Arrange(request.inventorySlotIndexDic);
    int32_t zoneId = player.place.zoneId;
    // A journey that was granted may end in the lobby instead.
    bool isTravelling = player.place.isLeaving && request.zoneChangeType < eZoneChangeType::GotoLobby;
    KeepBuffs(player);
    // Back in the lobby stage, where Enter is accepted. With a journey granted, a change type
    // below GotoLobby keeps isLeaving set; GotoLobby or above clears it.
    player.place = {.stage = Stage::Lobby,
                    .groupId = player.place.groupId,
                    .charId = player.place.charId,
                    .isLeaving = isTravelling};
    return {Result::Success, request.zoneChangeType, zoneId};
}

const Requests zoneEntryRequests = {
    {Stage::Lobby, Enter},
    {Stage::Zone, SpawnHero},
    {Stage::Zone, BeginPlay},
    {Stage::Zone, Leave},
};

}
}
