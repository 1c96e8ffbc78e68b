#include "demo/server/Dungeons.h"

#include <algorithm>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Monsters.h"
#include "demo/server/Requests.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// The hour at which a day begins, for dungeons as for missions.
constexpr int DungeonDayHour = 5;
constexpr int DungeonWeekDay = 1;

// How often a client learns how much time is left.
constexpr TimeSpan TimeNews(TimeSpan::TicksPerMinute);
// From a mission's result to the way back.
constexpr TimeSpan TimeForResult(10 * TimeSpan::TicksPerSecond);
// The place of a zone that an escape leads to.
constexpr int EscapeKey = 2;

const LoaderDungeonData& DungeonTable() {
    return Tables::Get<LoaderDungeonData>();
}

int32_t LeftOf(const DungeonTimeLimitPacket& time) {
    return std::max(0, time.limitTime + time.chargeTime - time.processTime);
}

DateTime LastResetOf(eResetCycle cycle, DateTime now) {
    using namespace VantaCommon;
    switch (cycle) {
        case eResetCycle::Daily:
            return GetLastDailyResetTime(now, DungeonDayHour);
        case eResetCycle::Weekly:
            return GetLastWeeklyResetTime(now, DungeonWeekDay, DungeonDayHour);
        case eResetCycle::monthly:
            return GetLastMonthlyResetTime(now, DungeonDayHour);
        default:
            return {};
    }
}

bool IsUnderWay(const MissionRecord& mission, const DailyDungeon& dungeon, DateTime now) {
    return !mission.start || now < *mission.start + TimeSpan::FromSeconds(dungeon.LimitTime);
}

const std::vector<int>& TargetsOf(const DailyDungeon& dungeon) {
    return Tables::Get<LoaderMissionTargetGroup>().GetMissionTargetList(dungeon.MissionTargetGroupId);
}

bool IsAtExit(const Zone& zone, const Actor& body) {
    Row<TeleportData> exit = Tables::Get<LoaderTeleportData>().GetTeleportData(zone.data.Id, EscapeKey);
    return exit && (body.position - ToVector2(exit->center)).Length() <= exit->radius;
}

// From now on monsters attack whom the player has to guard.
void ExposeWards(Zone& zone, const DailyDungeon& dungeon) {
    for (auto& [zId, actor] : zone.actors) {
        if (!actor.IsPlayer() && Contains(TargetsOf(dungeon), actor.body->Id)) actor.isWard = true;
    }
}

bool HasWard(const Zone& zone) {
    return std::ranges::any_of(zone.actors,
                               [](const auto& entry) { return entry.second.isWard && !entry.second.IsDead(); });
}

bool HasFailed(const Player& player, const DailyDungeon& dungeon, const MissionRecord& mission) {
    bool isLost = dungeon.MissionType == eMissionType::Guard && !HasWard(player.CurrentZone());
    return isLost || player.Body().IsDead() || !IsUnderWay(mission, dungeon, player.world.now);
}

const Tick stepDungeons([](World& world) {
    for (auto& [uId, player] : world.players) {
        if (player.IsConnected() && player.IsPlaying()) Dungeons(player).Step();
    }
});

}

std::vector<DungeonTimeLimitPacket> Dungeons::Times() const {
    std::vector<DungeonTimeLimitPacket> times;
    for (Row<DungeonStayTimeCharging> charge : DungeonTable().GetDungeonChargeDataList()) {
        times.push_back(TimeOf(charge->DungeonGroup));
    }
    return times;
}

void Dungeons::EnterSpecial(int32_t dungeonId) {
    Row<DungeonData> dungeon = DungeonTable().GetDungeonData(dungeonId);
    if (!dungeon || dungeon->DungeonType != eDungeonType::Normal) throw Refusal(Result::InvalidDungeonId);
    const ZoneSettingData& zone = *Tables::Get<LoaderZoneSettingData>().GetZoneData(dungeon->ZoneSettingDataId);
    if (_player.Hero().info.charProfile.maxLevel < std::max(zone.EntryLevel, dungeon->DungeonKindLevel)) {
        throw Refusal(Result::NotEnoughZoneEnterLevel);
    }
    if (LeftOf(TimeOf(dungeon->DungeonGroup)) == 0) throw Refusal(Result::NotEnoughZoneEnterTime);
    CheckWay(zone.Id);
    Goods(_player).Charge(dungeon->EnterCurrency, dungeon->EnterCurrencyValue);
    Destination destination = FollowLink(_player.world, zone.TeleportLinkId, ChooseVisit(zone.Id));
    _player.Send(SC_DungeonTimeLimitEnter{Result::Success, dungeonId});
    SendToZone(_player, destination);
}

