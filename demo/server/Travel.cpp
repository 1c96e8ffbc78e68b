/*
 * Decides where a player arrives and takes it there. FollowLink, FindReturn and LastPlaceOf work
 * out a destination; LetGo, SendToZone and Transport write it into the character's record and tell
 * the client. A change of zone has two halves: the record is written and the player marked as
 * leaving, then EnterZone builds a new body at the arrival. Within one zone Transport just moves
 * the body.
 */
#include "demo/server/Travel.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "client/data/loaders/zone/LoaderAreaLatticeData.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/ZoneEntry.h"
#include "demo/server/Gear.h"
#include "demo/server/GuildHalls.h"
#include "demo/server/Requests.h"
#include "demo/server/Skills.h"
#include "demo/server/Spawning.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

constexpr int32_t FirstZone = 1;

// A guild hall has its own rule. Any other zone that is disposed of takes a player only while it
// is on its way there, which isLeaving marks until EnterZone clears it.
bool CanStay(const Player& player, const ZoneSettingData& zone) {
    if (IsHall(zone.Id)) return CanStayInHall(player.world, player.Hero());
    return zone.ZoneDisposeType == eZoneDisposeType::NotDispose || player.place.isLeaving;
}

Row<TeleportData> FirstPlace(int32_t zoneId, eTeleportAreaType type) {
    auto places = Tables::Get<LoaderTeleportData>().GetTeleportDataList(zoneId, type);
    return places && !places->empty() ? places->front() : nullptr;
}

}

Destination FollowLink(World& world, int64_t linkId, int64_t instance) {
    Row<TeleportLinkData> link = Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(static_cast<int>(linkId));
    // The cast may cut off the upper half of the id: 4294967301 would become 5 and find link 5.
    // Comparing with the full id refuses that.
    if (!link || link->Id != linkId) throw Refusal(Result::InvalidTeleportLinkId);
    Row<TeleportData> arrival = Tables::Get<LoaderTeleportData>().GetTeleportData(link->ZoneId, link->TeleportKey);
    if (!arrival) throw Refusal(Result::InvalidTeleportPosition);
    Vector2 spot = AnyPlaceAround(ToVector2(arrival->center), arrival->radius, world.random);
    // The spot is drawn at random within the arrival's circle and may miss the ground, so the zone
    // has the last word.
    std::optional<Vector2> place = world.zones.At(link->ZoneId, instance).FindGround(spot);
    if (!place) throw Refusal(Result::InvalidTeleportPosition);
    return {link->ZoneId, *place, instance};
}

Destination FindReturn(const Player& player, eTeleportAreaType type) {
    World& world = player.world;
    // The zone and instance are those of now; the place stays empty until one is found below.
    Destination home{player.place.zoneId, {}, player.place.instance};
    Row<TeleportData> place = FirstPlace(home.zoneId, type);
    if (!place) {
        // A zone without such a place sends the player out by its exit, and the zone behind it is
        // searched in turn.
        home = FollowLink(world, Tables::Get<LoaderZoneSettingData>().GetZoneData(home.zoneId)->ExitTeleportId);
        place = FirstPlace(home.zoneId, type);
    }
    // Without a place there either, the arrival of the exit link serves.
    if (!place) return home;
    Vector2 center = ToVector2(place->center);
    Vector2 spot = AnyPlaceAround(center, place->radius, world.random);
    // Where the random spot has no ground, the centre is taken as it stands in the table.
    home.place = world.zones.At(home.zoneId, home.instance).FindGround(spot).value_or(center);
    return home;
}

// Tries the nearest to the old place first and falls back step by step: the kept position, the
// entry of the same zone and instance, the exit of a zone that cannot be stayed in, and the first
// zone if the table does not know the last one.
Destination LastPlaceOf(const Player& player) {
    World& world = player.world;
    const CharacterRecord& hero = player.Hero();
    const auto& zones = Tables::Get<LoaderZoneSettingData>();
    Row<ZoneSettingData> zone = zones.GetZoneData(hero.info.lastZoneId);
    if (!zone) return FollowLink(world, zones.GetZoneData(FirstZone)->TeleportLinkId);
    if (!CanStay(player, *zone)) return FollowLink(world, zone->ExitTeleportId);
    if (hero.position) {
        Zone& last = world.zones.At(zone->Id, hero.instance);
        // A kept position may no longer be on the ground, in which case the entry is used.
        std::optional<Vector2> place = last.FindGround(hero.position->GetPosition2D());
        if (place) return {zone->Id, *place, hero.instance};
    }
    return FollowLink(world, zone->TeleportLinkId, hero.instance);
}

