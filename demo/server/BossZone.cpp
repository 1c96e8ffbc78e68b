/*
 * Runs a fight against a boss in an instance of a zone that its guests share. Open sets the zone,
 * the boss and a new instance number, and Close sets that number back to 0. Guests are worked out
 * from the players' places on each call, so no list has to be kept when somebody comes or leaves.
 */
#include "demo/server/BossZone.h"

#include <algorithm>

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "demo/server/Deeds.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Monsters.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Tutorial.h"

namespace vanta::demo {

void BossZone::Open(int32_t zoneId, int32_t bossId) {
    _zone = Tables::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    _boss = Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(bossId);
    _instance = _world.zones.NewVisit();
}

// The first check also refuses while the zone is closed, so the later lines can rely on the rows
// that Open has set.
Destination BossZone::FindWay(Player& player, int32_t level) const {
    if (!IsOpenFor(level)) throw Refusal(Result::NotEnoughZoneEnterLevel);
    if (!player.IsPlaying() || player.Body().IsDead()) throw Refusal(Result::InvalidActorStateForTeleport);
    if (!IsInTown(player)) throw Refusal(Result::InvalidDailyDungeonZone);
    Tutorial(player).CheckWay(_zone->Id);
    return FollowLink(_world, _zone->TeleportLinkId, _instance);
}

std::vector<Player*> BossZone::Guests() const {
    std::vector<Player*> guests;
    for (auto& [uId, player] : _world.players) {
        if (Has(player)) guests.push_back(&player);
    }
    return guests;
}

bool BossZone::Has(const Player& player) const {
    return IsOpen() && player.Visits(_zone->Id, _instance);
}

// Without a guest it is not won. Monsters count as the boss by their row: if several have it, all
// must be dead, and one that is gone from the zone no longer counts.
bool BossZone::IsWon() const {
    return !Guests().empty() && std::ranges::none_of(Place().actors, [this](const auto& entry) {
        return entry.second.body == _boss && !entry.second.IsDead();
    });
}

// Each guest has a draw of its own.
void BossZone::Reward() const {
    for (Player* guest : Guests()) {
        if (guest->IsScripted()) continue;
        std::vector<ItemPacket> rewards = DrawRewards(_boss->EveryoneRewardConfirmId, _world.random);
        Goods goods(*guest, {eItemFromType::Drop});
        for (const ItemPacket& reward : rewards) goods.Give(reward);
        goods.Tell();
        for (const ItemPacket& reward : rewards) Deeds(*guest).PickUp(RowOf(reward), reward.count);
    }
}

void BossZone::KeepPeace() const {
    if (!Guests().empty()) CallOff(Place());
}

// After Close nobody passes Has, so this is what empties the zone.
void BossZone::Step() const {
    int32_t zoneId = CellOf(_zone, &ZoneSettingData::Id);
    for (auto& [uId, player] : _world.players) {
        // Scripted players follow whom they have joined.
        bool isLost = player.IsConnected() && player.IsPlaying() && player.place.zoneId == zoneId && !Has(player);
        if (isLost) SendToZone(player, FollowLink(_world, player.CurrentZone().data.ExitTeleportId));
    }
}

Zone& BossZone::Place() const {
    return _world.zones.At(_zone->Id, _instance);
}

}
