/*
 * Moves a character's records in `_character.events` along as time passes, as deeds are done and
 * as rewards are asked for. `PassTime` creates the records of running events, turns their days and
 * counts presence; `Count` leads a deed into the missions that ask for it; the claiming methods
 * check a record, pay, and mark what has been taken. The same fields mean different things for
 * each type: `clearCount` lists what waits in attendance, but what has been taken in most other
 * types. Changes are collected as keys in `_changed` by `Note`, and reach the client when `Tell`
 * reads those records, so a caller of a claim has to call `Tell` afterwards, while `Step` and
 * `Count` do it themselves.
 */
#include "demo/server/Events.h"

#include <algorithm>

#include "client/data/VantaConst.h"
#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "client/data/loaders/event/LoaderBattlePass.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/event/LoaderEventLoginKeep.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Purchases.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

using Type = UserEventType;

// Between two steps. Whoever is away for longer has not been in the game.
constexpr TimeSpan LongestGap(2 * TimeSpan::TicksPerMinute);

const LoaderBattlePass& Passes() {
    return Tables::Get<LoaderBattlePass>();
}

const LoaderEventMissionData& Missions() {
    return Tables::Get<LoaderEventMissionData>();
}

// The event leads to its pass, and the pass names the group that holds its missions. `MissionsOf`
// and `BeginDay` both come through here, so that the missions counted are the ones that are reset.
const RowList<EventBattlePassMissionInfo>& PassMissionsOf(int32_t eventId) {
    Row<BattlePassData> pass = Passes().GetBattlePassDataByEventId(eventId);
    return Passes().GetBattlePassMissionDataByGroupId(CellOf(pass, &BattlePassData::missionGroupId));
}

// Judged anew at each call with the time given. `Running` asks the same `CheckAvailableEvent`, so
// a claim and the counting agree on whether an event is open.
RowList<EventHubPageInfo> RunningAt(DateTime now) {
    return Tables::Get<LoaderEventHubPage>().GetEventDatas().Where(
        [now](const EventHubPageInfo& event) { return LoaderEventHubPage::CheckAvailableEvent(event, now); });
}

// What is kept for the event itself, apart from its missions.
Type TypeOf(eEventType event) {
    switch (event) {
        case eEventType::EventPass:
            return Type::BattlePass;
        case eEventType::EventCheck:
            return Type::AttendEvent;
        case eEventType::EventLoginKeep:
            return Type::LoginKeep;
        case eEventType::EventExchange:
            return Type::EventExchange;
        case eEventType::EventDailyMission:
            return Type::DailyMission;
        // An event such as `EventMission` keeps nothing for itself. Its missions are still listed
        // and counted through `MissionsOf`, but `PassTime` passes over it, so no day ever begins
        // for it.
        default:
            return Type::None;
    }
}

// A default time means that the record has never seen a day, which counts as a new one. Otherwise
// date keys are compared and not hours: two moments a few minutes apart may lie on different days,
// and two almost a day apart on the same one.
bool IsNewDay(DateTime last, DateTime now) {
    return last == DateTime() || LoaderAttendCheckData::GetDateKey(last) != LoaderAttendCheckData::GetDateKey(now);
}

// Joins both into one key, with the type in the upper 32 bits. Type 3 with id 7 gives 3 *
// 4294967296 + 7 = 12884901895. The id goes through an unsigned type because a negative one would
// otherwise spread its sign over the upper half and wipe out the type.
int64_t PlaceOf(Type type, int32_t id) {
    return int64_t{static_cast<int32_t>(type)} << 32 | static_cast<uint32_t>(id);
}

bool IsPresentSince(DateTime last, DateTime now) {
    return now - last <= LongestGap;
}

// The fixed reward is no row of its own, but depends on the group in `premiumCount`. Call this
// while the record still holds the group in which the reward was earned.
int32_t RewardOf(const UserEventPacket& attendance, int32_t attendId) {
    const auto& table = Tables::Get<LoaderAttendCheckData>();
    if (attendId == LoaderAttendCheckData::fixedRewardId) {
        return table.GetFixedReward(attendance.eventId, attendance.premiumCount);
    }
    return CellOf(table.GetAttendCheckData(attendId), &AttendCheckData::Reward);
}

}

