/*
 * Takes a boss through a cycle that Step drives: absent, spawned, then dead or expired while its
 * zone is still open, and absent again once the zone closes. Summon and CountKill both lead to
 * Appear, which starts a visit, and Leave decides how it ends. _end and _next hold the times at
 * which the cycle moves on. Describe also notes in _excluded who cannot enter yet, and
 * InviteTheReady works from that set.
 */
#include "demo/server/HiddenBoss.h"

#include <algorithm>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/dungeon/LoaderHiddenBossData.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// From the server's start to the first visit, and between two of them.
constexpr TimeSpan FirstAbsence(3 * TimeSpan::TicksPerMinute);
constexpr TimeSpan Absence(10 * TimeSpan::TicksPerMinute);
constexpr int FirstHuntHour = 5;
// Before clients count the time until the return, they show how the fight has ended.
constexpr TimeSpan Announcements(10 * TimeSpan::TicksPerSecond);

const LoaderHiddenBossData& Bosses() {
    return Tables::Get<LoaderHiddenBossData>();
}

const Tick stepHiddenBoss([](World& world) { world.hiddenBoss.Step(); });

}

void HiddenBoss::Summon(std::optional<double> seconds) {
    Row<HiddenBossData> boss = Bosses().GetHiddenBossDataList().at(0);
    // An open zone blocks this even after the boss has died or expired, until Step closes it.
    if (!_zone.IsOpen()) Appear(*boss, seconds.value_or(boss->ZoneHoldingTime));
}

SC_HiddenBossInfo HiddenBoss::Describe(const Player& player) {
    SC_HiddenBossInfo info{.result = Result::Success, .type = _status};
    if (_status == eHiddenBossStatusType::None) return info;
    info.hiddenBossId = _boss->Id;
    if (_status != eHiddenBossStatusType::Spawned) return info;
    info.remainExpireTime = static_cast<int32_t>((_end - _world.now).TotalSeconds());
    info.enterable = IsReady(player);
    if (!info.enterable) _excluded.insert(player.place.charId);
    return info;
}

void HiddenBoss::Admit(Player& player) const {
    if (_status != eHiddenBossStatusType::Spawned) throw Refusal(Result::HiddenBoss_NotSpawned);
    Destination destination = _zone.FindWay(player, player.Hero().info.charProfile.level);
    player.Send(SC_HiddenBossZoneEnter{Result::Success});
    SendToZone(player, destination);
}

void HiddenBoss::CountKill(const Zone& zone, const Actor& victim) {
    Row<HiddenBossData> boss = Bosses().GetHiddenBossDataByZoneId(zone.data.Id);
    if (!_world.conditions.holdsEvents || _zone.IsOpen() || !boss) return;
    if (victim.body->Grade != boss->SpawnTargetMonsterGrade) return;
    HuntingDay& today = _today[boss->Id];
    DateTime begin = VantaCommon::GetLastDailyResetTime(_world.now, FirstHuntHour);
    if (today.begin != begin) today = {.begin = begin};
    // Once the day's visits are used up, kills are no longer counted. With a target of 100, the
    // kill that turns 99 into 100 gets past this line and brings the boss.
    if (today.visits >= boss->SpawnDailyCount || ++today.kills < boss->TargetMonsteKillCount) return;
    today.kills = 0;
    ++today.visits;
    Appear(*boss, boss->ZoneHoldingTime);
}

void HiddenBoss::Step() {
    using enum eHiddenBossStatusType;
    _zone.Step();
    DateTime now = _world.now;
    if (_status == Spawned) {
        // The win goes before the clock, so a boss that falls in the step in which its time runs
        // out still counts as dead, and Leave gives the reward.
        if (_zone.IsWon()) return Leave(Dead);
        return now >= _end ? Leave(Expired) : InviteTheReady();
    }
    if (_zone.IsOpen()) {
        _zone.KeepPeace();
        if (now < _end) return;
        _zone.Close();
        _status = None;
        _next = now + Absence;
    }
    // While events are off, each step without an open zone puts the return three minutes ahead, so
    // the wait starts afresh once they are on.
    if (!_world.conditions.holdsEvents || _next == DateTime()) _next = now + FirstAbsence;
    if (now >= _next) Summon();
}

void HiddenBoss::Appear(const HiddenBossData& boss, double seconds) {
    Row<HiddenBossConnectData> place = Bosses().GetHiddenBossConnectData(boss.Id);
    _zone.Open(place->zoneId, place->characterBaseId);
    _boss = &boss;
    _status = eHiddenBossStatusType::Spawned;
    _end = _world.now + TimeSpan::FromSeconds(seconds);
    // Has to come before TellAll, whose calls of Describe fill the set anew for this visit.
    _excluded.clear();
    TellAll();
}

void HiddenBoss::Leave(eHiddenBossStatusType how) {
    _status = how;
    int minutes = Tables::Get<LoaderConstantConfig>().Expect("HiddenBossExitWaitTime").Value1;
    // From here on _end is the time when Step closes the zone: with a Value1 of 3, in 3 minutes
    // and 10 seconds.
    _end = _world.now + Announcements + TimeSpan::FromMinutes(minutes);
    if (how == eHiddenBossStatusType::Dead) _zone.Reward();
    TellAll();
}

void HiddenBoss::TellAll() {
    for (const auto& [uId, player] : _world.players) {
        if (player.IsInGame()) player.Send(Describe(player));
    }
}

// Those who have risen to its level, or finished the tutorial.
void HiddenBoss::InviteTheReady() {
    for (const auto& [uId, player] : _world.players) {
        // The erase stands last, so that only those who are ready leave the set, and its count
        // lets each of them be told once.
        bool isInvited = player.IsInGame() && IsReady(player) && _excluded.erase(player.place.charId) > 0;
        if (isInvited) player.Send(Describe(player));
    }
}

bool HiddenBoss::IsReady(const Player& player) const {
    return !player.Hero().tutorial && _zone.IsOpenFor(player.Hero().info.charProfile.level);
}

}