void Dungeons::Charge(int32_t chargeId) {
    Row<DungeonStayTimeCharging> charge = DungeonTable().GetDungeonChargeData(chargeId);
    if (!charge) throw Refusal(Result::InvalidLinkDataTable);
    DungeonTimeLimitPacket time = TimeOf(charge->DungeonGroup);
    if (LeftOf(time) + charge->ChargingValue > charge->MaxStayTimeValue) {
        throw Refusal(Result::FailedToChargeDungeonTime);
    }
    time.chargeTime += charge->ChargingValue;
    _player.Hero().dungeons.times.Set(time.dungeonGroup, time);
    _player.Send(SC_DungeonTimeLimitNotify{time});
}

std::vector<DailyDungeonPacket> Dungeons::Entries() const {
    std::vector<DailyDungeonPacket> entries;
    for (Row<DailyDungeon> dungeon : DungeonTable().ToDailyDungeonDataList()) entries.push_back(EntryOf(*dungeon));
    return entries;
}

void Dungeons::TellEntries() {
    _player.Send(SC_DailyDungeonList{Entries()});
}

// An entry that is under way goes on where it was left.
void Dungeons::EnterDaily(int32_t dungeonId) {
    Row<DailyDungeon> dungeon = DungeonTable().GetDailyDungeonData(dungeonId);
    if (!dungeon) throw Refusal(Result::InvalidDailyDungeonId);
    const ZoneSettingData& zone = *Tables::Get<LoaderZoneSettingData>().GetZoneData(dungeon->ZoneSettingDataID);
    CharacterRecord& hero = _player.Hero();
    if (hero.info.charProfile.maxLevel < zone.EntryLevel) throw Refusal(Result::NotEnoughLevelToDailyDungeon);
    CheckWay(zone.Id);
    if (!IsInTown(_player)) throw Refusal(Result::InvalidDailyDungeonZone);
    DailyDungeonPacket entry = EntryOf(*dungeon);
    if (!entry.isExistProceed) {
        if (entry.enterableCount < 1) throw Refusal(Result::NotEnoughEnterableCount);
        Goods(_player).Charge(eItemType::Gold, dungeon->EnterGold);
        --entry.enterableCount;
        hero.dungeons.entries.Set(dungeonId, entry);
        hero.dungeons.missions.Set(dungeonId, {});
    }
    Destination destination = FollowLink(_player.world, zone.TeleportLinkId, _player.world.zones.NewVisit());
    _player.Send(SC_EnterDailyDungeon{Result::Success, dungeonId});
    TellEntries();
    SendToZone(_player, destination);
}

void Dungeons::BuyEntry(int32_t dungeonId) {
    const auto& constants = Tables::Get<LoaderConstantConfig>();
    Row<DailyDungeon> dungeon = DungeonTable().GetDailyDungeonData(dungeonId);
    if (!dungeon) throw Refusal(Result::InvalidDailyDungeonId);
    DailyDungeonPacket entry = EntryOf(*dungeon);
    if (entry.isExistProceed) throw Refusal(Result::RemainProceesDungeon);
    if (entry.enterableCount > 0) throw Refusal(Result::ReaminEnterableCount);
    if (entry.buyCount >= constants.GetDailyDungeonAddInMaxCount()) throw Refusal(Result::MaxTicketBuyCount);
    Goods(_player).Charge(eItemType::Dia, constants.GetDailyDungeonAddInCash());
    ++entry.buyCount;
    ++entry.enterableCount;
    _player.Hero().dungeons.entries.Set(dungeonId, entry);
}