// The day has to turn before the records are read. What was noted until then is dropped, since the
// answer already carries the running records in their newest state and the next `Tell` would only
// repeat them.
std::vector<UserEventPacket> Events::List() {
    PassTime();
    _changed.clear();
    return AllRunning();
}

// Uses `Read` and not `Find`, so that listing leaves no new records behind. The endless attendance
// comes first, then for each event its own record, if it has one, and its missions.
std::vector<UserEventPacket> Events::AllRunning() const {
    std::vector<UserEventPacket> list{Read({Type::Attend, VantaConst::ATTEND_SYSTEM_ID})};
    for (Row<EventHubPageInfo> event : RunningAt(_world.now)) {
        Type type = TypeOf(event->EventType);
        if (type != Type::None) list.push_back(Read({type, event->EventId}));
        for (const Mission& mission : MissionsOf(*event)) list.push_back(Read(mission.key));
    }
    return list;
}

void Events::Step() {
    PassTime();
    Tell();
}

// All names of the deed are held against a mission at once, so a mission that fits two of them
// still advances once. Missions of a pass take another way because they repeat and bring points to
// the record of the pass. The client gets one message for all that has moved.
void Events::Count(std::initializer_list<Deed> deeds, int64_t count) {
    for (Row<EventHubPageInfo> event : RunningAt(_world.now)) {
        for (const Mission& mission : MissionsOf(*event)) {
            if (!HasName(deeds, mission.type, mission.which)) continue;
            auto [type, id] = mission.key;
            if (type == Type::BattlePassMission) {
                AdvancePass(Find(Type::BattlePass, event->EventId), Find(type, id), count);
            } else {
                Advance(Find(type, id), mission.goal, count);
            }
        }
    }
    Tell();
}

// `Count` holds the records of a pass and of its mission at the same time, and adding the second
// must not move the first. Any other container for the records has to keep that promise.
UserEventPacket& Events::Find(Type type, int32_t id) {
    UserEventPacket* kept = _character.events.Find(PlaceOf(type, id));
    return kept ? *kept : _character.events.Add(PlaceOf(type, id), Read({type, id}));
}

// Steps are taken strictly in order, and each row has its own mark: `premiumCount` is the last
// step taken of the paid row, `clearCount[0]` that of the free one. With 3 there, 4 is accepted,
// while 3 and 5 are refused. Steps count from 1, the rows of `indexData` from 0. The mark is
// written after `Pay`, which throws if the goods cannot be given, so the step can then be asked
// for again.
void Events::ClaimStep(int32_t eventId, int32_t step, bool isPremium) {
    const EventHubPageInfo& event = Running(eventId);
    if (isPremium && !HasTicket(event)) throw Refusal(Result::NotPaidEventBmItem);
    UserEventPacket& pass = Find(Type::BattlePass, eventId);
    int32_t& taken = isPremium ? pass.premiumCount : pass.clearCount.at(0);
    if (step != taken + 1) throw Refusal(Result::InvalidBattlePassStep);
    if (step > Passes().GetLevelByMissionPoint(eventId, pass.currentCount)) {
        throw Refusal(Result::NeedMoreBattlePassPoint);
    }
    const BattlePassIndexData& row = Passes().GetBattlePassDataByEventId(eventId)->indexData.at(step - 1);
    Pay({isPremium ? row.premiumRewardConfirmId : row.rewardConfirmId}, eItemFromType::Event);
    taken = step;
    Note(pass);
}

