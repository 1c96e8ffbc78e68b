// Travel to the places of TeleportLinkData, against payment.

#include "client/protocol/Teleport.h"

#include <utility>

#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "demo/server/Goods.h"
#include "demo/server/GuildHalls.h"
#include "demo/server/Quests.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"

namespace vanta::demo {
namespace {

void Pay(Player& player, const TeleportLinkData& link) {
    if (link.MoveCostType == eMoveCostType::Free) return;
    eItemType currency = link.MoveCostType == eMoveCostType::Cash ? eItemType::Dia : eItemType::Gold;
    if (!Goods(player).Pay(currency, link.CostValue)) throw Refusal(Result::NotEnoughTeleportCost);
}

int64_t FindLink(Player& player, const CS_Teleport& request) {
    if (request.type == eTeleportType::Fixed || request.type == eTeleportType::Guild) return request.targetValue;
    bool isTutorial = request.type == eTeleportType::Tutorial;
    if (!isTutorial && request.type != eTeleportType::Quest) throw Refusal(Result::InvalidTeleportType);
    if (!std::in_range<int32_t>(request.targetValue)) throw Refusal(Result::InvalidQuestId);
    auto id = static_cast<int32_t>(request.targetValue);
    return isTutorial ? Tutorial(player).FindPlace(id) : Quests(player).FindPlace(id);
}

// To a guild's hall only its steward sends, and only members.
Destination FindDestination(const Player& player, eTeleportType type, int64_t linkId) {
    Row<TeleportLinkData> link = Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(static_cast<int>(linkId));
    bool isHall = Tables::Get<LoaderGuildPlace>().IsGuildPlaceZoneId(CellOf(link, &TeleportLinkData::ZoneId));
    if (isHall != (type == eTeleportType::Guild)) throw Refusal(Result::InvalidTeleportLinkId);
    return FollowLink(player.world, linkId, isHall ? FindHall(player) : 0);
}

// Into another zone the client goes by itself, once it is told that it may.
void Teleport(Player& player, const CS_Teleport& request) {
    if (!player.IsPlaying() || player.Body().IsDead()) throw Refusal(Result::InvalidActorStateForTeleport);
    int64_t linkId = FindLink(player, request);
    Destination destination = FindDestination(player, request.type, linkId);
    Tutorial(player).CheckWay(destination.zoneId);
    Pay(player, *Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(static_cast<int>(linkId)));
    if (IsHere(player, destination)) return Transport(player, destination);
    KeepPlace(player.Hero(), destination);
    player.place.isLeaving = true;
    player.Send(SC_TeleportFollow{Result::Success});
}

const Requests teleportRequests = {{Stage::Zone, Teleport, RefusedBy<SC_Teleport>()}};

}
}
