// The hall that a guild rents. The steward leads there, and the doorkeeper back.

#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/streaming/AdditionalStreamingEventData.h"
#include "demo/server/Guilds.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

constexpr int HallZone = 2;

// Writes the hall into the server's record without any payment. A day of rent is far more than the
// tour needs, so it does not run out on the way.
void GrantHall(Guide& guide) {
    const demo::Player& me = guide.ServerPlayer();
    demo::GuildRecord& guild = guide.server.guilds.Expect(me);
    guild.placeId = 1;
    guild.rentEnd = guide.server.now + TimeSpan::FromDays(1);
}

// Both who lead there and back ask first.
void FollowVillager(Guide& guide, int32_t villager, int zone) {
    ZonePlayer::Instance().Picking(&Guide::FindCharacter(villager));
    guide.Await("btn_yes");
    // The zone to arrive in also decides the name of the stage: HallZone gives "steward", and
    // another zone "doorkeeper".
    guide.Reach(zone == HallZone ? "steward" : "doorkeeper", 1);
    guide.Push("btn_yes");
    guide.AwaitArrival(zone);
}

void WalkTo(Guide& guide, Vector3 place) {
    ZoneCharacterPC& hero = *ZonePlayer::Instance().PC();
    // The way is checked at once, so that a place out of reach fails here. The walk must also have
    // begun before the wait below, because a character that has not set out yet counts as stopped.
    Guide::Expect("there is a way", hero.MoveDest(place, ePathfindMethod::PathFindByLinePath));
    guide.Await("the arrival", [&] { return hero.Loco.IsStop(); }, 60);
    guide.Wait(1);
}

// Only active objects are found, so a roof that is switched off counts as gone.
bool HasRoof() {
    return SceneObject::FindActive("Roof") != nullptr;
}

// Walks from the court to the fire, into the hall, to the high seat and out again. The roof is
// there in the court, gone inside and back outside; each check comes after the character has
// stopped and the stage has been reached.
void VisitHall(Guide& guide) {
    constexpr int32_t Steward = 2017, Doorkeeper = 2018;
    GrantHall(guide);
    FollowVillager(guide, Steward, HallZone);
    guide.Reach("court", 1);
    Guide::Expect("the hall has a roof", HasRoof());
    WalkTo(guide, {-6.5f, 0, -5.5f});
    guide.Reach("fire", 1);
    WalkTo(guide, {-1, 0, 7});
    guide.Reach("hall", 1);
    Guide::Expect("the roof is gone", !HasRoof());
    WalkTo(guide, {11, 0, 7});
    guide.Reach("high-seat", 1);
    WalkTo(guide, {-8, 0, 2});
    guide.Reach("outside", 1);
    Guide::Expect("the roof is back", HasRoof());
    FollowVillager(guide, Doorkeeper, 1);
}

const Tour guildHall("guildhall", VisitHall, Tour::Begin::InZone);

}
}