// Raises the points and takes no reward: the steps bought are still claimed one by one through
// `ClaimStep`. At level 4 the player may ask for step 5 or any later one in the table, and the
// price is reckoned from 4 to there.
void Events::BuySteps(int32_t eventId, int32_t lastStep) {
    Running(eventId);
    UserEventPacket& pass = Find(Type::BattlePass, eventId);
    int level = Passes().GetLevelByMissionPoint(eventId, pass.currentCount);
    Row<BattlePassData> steps = Passes().GetBattlePassDataByEventId(eventId);
    if (!steps || lastStep <= level || lastStep > std::ssize(steps->indexData)) {
        throw Refusal(Result::InvalidBattlePassStep);
    }
    Goods(*_player).Charge(eItemType::Dia, Passes().GetCashAmountToBuyBattlePassStep(eventId, level, lastStep));
    // To pay may have brought points, too.
    auto points = static_cast<int32_t>(Passes().GetNeedMissionPointToGetReward(eventId, lastStep));
    // Points above the threshold are kept. If 500 are needed and the payment has brought the pass
    // to 520, it stays at 520; a plain assignment would take 20 away.
    pass.currentCount = std::max(pass.currentCount, points);
    Note(pass);
}

// Here `clearCount` holds the days that wait for their reward, so taking one removes it. An id
// that was never earned and one already taken are refused alike. The endless attendance is no
// event with a page, and would fail the check for a running one.
int32_t Events::ClaimAttendance(int32_t eventId, int32_t attendId) {
    bool isEvent = eventId != VantaConst::ATTEND_SYSTEM_ID;
    if (isEvent) Running(eventId);
    UserEventPacket& attendance = Find(isEvent ? Type::AttendEvent : Type::Attend, eventId);
    if (std::erase(attendance.clearCount, attendId) == 0) throw Refusal(Result::Attend_NotFoundAttendId);
    int32_t reward = RewardOf(attendance, attendId);
    Pay({reward}, eItemFromType::Attend);
    Note(attendance);
    return reward;
}

OrderedMap<int32_t, int32_t> Events::ClaimAllAttendance() {
    UserEventPacket& attendance = Find(Type::Attend, VantaConst::ATTEND_SYSTEM_ID);
    OrderedMap<int32_t, int32_t> taken;
    std::vector<int32_t> rewards;
    // The list is emptied before the loop, which goes through the old contents. All rewards are
    // then paid in one go, so that a single result decides about them together.
    for (int32_t attendId : std::exchange(attendance.clearCount, {})) {
        rewards.push_back(RewardOf(attendance, attendId));
        taken.Set(attendId, rewards.back());
    }
    Pay(rewards, eItemFromType::Attend);
    Note(attendance);
    return taken;
}

// `CountTime` writes time down only when a minute or more has gathered, so what has passed since
// is added here. With 570 seconds kept and 40 more since then, the total is 610, and the step of
// 10 minutes is due. The sum is not stored, or `CountTime` would count those 40 seconds twice.
void Events::ClaimTime(int32_t eventId, int32_t minutes) {
    Running(eventId);
    UserEventPacket& time = Find(Type::LoginKeep, eventId);
    TimeSpan total = TimeSpan::FromSeconds(time.currentCount);
    if (IsPresentSince(time.lastCheckTime, _world.now)) total = total + (_world.now - time.lastCheckTime);
    std::vector<int32_t> rewards;
    for (Row<EventLoginKeep> step : Tables::Get<LoaderEventLoginKeep>().GetEventLoginKeepListByEventId(eventId)) {
        bool isMeant = minutes == 0 || minutes == step->CountTime;
        if (!isMeant || total < TimeSpan::FromMinutes(step->CountTime)) continue;
        // `clearCount` holds the minutes of the steps already paid today, and `BeginDay` empties
        // it. A step that was taken, is not yet due or does not exist adds nothing, and all three
        // end in the same refusal below.
        if (AddOnce(time.clearCount, step->CountTime)) rewards.push_back(step->RewardConfirmId);
    }
    if (rewards.empty()) throw Refusal(Result::NotTimeToLoginKeepReward);
    Pay(rewards, eItemFromType::Event);
    Note(time);
}