// What is written here is what LastPlaceOf reads, so it has to be done before the client is told
// to go.
void KeepPlace(CharacterRecord& hero, const Destination& place) {
    Vector3 position = ToVector3(place.place);
    hero.position.emplace(position, ArrivalAngle);
    hero.info.lastZoneId = place.zoneId;
    hero.instance = place.instance;
    hero.info.lastAreaId = Tables::Get<LoaderAreaLatticeData>().GetAreaId(place.zoneId, position);
}

void KeepBuffs(Player& player) {
    // Before the player is in a zone, the record still holds the buffs that EnterZone will resume.
    // Clearing them then would lose them.
    if (!player.IsAt(Stage::Zone)) return;
    std::vector<BuffPacket>& kept = player.Hero().buffs;
    kept.clear();
    for (const Buff& buff : player.Body().buffs) {
        // Lasting buffs are left out, since EnterZone sets up skills, guild buffs and burden anew.
        if (!buff.IsLasting()) kept.push_back(buff.ToPacket(eSEPackageState::Add, player.world.now));
    }
}

Actor& EnterZone(Player& player, const Destination& arrival) {
    CharacterRecord& hero = player.Hero();
    Actor newcomer(hero.info.charProfile, hero.info.viewItemList, StatsOfGear(hero));
    newcomer.isHidden = true;
    newcomer.guild = hero.guild;
    Zone& zone = player.world.zones.At(arrival.zoneId, arrival.instance);
    // From here on the actor in the zone counts, not newcomer, which has been moved from.
    Actor& body = zone.Add(std::move(newcomer), arrival.place, ArrivalAngle);
    player.place.stage = Stage::Zone;
    player.place.isLeaving = false;
    player.place.zoneId = arrival.zoneId;
    player.place.instance = arrival.instance;
    player.place.zId = body.zId;
    player.countedTime = player.world.now;
    body.skillsOfGear = SkillsOfGear(hero);
    for (int32_t skillId : hero.skills) AddSkill(zone, body, skillId);
    UpdateGuildBuffs(zone, body, player.world.realm.guilds.Find(hero.guild.id));
    // The record is emptied in the same step, so no buff can be resumed twice. Those for which
    // Resume gives nothing are dropped.
    for (const BuffPacket& kept : std::exchange(hero.buffs, {})) {
        if (std::optional<Buff> buff = Buff::Resume(kept, player.world.now)) body.buffs.push_back(*buff);
    }
    // Has to follow the skills and buffs that it sums up, and to precede the filling of HP and MP,
    // which reads the new maxima.
    body.UpdateStats();
    UpdateBurden(zone, body, hero);
    body.HP = body.maxHP;
    body.MP = body.maxMP;
    return body;
}

bool IsHere(const Player& player, const Destination& destination) {
    // Two instances of one zone are different places, so both numbers must agree.
    return destination.zoneId == player.place.zoneId && destination.instance == player.place.instance;
}

bool IsInTown(const Player& player) {
    Row<AreaSettingData> area = player.CurrentZone().data.AreaSettings[player.Hero().info.lastAreaId];
    return CellOf(area, &AreaSettingData::AreaType) == eAreaType::Town;
}

void LetGo(Player& player, const Destination& destination) {
    KeepPlace(player.Hero(), destination);
    player.place.isLeaving = true;
    player.Send(SC_TeleportFollow{Result::Success});
}

void SendToZone(Player& player, const Destination& destination, eZoneForceChangeType reason) {
    KeepPlace(player.Hero(), destination);
    // Lets CanStay accept a zone that is disposed of when the destination is read back from the
    // record.
    player.place.isLeaving = true;
    player.Send(SC_ZoneForceChange{eZoneChangeType::ZoneMove, destination.zoneId, reason, Result::Success});
}

void Transport(Player& player, const Destination& destination) {
    // Another zone or instance needs a new body, so the client has to load it and enter; the rest
    // is for a jump within the same one.
    if (!IsHere(player, destination)) return SendToZone(player, destination);
    KeepPlace(player.Hero(), destination);
    Actor& body = player.Body();
    body.JumpTo(destination.place, ArrivalAngle);
    // Sent after the jump, so that the packet describes the body at its new place.
    player.Send(SC_Teleport{Result::Success, body.ToCharacter()});
}

}
