// Travel to the places of TeleportLinkData, against payment.

#include "client/protocol/Teleport.h"

#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"

namespace vanta::demo {
namespace {

void Pay(Player& player, const TeleportLinkData& link) {
    if (link.MoveCostType == eMoveCostType::Free) return;
    eItemType currency = link.MoveCostType == eMoveCostType::Cash ? eItemType::Dia : eItemType::Gold;
    if (!Goods(player).Pay(currency, link.CostValue)) throw Refusal(Result::NotEnoughTeleportCost);
}

// Into another zone the client goes by itself, once it is told that it may.
void Teleport(Player& player, const CS_Teleport& request) {
    if (request.type != eTeleportType::Fixed) throw Refusal(Result::InvalidTeleportType);
    if (!player.IsPlaying() || player.Body().IsDead()) throw Refusal(Result::InvalidActorStateForTeleport);
    Destination destination = FollowLink(player.world, request.targetValue);
    Pay(player, *Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(static_cast<int>(request.targetValue)));
    KeepPlace(player.Hero(), destination);
    if (destination.zoneId != player.place.zoneId) {
        player.place.isLeaving = true;
        return player.Send(SC_TeleportFollow{Result::Success});
    }
    Actor& body = player.Body();
    body.JumpTo(destination.place, ArrivalAngle);
    player.Send(SC_Teleport{Result::Success, body.ToCharacter()});
}

const Requests teleportRequests = {{Stage::Zone, Teleport, RefusedBy<SC_Teleport>()}};

}
}