// `currentCount` is the day the character works on, `premiumCount` the last day paid. The day is
// done when the reward of each of its missions has been taken through `ClaimDailyMission`, which
// fills `clearCount`; to have reached their goals is not enough.
void Events::ClaimDay(int32_t eventId, int32_t day) {
    Running(eventId);
    Row<EventDailyMission> row = Missions().GetEventDailyMissionData(eventId, day);
    if (!row) throw Refusal(Result::DailyMission_NotFoundEventId);
    UserEventPacket& days = Find(Type::DailyMission, eventId);
    if (day <= days.premiumCount) throw Refusal(Result::DailyMission_AlreadyReward);
    const RowList<EventDailyMissionInfo>& missions = Missions().GetEventDailyMissionInfoList(row->GroupId);
    // Without the test for an empty list, a day whose missions are not in the tables would count
    // as done, since `all_of` is true for nothing.
    bool isDone = day == days.currentCount && !missions.empty() &&
                  std::ranges::all_of(missions, [&days](Row<EventDailyMissionInfo> mission) {
                      return Contains(days.clearCount, mission->Id);
                  });
    if (!isDone) throw Refusal(Result::DailyMission_NotCompleteSubMission);
    Pay({row->Reward}, eItemFromType::DailyMission);
    // Now equal to `currentCount`, which is what lets `BeginDay` go on to the next day.
    days.premiumCount = day;
    Note(days);
}

void Events::ClaimDailyMission(int32_t missionId) {
    Row<EventDailyMissionInfo> row = Missions().GetDailyMissionInfoById(missionId);
    // The event is found by way of the mission's group and the day that uses it. A missing mission
    // gives no day either, so one test covers both.
    Row<EventDailyMission> day = row ? Missions().GetEventDailyMissionDataByGroupId(row->GroupId) : nullptr;
    if (!day) throw Refusal(Result::DailyMission_NotFoundEventId);
    Running(day->EventId);
    UserEventPacket& days = Find(Type::DailyMission, day->EventId);
    bool isDone = Find(Type::DailySubMission, missionId).currentCount >= row->MissionCompleteCount;
    // A mission may have reached its goal and still belong to another day than the current one.
    // Its id in `clearCount` would then be mixed with those of the current day.
    if (!isDone || day->DailyCount != days.currentCount) throw Refusal(Result::DailyMission_NotCompleteSubMission);
    if (!AddOnce(days.clearCount, missionId)) throw Refusal(Result::DailyMission_AlreadyReward);
    Pay({row->Reward}, eItemFromType::DailyMission);
    Note(days);
}

void Events::ClaimMission(int32_t missionId) {
    Row<EventMission> row = Missions().GetEventMissionDataById(missionId);
    if (!row) throw Refusal(Result::EventMission_NotFoundEventId);
    Running(row->EventId);
    UserEventPacket& mission = Find(Type::EventMission, missionId);
    if (mission.currentCount < row->MissionCompleteCount) throw Refusal(Result::NeedMoreEventMissionPoint);
    // The mission's own id in its own list marks it as paid; there is nothing else to keep there.
    if (!AddOnce(mission.clearCount, missionId)) throw Refusal(Result::EventMission_AlreadyReward);
    Pay({row->Reward}, eItemFromType::Event);
    Note(mission);
}

// For an offer with a limit, `clearCount` gets the id of the offer once for each exchange made.
// With a limit of 5 and the id there three times, 2 are left, and a request for 3 is refused as a
// whole.
void Events::Exchange(int32_t eventId, int32_t offerId, int32_t count) {
    Running(eventId);
    Row<EventExchangeData> offers = Missions().GetEventExchangeData(eventId);
    if (!offers) throw Refusal(Result::NotFoundEventData);
    auto* offer = FindBy(offers->exchangeList, offerId, &ExchangeElement::id);
    if (!offer) throw Refusal(Result::NotFoundEventData);
    if (count < 1) throw Refusal(Result::InvalidAmount);
    UserEventPacket& exchange = Find(Type::EventExchange, eventId);
    // The others are not counted.
    if (offer->exchangeMaxCount > 0) {
        int64_t left = offer->exchangeMaxCount - std::ranges::count(exchange.clearCount, offerId);
        if (count > left) throw Refusal(Result::OverEventMissionReward);
        exchange.clearCount.insert(exchange.clearCount.end(), count, offerId);
    }
    Goods goods(*_player, {eItemFromType::Event});
    // Widened before the multiplication, because the number of items for one exchange times
    // `count` may not fit into 32 bits. The same goes for what is received.
    if (!goods.TakeAny(offers->eventItemId, int64_t{offer->eventItemExchangeCount} * count)) {
        throw Refusal(Result::NotEnoughItemCount);
    }
    int64_t received = int64_t{offer->exchangeItemGroupCount} * count;
    Result result = goods.GiveAll({{.itemId = offer->eventExchangeId, .count = received}});
    if (result != Result::Success) throw Refusal(result);
    Note(exchange);
}