void Dungeons::CountKill(const Actor& victim) {
    Row<DailyDungeon> dungeon = DungeonTable().GetDailyDungeonByZoneId(_player.place.zoneId);
    if (!dungeon || dungeon->MissionType == eMissionType::Escape) return;
    // Whoever guards somebody keeps all others away.
    bool counts = dungeon->MissionType == eMissionType::Guard || Contains(TargetsOf(*dungeon), victim.body->Id);
    MissionRecord* mission = _player.Hero().dungeons.missions.Find(dungeon->Id);
    if (counts && mission && mission->start) Count(*dungeon, *mission);
}

void Dungeons::Step() {
    int32_t zoneId = _player.place.zoneId;
    Row<DungeonData> dungeon = DungeonTable().GetDungeonDataByZoneId(zoneId);
    Row<DailyDungeon> daily = DungeonTable().GetDailyDungeonByZoneId(zoneId);
    EndMissionsElsewhere(daily);
    std::optional<Player::DungeonVisit>& visit = _player.dungeonVisit;
    if (!dungeon && !daily) return visit.reset();
    DateTime now = _player.world.now;
    if (!visit || visit->zId != _player.place.zId) visit = {.zId = _player.place.zId, .counted = now};
    if (visit->end && now >= *visit->end) return SendOut();
    if (daily) return FollowMission(*daily);
    if (dungeon->DungeonType == eDungeonType::Normal) return SpendTime(dungeon->DungeonGroup);
    if (dungeon->DungeonType == eDungeonType::TimeAttack) RunTrial(*dungeon);
}

// Their time also passes while the player is away.
void Dungeons::EndMissionsElsewhere(Row<DailyDungeon> here) {
    auto& missions = _player.Hero().dungeons.missions;
    for (Row<DailyDungeon> dungeon : DungeonTable().ToDailyDungeonDataList()) {
        const MissionRecord* mission = missions.Find(dungeon->Id);
        if (dungeon == here || !mission || IsUnderWay(*mission, *dungeon, _player.world.now)) continue;
        missions.Remove(dungeon->Id);
        TellEntries();
    }
}

void Dungeons::Resume() {
    if (!_player.dungeonVisit) return;
    _player.dungeonVisit->counted = _player.world.now;
    _player.dungeonVisit->told.reset();
}

// What has been charged is spent last, and outlasts the cycle.
DungeonTimeLimitPacket Dungeons::TimeOf(int32_t group) const {
    Row<DungeonStayTimeCharging> charge = DungeonTable().GetDungeonChargeDataByGroupId(group);
    DungeonTimeLimitPacket fresh{.dungeonGroup = group,
                                 .limitTime = CellOf(charge, &DungeonStayTimeCharging::StayTimeValue),
                                 .lastRefreshDate = _player.world.now};
    const DungeonTimeLimitPacket* time = _player.Hero().dungeons.times.Find(group);
    if (!time) return fresh;
    eResetCycle cycle = CellOf(charge, &DungeonStayTimeCharging::ResetCycle);
    if (time->lastRefreshDate >= LastResetOf(cycle, _player.world.now)) return *time;
    fresh.chargeTime = std::min(time->chargeTime, LeftOf(*time));
    return fresh;
}

DailyDungeonPacket Dungeons::EntryOf(const DailyDungeon& dungeon) const {
    const DungeonRecord& record = _player.Hero().dungeons;
    DateTime now = _player.world.now;
    DailyDungeonPacket entry{.id = dungeon.Id,
                             .enterableCount = Tables::Get<LoaderConstantConfig>().GetDailyDungeonInCount(),
                             .lastUpdateTime = now};
    const DailyDungeonPacket* last = record.entries.Find(dungeon.Id);
    if (last && last->lastUpdateTime >= LastResetOf(eResetCycle::Daily, now)) entry = *last;
    const MissionRecord* mission = record.missions.Find(dungeon.Id);
    entry.isExistProceed = mission && IsUnderWay(*mission, dungeon, now);
    return entry;
}

