/*
 * Checks the loaders for attendance, missions, passes and event pages, most of all at the edges of
 * times and steps. The tests load rows and then query the loader, often with values just before
 * and just after a change. Attendance and event pages both turn over at 05:00, not at midnight.
 */
#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "client/data/loaders/event/LoaderBattlePass.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

using EventTablesTest = TableTest;

}

// Attendance moves to the next group when its count runs out, and to a new cycle when too many
// days have passed.
TEST_F(EventTablesTest, AttendanceMovesOnByCountAndByTime) {
    using enum eAttendType;
    using enum eDayCheckType;
    tables.Set<AttendCheckConfig>({{1, 0, 3, "", 7, 50, 4}, {2, 0, 4, "", 1, 0, 5}, {3, 8, 6}});
    tables.Load<AttendCheckData>({{1, System, 3, 31, "First", Normal, 1},
                                  {2, System, 3, 31, "", Accumulated, 2},
                                  {3, System, 3, 31, "", Special, 2},
                                  {4, System, 3, 32, "Second", Normal, 1},
                                  {5, System, 4, 41, "", Normal, 1}});
    const auto& table = Get<LoaderAttendCheckData>();
    // A day runs from 05:00 to 05:00, so 04:59 on March 1 still belongs to February 29.
    EXPECT_EQ(table.GetDateKey(DateTime(2024, 3, 1, 4, 59)), 20240229);
    EXPECT_EQ(table.GetDateKey(DateTime(2024, 3, 1, 5)), 20240301);

    const DateTime now(2024, 3, 20, 5);
    // Group, count, hours since the last attendance; then the group, and whether the cycle is new.
    const int cases[][5] = {{0, 1, 0, 31, true},        {31, 2, 24, 31, false},     {31, 3, 24, 32, false},
                            {32, 2, 24, 32, false},     {31, 2, 6 * 24, 31, false}, {31, 2, 6 * 24 + 1, 41, true},
                            {31, 2, 15 * 24, 51, true}, {31, 2, 21 * 24, 1, true},  {91, 1, 0, 0, false}};
    for (auto [group, count, hours, next, isNew] : cases) {
        auto answer = table.GetGroup(0, System, group, count, now - TimeSpan::FromHours(hours), now);
        EXPECT_EQ(std::pair(answer.group, answer.changedAttendCheckGroup), std::pair(next, isNew != 0)) << hours;
    }
    EXPECT_THAT(table.GetRewardableAttendList(0, System, 31, 1), ElementsAre(1));
    // Count 2 has a special and an accumulated row but no normal one, whose place is filled with
    // 0.
    EXPECT_THAT(table.GetRewardableAttendList(0, System, 31, 2), ElementsAre(3, 2, 0));
    EXPECT_THAT(table.GetRewardableAttendList(0, System, 41, 1), ElementsAre(5));
    EXPECT_THAT(table.GetRewardableAttendList(0, System, 31, 3), IsEmpty());
    EXPECT_EQ(std::pair(table.GetFirstGroup(Event, 8), table.GetFirstGroup(Event, 9)), std::pair(61, 0));
    EXPECT_EQ(table.GetAttendCheckDataListByAttendGroup(3, System).size(), 4);
    EXPECT_EQ(table.GetGroupNameByGroup(31) + table.GetGroupNameByGroup(99), "First");
    EXPECT_EQ(table.GetAttendCheckGroupByGroup(99), 0);
    // Group 31 may not belong to two attend groups, 3 and 4.
    EXPECT_THAT(FailureWith<AttendCheckData>({{1, System, 3, 31}, {2, System, 4, 31}}), HasSubstr("row 2"));
}

// Missions and exchanges are grouped by event, so rows of other events must not mix in.
TEST_F(EventTablesTest, ExchangesAndMissionsAreFoundByTheirEvent) {
    tables.Include("EventMissionData.json");
    tables.Set<EventExchange>({{1, 5, {}, 3, 100, 2, 70, 10, "Left"}, {1, 5, {}, 0, 101, 1, 71, 20}});
    tables.Set<EventDailyMissionInfo>({{1, 61}, {2, 62}, {3, 61}});
    tables.Set<EventMission>({{.Id = 1, .EventId = 8, .Reward = 9}});
    tables.Load<EventDailyMission>({{1, 7, 72, 2, 20}, {2, 6, 63, 3}, {3, 6, 61, 1}, {4, 6, 62, 2, 21}});
    const auto& events = Get<LoaderEventMissionData>();
    EXPECT_EQ(events.GetEventExchangeData(5)->eventItemId, 70);
    // Both rows have Id 1 and stay separate entries. The event takes its item, 70, from the first
    // row.
    EXPECT_THAT(events.GetEventExchangeData(5)->exchangeList,
                ElementsAre(testing::FieldsAre(1, eItemRangeType::None, 3, 100, 2, 10, "Left", 70), testing::_));
    EXPECT_THAT(events.GetEventDailyMissionCountMinMax(6), testing::FieldsAre(3, 1, 3));
    // An event without missions returns the start values of the search, with the minimum above the
    // maximum, so callers should look at the count first.
    EXPECT_THAT(events.GetEventDailyMissionCountMinMax(5), testing::FieldsAre(0, INT32_MAX, INT32_MIN));
    EXPECT_EQ(events.GetEventDailyMissionData(6, 2)->Reward, 21);
    // This lookup goes by count without an event, and the first row with count 2 belongs to event
    // 7.
    EXPECT_EQ(events.GetDailyMissionReward(2), 20);
    EXPECT_THAT(Each(events.GetEventDailyMissionInfoList(61), &EventDailyMissionInfo::Id), ElementsAre(1, 3));
    EXPECT_EQ(events.GetEventMissionReward(1), 9);
}