// The set is emptied first, even when there is no player to tell. A record noted several times is
// sent once, with what it holds now and not what it held when it was noted.
void Events::Tell() {
    std::set<Key> changed = std::exchange(_changed, {});
    if (!_player || changed.empty()) return;
    SC_UserEventList news;
    for (const Key& key : changed) news.userEventPacketList.push_back(Read(key));
    _player->Send(news);
}

// An unknown event is refused like one that is closed. Most callers ignore the result and call
// this for the refusal alone.
const EventHubPageInfo& Events::Running(int32_t eventId) const {
    Row<EventHubPageInfo> event = Tables::Get<LoaderEventHubPage>().GetEventPageDataByEventId(eventId);
    if (!event || !LoaderEventHubPage::CheckAvailableEvent(*event, _world.now)) {
        throw Refusal(Result::CloseEventMission);
    }
    return *event;
}

bool Events::HasTicket(const EventHubPageInfo& event) const {
    Row<BMStoreData> ticket = Tables::Get<LoaderBMStoreData>().GetBMStoreData(event.BMStoreID);
    return ticket && Purchases(_world, _household, _character).CountOf(*ticket).buyCount > 0;
}

UserEventPacket Events::Read(Key key) const {
    auto [type, id] = key;
    if (const UserEventPacket* kept = _character.events.Find(PlaceOf(type, id))) return *kept;
    UserEventPacket fresh{.eventId = id, .eventType = type};
    // `ClaimStep` and `AdvancePass` read the first element with `at(0)`, which throws on an empty
    // list. Whatever resets these two types has to leave one zero there.
    if (type == Type::BattlePass || type == Type::BattlePassMission) fresh.clearCount = {0};
    return fresh;
}

// What this returns depends on the record for daily missions: only those of the day in
// `currentCount` are in the list, so it changes as soon as `BeginDay` raises that day. Rows of a
// pass have columns with other names and cannot go through `add`.
std::vector<Events::Mission> Events::MissionsOf(const EventHubPageInfo& event) const {
    std::vector<Mission> missions;
    auto add = [&missions](Type type, const auto& rows) {
        for (auto row : rows) {
            missions.push_back({{type, row->Id}, row->SubType, row->SubTypeCheckId, row->MissionCompleteCount});
        }
    };
    if (event.EventType == eEventType::EventPass) {
        for (Row<EventBattlePassMissionInfo> row : PassMissionsOf(event.EventId)) {
            missions.push_back(
                {{Type::BattlePassMission, row->Id}, row->SubType, row->SubTypeCheck, row->MissionComplete});
        }
    } else if (event.EventType == eEventType::EventMission) {
        add(Type::EventMission, Missions().GetEventMissionList(event.EventId));
    } else if (event.EventType == eEventType::EventDailyMission) {
        int day = Read({Type::DailyMission, event.EventId}).currentCount;
        Row<EventDailyMission> row = Missions().GetEventDailyMissionData(event.EventId, day);
        add(Type::DailySubMission, Missions().GetEventDailyMissionInfoList(CellOf(row, &EventDailyMission::GroupId)));
    }
    return missions;
}