void Dungeons::CheckWay(int32_t zoneId) const {
    bool canGo = _player.IsPlaying() && !_player.Body().IsDead() && _player.place.zoneId != zoneId;
    if (!canGo) throw Refusal(Result::InvalidActorStateForTeleport);
    Tutorial(_player).CheckWay(zoneId);
    if (Goods(_player).IsFull()) throw Refusal(Result::InventoryFull);
    if (WeightOf(_player.Hero()) > Stats(_player.Body())[eStatType::MaxWeight]) {
        throw Refusal(Result::TakeFailByWeightOver);
    }
}

int64_t Dungeons::ChooseVisit(int32_t zoneId) const {
    if (const Party* party = _player.world.parties.Of(_player)) {
        for (const Party::Member& member : party->members) {
            if (std::optional<int64_t> instance = member.player->FindVisit(zoneId)) return *instance;
        }
    }
    return _player.world.zones.NewVisit();
}

void Dungeons::SpendTime(int32_t group) {
    Player::DungeonVisit& visit = *_player.dungeonVisit;
    DateTime now = _player.world.now;
    DungeonTimeLimitPacket time = TimeOf(group);
    if (auto seconds = static_cast<int32_t>((now - visit.counted).TotalSeconds()); seconds > 0) {
        visit.counted = visit.counted + TimeSpan::FromSeconds(seconds);
        time.processTime += seconds;
        _player.Hero().dungeons.times.Set(group, time);
    }
    bool isOver = LeftOf(time) == 0;
    if (isOver || !visit.told || now >= *visit.told + TimeNews) {
        visit.told = now;
        _player.Send(SC_DungeonTimeLimitNotify{time});
    }
    if (isOver) SendOut();
}

void Dungeons::FollowMission(const DailyDungeon& dungeon) {
    Player::DungeonVisit& visit = *_player.dungeonVisit;
    MissionRecord* mission = _player.Hero().dungeons.missions.Find(dungeon.Id);
    Zone& zone = _player.CurrentZone();
    // Its result has been told.
    if (!mission) return CallOff(zone);
    DateTime now = _player.world.now;
    if (!mission->start) mission->start = now;
    if (!visit.told) {
        visit.told = now;
        if (dungeon.MissionType == eMissionType::Guard) ExposeWards(zone, dungeon);
        _player.Send(SC_DailyDungeonMissionState{dungeon.Id, mission->count, *mission->start});
    }
    bool isEscape = dungeon.MissionType == eMissionType::Escape;
    if (isEscape && !_player.Body().IsDead() && IsAtExit(zone, _player.Body())) Count(dungeon, *mission);
    if (mission->count >= dungeon.MissionClearCount) return Finish(dungeon, true);
    if (HasFailed(_player, dungeon, *mission)) Finish(dungeon, false);
}

void Dungeons::Count(const DailyDungeon& dungeon, MissionRecord& mission) {
    if (mission.count >= dungeon.MissionClearCount) return;
    ++mission.count;
    _player.Send(SC_DailyDungeonMissionState{dungeon.Id, mission.count, *mission.start});
}

void Dungeons::Finish(const DailyDungeon& dungeon, bool isSuccess) {
    World& world = _player.world;
    _player.Hero().dungeons.missions.Remove(dungeon.Id);
    _player.dungeonVisit->end = world.now + TimeForResult;
    SC_DailyDungeonResult result{isSuccess, dungeon.Id, *_player.dungeonVisit->end};
    if (isSuccess) {
        Goods goods(_player, {eItemFromType::DungeonReward});
        for (const ItemPacket& reward : DrawRewards(dungeon.RewardConfirmID, world.random)) {
            goods.Give(reward);
            result.rewardList.push_back({reward.itemId, reward.count});
        }
    }
    _player.Send(result);
    TellEntries();
}

void Dungeons::RunTrial(const DungeonData& dungeon) {
    Player::DungeonVisit& visit = *_player.dungeonVisit;
    TimeSpan limit = TimeSpan::FromSeconds(dungeon.MaxStayTimeValue);
    if (!visit.end) visit.end = _player.world.now + limit;
    if (visit.told) return;
    visit.told = _player.world.now;
    _player.Send(SC_ZoneTimeAttackStart{*visit.end - limit, *visit.end});
}

void Dungeons::SendOut() {
    SendToZone(_player, FollowLink(_player.world, _player.CurrentZone().data.ExitTeleportId));
}

}