// The rows give the points for one step, and the loader adds them in step order, not row order:
// 100, 300 and 600 for event 5.
TEST_F(EventTablesTest, PointsAndCashUnlockTheStepsOfAPass) {
    tables.Include("EventBattlePass.json");
    tables.Load<EventBattlePassInfo>(
        {{1, 5, 7, 3, 300, 0, 0, 30}, {2, 6, 8, 1, 0}, {3, 5, 7, 1, 100, 0, 0, 10}, {4, 5, 9, 2, 200, 0, 0, 20}});
    EXPECT_EQ(tables.Said(), "BattlePass. Invalid MissioGroupId. BattlePassId:4, MissionGroupId:9");
    const auto& passes = Get<LoaderBattlePass>();
    for (auto [points, level] : {std::pair{0, 0}, {99, 0}, {100, 1}, {299, 1}, {300, 2}, {600, 3}, {9999, 3}}) {
        EXPECT_EQ(passes.GetLevelByMissionPoint(5, points), level) << points;
    }
    // The one step of event 6 needs 0 points, so it is reached at once.
    EXPECT_EQ(passes.GetLevelByMissionPoint(6, 0), 1);
    // From, to, points, cash.
    const int cases[][4] = {{0, 3, 600, 60}, {1, 2, 200, 20},      {2, 2, 0, 0},
                            {5, 1, 0, 0},    {1, 4, 0, INT32_MAX}, {-1, 2, 0, INT32_MAX}};
    for (auto [from, to, points, cash] : cases) {
        EXPECT_EQ(passes.GetClearPointRange(5, from, to), points);
        EXPECT_EQ(passes.GetCashAmountToBuyBattlePassStep(5, from, to), cash);
    }
    EXPECT_EQ(passes.GetCashAmountToBuyBattlePassStep(4, 0, 0), INT32_MAX);
    // Step 9 does not exist, and the sum of all steps is returned.
    EXPECT_EQ(passes.GetNeedMissionPointToGetReward(5, 9), 600);
    EXPECT_EQ(passes.GetBattlePassDataByGroupId(8)->eventId, 6);
}

TEST_F(EventTablesTest, AServerOpensAnEventFiveHoursAfterItsDate) {
    using enum eEventType;
    const DateTime start(2024, 3, 1);
    tables.Load<EventHubPageInfo>(
        {{1, 10, EventPass, 0, start, 7}, {2, 11, EventPass, 0, start, 0}, {3, 12, EventCheck, 0, start, 0}});
    const auto& pages = Get<LoaderEventHubPage>();
    auto open = [&](DateTime now) {
        return Each(pages.GetActivedEventHubPageInfoList(EventPass, now), &EventHubPageInfo::EventId);
    };
    EXPECT_THAT(open(DateTime(2024, 3, 1, 4, 59, 59)), IsEmpty());
    EXPECT_THAT(open(DateTime(2024, 3, 1, 5)), ElementsAre(10, 11));
    // Seven days after opening, the exact second still counts and the next does not. Event 11 has
    // a length of 0 and stays open.
    EXPECT_THAT(open(DateTime(2024, 3, 8, 5)), ElementsAre(10, 11));
    EXPECT_THAT(open(DateTime(2024, 3, 8, 5, 0, 1)), ElementsAre(11));
    // The end time is given without the five hours, so it is not the moment at which the page
    // closes.
    EXPECT_EQ(pages.GetEventEndTime(10), DateTime(2024, 3, 8));
    EXPECT_EQ(pages.GetEventEndTime(9), DateTime());
    EXPECT_EQ(std::pair(pages.GetEventIdByType(EventCheck), pages.GetEventIdByType(EventMission)), std::pair(12, 0));
    EXPECT_THAT(FailureWith<EventHubPageInfo>({{1, 10}, {2, 10}}), HasSubstr("row 2"));
}

}