// Stops at the goal: with 8 of 10 and a count of 5, only 2 are added. A mission already there is
// not noted, so that further deeds cause no messages.
void Events::Advance(UserEventPacket& mission, int32_t goal, int64_t count) {
    if (mission.currentCount >= goal) return;
    mission.currentCount += static_cast<int32_t>(std::min<int64_t>(count, goal - mission.currentCount));
    mission.lastCheckTime = _world.now;
    Note(mission);
}

// It can be completed several times, and brings points each time.
void Events::AdvancePass(UserEventPacket& pass, UserEventPacket& mission, int64_t count) {
    // For a mission the field `eventId` holds the id of the mission, as `Read` has filled it in.
    const EventBattlePassMissionInfo& row = *Passes().GetBattlePassMissionData(mission.eventId);
    int32_t& completed = mission.clearCount.at(0);
    // A mission that needs nothing would lead to a division by zero below.
    if (completed >= row.MissionMaxCount || row.MissionComplete < 1) return;
    // With 5 deeds for each time, at most 3 times, 4 deeds kept and 8 new ones, `total` is 12:
    // that completes it twice and leaves 2. If it had been completed twice before, only one more
    // time would count, and nothing would be left. Limiting `count` first keeps the sum within
    // what the mission can use at all.
    int64_t most = int64_t{row.MissionComplete} * row.MissionMaxCount;
    int64_t total = mission.currentCount + std::min(count, most);
    auto times = static_cast<int32_t>(std::min<int64_t>(total / row.MissionComplete, row.MissionMaxCount - completed));
    completed += times;
    // What goes beyond the last time is lost.
    bool isOver = completed >= row.MissionMaxCount;
    mission.currentCount = isOver ? 0 : static_cast<int32_t>(total % row.MissionComplete);
    Note(mission);
    // The mission has moved in any case and is noted above, but the pass has changed only if
    // points were added.
    if (times == 0) return;
    pass.currentCount += times * row.MissionPoint;
    Note(pass);
}

// A record that `Find` has just created has no time yet, so its first day begins at once.
// `CountTime` has to come after `BeginDay`, which sets the time to now: the stretch across the
// change of day then counts for neither day.
void Events::PassTime() {
    UserEventPacket& attendance = Find(Type::Attend, VantaConst::ATTEND_SYSTEM_ID);
    if (IsNewDay(attendance.lastCheckTime, _world.now)) Attend(eAttendType::System, attendance);
    for (Row<EventHubPageInfo> event : RunningAt(_world.now)) {
        Type type = TypeOf(event->EventType);
        if (type == Type::None) continue;
        UserEventPacket& progress = Find(type, event->EventId);
        if (IsNewDay(progress.lastCheckTime, _world.now)) BeginDay(*event, progress);
        if (type == Type::LoginKeep) CountTime(progress);
    }
}

// Runs once a day for each event, as the time is set at the start. A daily event moves on if its
// day has been paid and the tables have a next one: a fresh record has 0 and 0 and comes to day 1,
// while 2 paid of 3 stays at 3 and keeps its list.
void Events::BeginDay(const EventHubPageInfo& event, UserEventPacket& progress) {
    if (progress.eventType == Type::AttendEvent) return Attend(eAttendType::Event, progress);
    progress.lastCheckTime = _world.now;
    Note(progress);
    if (progress.eventType == Type::LoginKeep) {
        progress.currentCount = 0;
        progress.clearCount.clear();
    } else if (progress.eventType == Type::DailyMission && progress.premiumCount == progress.currentCount &&
               Missions().GetEventDailyMissionData(event.EventId, progress.currentCount + 1)) {
        ++progress.currentCount;
        progress.clearCount.clear();
    } else if (progress.eventType == Type::BattlePass) {
        for (Row<EventBattlePassMissionInfo> row : PassMissionsOf(event.EventId)) {
            // Missions for one time keep everything. The others may be completed anew, but deeds
            // towards the next completion are kept unless the mission is reset each day.
            if (row->SubGroup == eSubGroup::OnceMission) continue;
            UserEventPacket& mission = Find(Type::BattlePassMission, row->Id);
            mission.clearCount = {0};
            if (row->SubGroup == eSubGroup::EveryDayResetMission) mission.currentCount = 0;
        }
    }
    // The event itself may be new, too.
    for (const Mission& mission : MissionsOf(event)) _changed.insert(mission.key);
}

