// The hall of the player's guild: its rent, and the ways into it.

#include "client/protocol/GuildPlace.h"

#include <algorithm>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "demo/server/Goods.h"
#include "demo/server/GuildHalls.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"

namespace vanta::demo {
namespace {

// An extension keeps the hall; a new rent brings the largest one that the guild's level allows.
const GuildPlace& FindPlace(const GuildRecord& guild, eGuildPlaceActionType type, bool isRented) {
    const auto& places = Tables::Get<LoaderGuildPlace>();
    int32_t id = 0;
    // The two actions exclude each other: Rent needs a hall whose time has run out, Extension one
    // whose time still runs. Whatever else the client sends as the type is refused.
    if (type == eGuildPlaceActionType::Rent) {
        if (isRented) throw Refusal(Result::Place_AlreadyRent);
        id = places.GetGuildPlaceId(guild.info.level);
    } else if (type == eGuildPlaceActionType::Extension) {
        if (!isRented) throw Refusal(Result::Place_NotRent);
        id = guild.placeId;
    } else {
        throw Refusal(Result::Place_InvalidPlaceActionType);
    }
    if (Row<GuildPlace> place = places.GetGuildPlace(id)) return *place;
    throw Refusal(Result::Place_NotFoundInfo);
}

// Looks up the hall with FindPlace, tests the length of the rent, takes the gold, and then changes
// the guild. The checks come before the first change here, so a refusal by one of them leaves
// placeId and rentEnd as they were.
SC_GuildPlaceRent Rent(Player& player, const CS_GuildPlaceRent& request) {
    const Guilds& guilds = player.world.guilds;
    GuildRecord& guild = guilds.Expect(player, Guilds::Grade::ViceMaster);
    DateTime now = player.world.now;
    const GuildPlace& place = FindPlace(guild, request.type, guild.rentEnd > now);
    // An extension is added to the end of the running rent, so no paid time is lost. If the rent
    // has ended, rentEnd lies in the past and the new one counts from now.
    DateTime start = std::max(now, guild.rentEnd);
    // Only whole days count, as the client has it.
    auto daysLeft = static_cast<int32_t>((start - now).TotalDays());
    // With 2.9 days left, daysLeft is 2, so a RentDay of 7 still fits a MaxRentDay of 9. With 3.0
    // days left it would be 10 and is refused. For a new rent daysLeft is 0.
    if (daysLeft + place.RentDay > place.MaxRentDay) throw Refusal(Result::Place_OverMaxRentDay);
    if (!Goods(player).Pay(eItemType::Gold, place.RentGold)) throw Refusal(Result::Place_NotEnoughCost);
    guild.placeId = place.Id;
    guild.rentEnd = VantaCommon::AddDays(start, place.RentDay);
    for (const Player* member : guilds.Online(guild)) member->Send(guilds.InfoFor(*member));
    return {Result::Success, request.type, HallOf(player.world, guild).remainTime};
}

// Returns nothing and sends its own reply, so the table below has to name the packet that carries
// a refusal.
void EnterHall(Player& player, const CS_GuildPlaceEnterZone&) {
    int64_t hall = FindHall(player);
    // Someone who already stands in this very hall has no way to go, so the instance is compared
    // too.
    if (!player.IsPlaying() || player.Body().IsDead() || player.place.instance == hall) {
        throw Refusal(Result::InvalidActorStateForTeleport);
    }
    Row<GuildPlace> place = Tables::Get<LoaderGuildPlace>().GetGuildPlace(player.world.guilds.Expect(player).placeId);
    Row<ZoneSettingData> zone =
        Tables::Get<LoaderZoneSettingData>().GetZoneData(CellOf(place, &GuildPlace::ZoneSettingDataId));
    if (!zone) throw Refusal(Result::Place_NotFoundInfo);
    Destination destination = FollowLink(player.world, zone->TeleportLinkId, hall);
    Tutorial(player).CheckWay(zone->Id);
    // Gold is taken last, after the zone, the link and the tutorial have had their chance to stop
    // the journey.
    if (!Goods(player).Pay(eItemType::Gold, place->InGold)) throw Refusal(Result::Place_NotEnoughCost);
    player.Send(SC_GuildPlaceEnterZone{Result::Success});
    SendToZone(player, destination);
}

// The steward's offer. The journey itself is a teleport.
SC_GuildPlaceTeleportInfo OfferHall(Player& player, const CS_GuildPlaceTeleportInfo& request) {
    FindHall(player);
    // The first link of the group that leads to a guild hall wins, in the order of the list. If
    // none does, the loop ends in the refusal.
    for (Row<TeleportLinkGroupData> offer :
         Tables::Get<LoaderNpcData>().GetTeleportLinkGroupList(request.teleportGroupID)) {
        Row<TeleportLinkData> link = Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(offer->TeleportLinkId);
        if (Tables::Get<LoaderGuildPlace>().IsGuildPlaceZoneId(CellOf(link, &TeleportLinkData::ZoneId))) {
            return {Result::Success, link->Id};
        }
    }
    throw Refusal(Result::Place_NotFoundInfo);
}

const Requests guildPlaceRequests = {
    {Stage::Zone, Rent},
    {Stage::Zone, EnterHall, RefusedBy<SC_GuildPlaceEnterZone>()},
    {Stage::Zone, OfferHall},
};

}
}
