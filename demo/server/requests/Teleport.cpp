// Travel, against payment: to the places of TeleportLinkData, and to those that a character has saved.

#include "client/protocol/Teleport.h"

#include <utility>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "demo/server/Goods.h"
#include "demo/server/GuildHalls.h"
#include "demo/server/Quests.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// Carries out paid journeys by link or to a saved place, and the way out of a daily dungeon.
// Teleport sorts the requests. For a paid journey the destination is found first, then the
// tutorial may object, then the price is taken, and only then does the player depart. That order
// keeps a refused journey from costing anything.
void Pay(Player& player, const TeleportLinkData& link) {
    auto [currency, amount] = LoaderTeleportLinkData::PriceOf(link);
    if (amount == 0) return;
    if (!Goods(player).Pay(currency, amount)) throw Refusal(Result::NotEnoughTeleportCost);
}

// Fixed and guild journeys name the link itself. For the tutorial and for quests the value is an
// id, from which the link has to be looked up.
int64_t FindLink(Player& player, const CS_Teleport& request) {
    if (request.type == eTeleportType::Fixed || request.type == eTeleportType::Guild) return request.targetValue;
    bool isTutorial = request.type == eTeleportType::Tutorial;
    if (!isTutorial && request.type != eTeleportType::Quest) throw Refusal(Result::InvalidTeleportType);
    // The value has 64 bits, and the cast below would turn one that is too large into some other
    // id.
    if (!std::in_range<int32_t>(request.targetValue)) throw Refusal(Result::InvalidQuestId);
    auto id = static_cast<int32_t>(request.targetValue);
    return isTutorial ? Tutorial(player).FindPlace(id) : Quests(player).FindPlace(id);
}

// To a guild's hall only its steward sends, and only members. Dungeons have ways of their own, but for those that
// stand on the map.
Destination FindDestination(const Player& player, eTeleportType type, int64_t linkId) {
    Row<TeleportLinkData> link = Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(static_cast<int>(linkId));
    Row<ZoneSettingData> zone =
        Tables::Get<LoaderZoneSettingData>().GetZoneData(CellOf(link, &TeleportLinkData::ZoneId));
    // Both sides must agree: a guild journey has to lead to a hall, and any other must not. So a
    // fixed link into a hall is refused, as is a guild link to an open zone.
    if (!zone || IsHall(zone->Id) != (type == eTeleportType::Guild)) throw Refusal(Result::InvalidTeleportLinkId);
    if (type == eTeleportType::Guild) return FollowLink(player.world, linkId, FindHall(player));
    if (zone->ZoneDisposeType == eZoneDisposeType::NotDispose) return FollowLink(player.world, linkId);
    // What is left here are zones made for each visit, and of those only normal ones can be
    // reached by link.
    if (zone->ZoneType != eZoneType::Normal) throw Refusal(Result::InvalidTeleportLinkId);
    // Within a dungeon it stays the same visit.
    bool isThere = zone->Id == player.place.zoneId;
    // A new visit would take a player who is already there into another copy of the zone.
    return FollowLink(player.world, linkId, isThere ? player.place.instance : player.world.zones.NewVisit());
}

Destination FindSavedPlace(Player& player, int64_t idx) {
    const std::vector<TeleportPacket>& saved = player.Hero().wayPoints;
    auto* found = FindBy(saved, idx, &TeleportPacket::idx);
    if (!found) throw Refusal(Result::InvalidTeleportIdx);
    Vector2 spot(static_cast<float>(found->posX), static_cast<float>(found->posZ));
    // Only the two ground coordinates are used. The ground that is found becomes the destination,
    // and a spot without any is refused.
    std::optional<Vector2> place = player.world.zones.At(found->zoneId).FindGround(spot);
    if (!place) throw Refusal(Result::InvalidTeleportPosition);
    return {found->zoneId, *place};
}

// If need be with a locked one: the client counts those, too.
void PayWithItem(Player& player) {
    int itemId = Tables::Get<LoaderConstantConfig>().Expect("RememberPlaceMoveItemId").Value1;
    Goods goods(player);
    if (goods.TakeAny(itemId, 1)) return;
    // Reached only if TakeAny found nothing it may take. This search goes by the item's id alone,
    // so it finds a locked one.
    auto* item = FindBy(player.Hero().items, itemId, &ItemPacket::itemId);
    if (!item) throw Refusal(Result::NotEnoughTeleportCost);
    goods.Take(*item, 1);
}

// The dead may go, too: they cannot return to life there.
void LeaveDailyDungeon(Player& player) {
    bool isThere = player.CurrentZone().data.ZoneType == eZoneType::DailyDungeon;
    // A journey already under way also refuses, so that a second request cannot start another.
    if (!isThere || player.place.isLeaving) throw Refusal(Result::InvalidActorStateForTeleport);
    LetGo(player, FollowLink(player.world, player.CurrentZone().data.ExitTeleportId));
}

// Into another zone the client goes by itself, once it is told that it may.
void Depart(Player& player, const Destination& destination) {
    IsHere(player, destination) ? Transport(player, destination) : LetGo(player, destination);
}

void TravelByLink(Player& player, const CS_Teleport& request) {
    int64_t linkId = FindLink(player, request);
    Destination destination = FindDestination(player, request.type, linkId);
    Tutorial(player).CheckWay(destination.zoneId);
    // The row must exist, because FindDestination has already found the zone through this link.
    Pay(player, *Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(static_cast<int>(linkId)));
    Depart(player, destination);
}

void TravelToSavedPlace(Player& player, int64_t idx) {
    Destination destination = FindSavedPlace(player, idx);
    Tutorial(player).CheckWay(destination.zoneId);
    // Comes after both checks, so the item is not used up for a place that cannot be reached.
    PayWithItem(player);
    Depart(player, destination);
}

void Teleport(Player& player, const CS_Teleport& request) {
    // Has to come before the next test, which turns the dead away.
    if (request.type == eTeleportType::DungeonDie) return LeaveDailyDungeon(player);
    if (!player.IsPlaying() || player.Body().IsDead()) throw Refusal(Result::InvalidActorStateForTeleport);
    // A saved place has no link, so this type must branch off before FindLink, which would refuse
    // it.
    if (request.type == eTeleportType::Custom) return TravelToSavedPlace(player, request.targetValue);
    TravelByLink(player, request);
}

const Requests teleportRequests = {{Stage::Zone, Teleport, RefusedBy<SC_Teleport>()}};

}
}