// `premiumCount` is the group, `currentCount` the day in it. `GetGroup` needs the time of the last
// attendance, so that is overwritten only afterwards. If the group stays 2 after day 6, this is
// day 7; in another group or a new cycle it is day 1.
void Events::Attend(eAttendType type, UserEventPacket& attendance) {
    const auto& table = Tables::Get<LoaderAttendCheckData>();
    int32_t eventId = attendance.eventId;
    auto [group, isNewCycle] = table.GetGroup(eventId, type, attendance.premiumCount, attendance.currentCount + 1,
                                              attendance.lastCheckTime, _world.now);
    int day = group == attendance.premiumCount && !isNewCycle ? attendance.currentCount + 1 : 1;
    // Set before it is known whether there is any reward. If nothing is found even below, the
    // character is not asked again until the next day.
    attendance.lastCheckTime = _world.now;
    std::vector<int> rewards = table.GetRewardableAttendList(eventId, type, group, day);
    if (rewards.empty()) {
        // The cycle is over, or is not in the tables any more.
        Row<AttendCheckConfig> cycle = table.GetAttendCheckConfigByGroup(
            eventId, LoaderAttendCheckData::GroupToAttendCheckGroup(attendance.premiumCount));
        group = cycle ? LoaderAttendCheckData::AttendCheckGroupToFirstGroup(cycle->NextAttendCheckGroup)
                      : table.GetFirstGroup(type, eventId);
        day = 1;
        isNewCycle = true;
        rewards = table.GetRewardableAttendList(eventId, type, group, day);
        if (rewards.empty()) return;
    }
    // Whether a group is the last shows in the next one having nothing for its first day. The
    // fixed reward is held back until then.
    bool isLastGroup = table.GetRewardableAttendList(eventId, type, group + 1, 1).empty();
    if (!isLastGroup) std::erase(rewards, LoaderAttendCheckData::fixedRewardId);
    // What has not been taken of the last cycle is lost.
    if (isNewCycle) attendance.clearCount.clear();
    attendance.premiumCount = group;
    attendance.currentCount = day;
    attendance.clearCount.insert(attendance.clearCount.end(), rewards.begin(), rewards.end());
    Note(attendance);
}

// The client counts on by itself, and learns if the character has been away.
void Events::CountTime(UserEventPacket& time) {
    // Shorter stretches are left to gather, with the time unchanged, so nothing is lost by
    // skipping them.
    TimeSpan since = _world.now - time.lastCheckTime;
    if (since < TimeSpan(TimeSpan::TicksPerMinute)) return;
    if (IsPresentSince(time.lastCheckTime, _world.now)) {
        auto seconds = static_cast<int32_t>(since.Ticks() / TimeSpan::TicksPerSecond);
        time.currentCount += seconds;
        // Moves on by the seconds counted and not to now. Of 61.7 seconds 61 are counted, and the
        // remaining 0.7 belong to the next stretch.
        time.lastCheckTime = time.lastCheckTime + TimeSpan::FromSeconds(seconds);
    } else {
        time.lastCheckTime = _world.now;
        Note(time);
    }
}

// Each id may stand for several groups. They are drawn together and handed over in a single call,
// so one failure refuses the whole claim.
void Events::Pay(const std::vector<int32_t>& rewardConfirmIds, eItemFromType origin) {
    std::vector<int> groups;
    for (int32_t id : rewardConfirmIds) {
        for (int group : Tables::Get<LoaderRewardConfirm>().GetRewardGroupData(id)) groups.push_back(group);
    }
    Result result = Goods(*_player, {origin}).GiveAll(DrawRewards(groups, 1, _world.random));
    if (result != Result::Success) throw Refusal(result);
}

}
