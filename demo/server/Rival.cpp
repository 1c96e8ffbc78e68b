/*
 * Runs one step of a player who lives by himself: a dead body waits for its return, a living one
 * first mocks and then fights. The target is kept in body.hunt as a zId and looked up in the zone
 * at each step, so one who has left or fled too far is replaced by the latest offender in reach,
 * or dropped.
 */
#include "demo/server/Rival.h"

#include <algorithm>

#include "demo/server/Characters.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

constexpr TimeSpan Absence(20 * TimeSpan::TicksPerSecond);
// From his home, in units.
constexpr float LongestChase = 40;

// Time to gloat, and until he does so again.
constexpr TimeSpan Pause(4 * TimeSpan::TicksPerSecond);
constexpr TimeSpan Restraint(10 * TimeSpan::TicksPerMinute);

// He does not follow them any farther.
bool IsInReach(const Player& player, const Actor& other) {
    return IsPrey(player.CurrentZone(), player.Body(), other) &&
           (other.position - HomeOf(player)).Length() < LongestChase;
}

// Who has struck him last and can be struck. 0 if there is nobody.
int32_t FindOffender(Player& player) {
    ForgetOldWounds(player.Body(), player.world.now);
    int32_t offender = 0;
    DateTime last;
    for (const auto& [charId, wound] : player.Body().wounds) {
        const Player* other = FindPlayerOf(player.world, charId);
        bool isThere = other && other->IsPlaying() && other->SharesZone(player);
        // Later wounds win, and of two at the same time the one that comes later in the map.
        if (!isThere || wound.last < last || !IsInReach(player, other->Body())) continue;
        offender = other->place.zId;
        last = wound.last;
    }
    return offender;
}

// One at a time.
void Fight(Player& player) {
    Zone& zone = player.CurrentZone();
    Actor& body = player.Body();
    auto prey = body.hunt ? zone.actors.find(body.hunt->preyZid) : zone.actors.end();
    // The test for end() must stay first, since IsInReach reads the actor behind the iterator.
    if (prey == zone.actors.end() || !IsInReach(player, prey->second)) {
        int32_t offender = FindOffender(player);
        if (offender == 0) return body.hunt.reset();
        body.hunt.emplace().preyZid = offender;
    }
    Pursue(zone, body);
}

void Mock(Player& player) {
    DateTime now = player.world.now;
    const std::vector<BattleRecord>& battles = player.Hero().pvp.battles;
    if (battles.empty() || now < player.nextOffer) return;
    const BattleRecord& last = battles.back();
    DateTime end = last.summary.BattleEndTime;
    // A win is mocked only between one and two pauses after its end: one that ended at second 100,
    // from 104 to 108.
    if (last.summary.battleResult != eBattleResult::Win || now < end + Pause || now > end + Pause + Pause) return;
    player.nextOffer = now + Restraint;
    Taunt(player.world, player.Hero(), last);
}

}

void LiveAlone(Player& player) {
    Actor& body = player.Body();
    if (body.IsDead()) {
        // GoHome does not take a dead body to be at home, so it enters the zone anew.
        if (player.world.now >= body.deathTime + Absence) GoHome(player);
        return;
    }
    Mock(player);
    Fight(player);
}

}
