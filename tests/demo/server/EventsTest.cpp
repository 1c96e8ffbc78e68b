// Events and attendance: what comes with the days, what counts, and what is paid for it.

#include <limits>
#include <map>
#include <tuple>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/CashStore.h"
#include "client/protocol/UserEvent.h"
#include "demo/server/Events.h"
#include "demo/server/Goods.h"
#include "engine/base/Clock.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using testing::AllOf;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Ne;
using Result = ePacketCommonResult;
using Type = UserEventType;

namespace {

// These six are event ids. A request must name an event of the right kind, so the tests also pass
// the id of one kind to the request of another and expect a refusal.
constexpr int32_t Harvest = 1;
constexpr int32_t Road = 2;
constexpr int32_t Weeks = 3;
constexpr int32_t Hearth = 4;
constexpr int32_t Market = 5;
constexpr int32_t SevenDays = 6;
constexpr int32_t RoadPass = 30;
constexpr int32_t Leaf = 546;
constexpr int32_t TravelBox = 403;
constexpr int32_t Slime = 1001;
constexpr int32_t Wolf = 1002;
// An id that is in no table, for requests that must find nothing.
constexpr int32_t Nothing = 9999;

// In seconds, the unit that the clock and the run take.
constexpr double Minute = 60;
constexpr double Hour = 60 * Minute;

// Drives the server through the client ann and looks at progress from two sides: Kept is the
// server's own record, Known is what the client could piece together from the lists it was sent. A
// test sets the record, lets time or deeds pass, then compares either side.
class EventsTest : public HeroWorld {
protected:
    // The full list comes first, since later news overwrites just the entries it names and Known
    // throws for an entry that was not told.
    EventsTest() { Learn(ann.Ask<SC_UserEventList>(CS_UserEventList())); }

    // A reference into the server's state: writing through it changes progress at once and sends
    // nothing to the client.
    UserEventPacket& Kept(Type type, int32_t id) { return demo::Events(Ann()).Find(type, id); }
    // Replaces the whole record and stamps it with the present time, so that what follows is
    // counted from now. What count, premium and clear mean depends on the type: for Attend they
    // are day, group and waiting rewards, for a pass they are points, last premium step and last
    // free step.
    void Set(Type type, int32_t id, int32_t count, int32_t premium = 0, std::vector<int32_t> clear = {}) {
        Kept(type, id) = {id, type, count, std::move(clear), premium, 0, server->world.now};
    }
    // As the client knows it.
    const UserEventPacket& Known(Type type, int32_t id) {
        while (auto news = ann.Take<SC_UserEventList>()) Learn(*news);
        // The waiting lists were learnt in the order they came, so the newest one wins. An entry
        // that the client was not told of throws here and fails the test.
        return _known.at({type, id});
    }
    void Learn(const SC_UserEventList& list) {
        for (const UserEventPacket& packet : list.userEventPacketList)
            _known[{packet.eventType, packet.eventId}] = packet;
    }
    // The map is sorted by type, so expectations must list their pairs in the order of the enum.
    static std::map<Type, int> CountTypes(const SC_UserEventList& list) {
        std::map<Type, int> counts;
        for (const UserEventPacket& packet : list.userEventPacketList) ++counts[packet.eventType];
        return counts;
    }
    // Nobody plays meanwhile.
    void Pass(double seconds) {
        // The clock jumps without the world running, so the hours do not count as time played. The
        // short run afterwards lets the server notice a new day and send its news.
        Clock::StepReal(seconds);
        run.Run(0.2);
    }
    template <class Reply, class Request>
    void Claim(const Request& request) {
        EXPECT_EQ(ann.Ask<Reply>(request).result, Result::Success);
    }
    // By a check, not by an exception that nobody has thought of.
    template <class Reply, class Request>
    void ExpectAnyRefusal(const Request& request) {
        // Which refusal it is stays open, as one wild number can fail more than one check.
        EXPECT_THAT(ann.Ask<Reply>(request).result, AllOf(Ne(Result::Success), Ne(Result::InternalError)));
    }
    // Reports the deed straight to the events, without a fight or an item behind it. The count is
    // 64 bits wide so that a test can pass the largest one.
    void Do(const demo::Deed& deed, int64_t count = 1) {
        demo::Events(Ann()).Count({deed}, count);
        run.Run(0.1);
    }
    int64_t Dia() { return demo::Goods(Ann()).Amount(eItemType::Dia); }
    // The bag has no room for it any more.
    void KeepOut(int32_t itemId) {
        // Removing the stacks matters as much as taking the slots: a stack that is left could
        // still take more of the item.
        std::erase_if(Items(), [itemId](const ItemPacket& item) { return item.itemId == itemId; });
        Hero().moreSlots = -100;
    }

private:
    std::map<std::pair<Type, int32_t>, UserEventPacket> _known;
};

}

TEST_F(EventsTest, TheClientLearnsOfAllThatRunsAtOnce) {
    // A day has begun since it was last told.
    Clock::StepReal(24 * Hour);
    // One reply must hold everything, 22 packets in all, including the missions that belong to the
    // pass and to the present day.
    EXPECT_THAT(CountTypes(ann.Ask<SC_UserEventList>(CS_UserEventList())),
                ElementsAre(std::pair(Type::BattlePass, 1), std::pair(Type::BattlePassMission, 7),
                            std::pair(Type::Attend, 1), std::pair(Type::AttendEvent, 1), std::pair(Type::LoginKeep, 1),
                            std::pair(Type::DailyMission, 1), std::pair(Type::DailySubMission, 3),
                            std::pair(Type::EventMission, 6), std::pair(Type::EventExchange, 1)));
}

TEST_F(EventsTest, TheClientLearnsOfTheMissionsOfANewEvent) {
    // Without any record the events start for this hero as if they were new.
    Hero().events = {};
    while (ann.Take<SC_UserEventList>()) {
    }
    run.Run(Minute);
    // This one tells of the minute that counts.
    ann.Take<SC_UserEventList>();
    // The missions must come in a second list; value() throws if there is none.
    std::map<Type, int> counts = CountTypes(ann.Take<SC_UserEventList>().value());
    EXPECT_EQ(counts[Type::BattlePassMission], 7);
    EXPECT_EQ(counts[Type::DailySubMission], 3);
}

TEST_F(EventsTest, ADayBeginsAtFive) {
    int32_t days = Known(Type::Attend, 0).currentCount;
    // It is noon.
    for (auto [hours, more] : {std::pair{16.9, 0}, {0.2, 1}, {23.7, 1}, {0.2, 2}, {5 * 24.0, 3}}) {
        // The hours are steps from one to the next. Noon and 16.9 hours is 4:54, still the old
        // day; 0.2 more is 5:06 and one day counts. Then 23.7 leads to 4:48, and 0.2 to just past
        // five for the second. Five days away at once bring one day, not five.
        Pass(hours * Hour);
        EXPECT_EQ(Known(Type::Attend, 0).currentCount, days + more);
        // It starts on day 4 and ends on day 7, which is still within one group of seven.
        EXPECT_EQ(Known(Type::AttendEvent, Weeks).currentCount, 4 + more);
    }
}

TEST_F(EventsTest, AttendanceGoesFromDayToDay) {
    // Group and day; those of the next day, and what waits then.
    struct Case {
        Type type;
        // The group is kept in premiumCount and the day in currentCount.
        std::pair<int32_t, int32_t> last, next;
        std::vector<int32_t> waiting;
    };
    // Ids follow from group and day. Day 1 of group 11 is 10001 and day 1 of group 12 is 10032, so
    // day 28 of group 12 is 10032 + 27 = 10059. Some days add a second id, as 10029 on day 10. The
    // calendar of Attend goes round, while AttendEvent stays on its last day and adds nothing.
    const Case cases[] = {
        {Type::Attend, {0, 0}, {11, 1}, {10001}},
        {Type::Attend, {11, 9}, {11, 10}, {10010, 10029}},
        {Type::Attend, {11, 28}, {12, 1}, {10032}},
        {Type::Attend, {12, 27}, {12, 28}, {10059, 10062}},
        // The fixed reward comes with the last day of all, and the calendar begins anew.
        {Type::Attend, {13, 27}, {13, 28}, {10090, 10093, 0}},
        {Type::Attend, {13, 28}, {11, 1}, {10001}},
        // It is not in the tables any more.
        {Type::Attend, {91, 5}, {11, 1}, {10001}},
        {Type::AttendEvent, {0, 0}, {21, 1}, {20001}},
        {Type::AttendEvent, {21, 7}, {22, 1}, {20008}},
        {Type::AttendEvent, {24, 6}, {24, 7}, {20028}},
        {Type::AttendEvent, {24, 7}, {24, 7}, {}},
    };
    for (const auto& [type, last, next, waiting] : cases) {
        int32_t id = type == Type::Attend ? 0 : Weeks;
        // Day before group, the other way round than in the pair. The waiting list starts empty,
        // so it holds just what the new day brings.
        Set(type, id, last.second, last.first);
        Pass(24 * Hour);
        const UserEventPacket& kept = Kept(type, id);
        EXPECT_EQ(std::pair(kept.premiumCount, kept.currentCount), next);
        EXPECT_EQ(kept.clearCount, waiting) << next.first << " " << next.second;
    }
}

TEST_F(EventsTest, RewardsOfAttendanceWaitUntilTheyAreTaken) {
    auto refuse = [this](int32_t eventId, int32_t attendId) {
        ExpectRefusal<SC_AttendReceiveReward>(Result::Attend_NotFoundAttendId,
                                              CS_AttendReceiveReward{eventId, attendId});
    };
    Set(Type::Attend, 0, 3, 11, {10001, 10002, 10003});
    Set(Type::AttendEvent, Weeks, 2, 21, {20001});
    int64_t gold = GoldOf(Ann()), potions = CountOf(demo::HealingPotion);
    while (ann.Take<SC_UserEventList>()) {
    }
    ann.Send(CS_AttendReceiveReward{0, 10002});
    std::vector<ePacketId> order = ann.Waiting();
    // Drops what came before the first news of goods. The rest must be exactly these three: goods
    // first, then the reply, then the list without the reward. If no goods were told, all is
    // erased and the check fails.
    order.erase(order.begin(), std::ranges::find(order, ePacketId::SC_NotifyGoods));
    EXPECT_THAT(order,
                ElementsAre(ePacketId::SC_NotifyGoods, ePacketId::SC_AttendReceiveReward, ePacketId::SC_UserEventList));
    SC_AttendReceiveReward reply = *ann.Take<SC_AttendReceiveReward>();
    EXPECT_EQ(std::tuple(reply.result, reply.reward, reply.attendType),
              std::tuple(Result::Success, 430002, eAttendType::System));
    EXPECT_EQ(GoldOf(Ann()), gold + 1000);
    EXPECT_THAT(Known(Type::Attend, 0).clearCount, ElementsAre(10001, 10003));
    reply = ann.Ask<SC_AttendReceiveReward>(CS_AttendReceiveReward{Weeks, 20001});
    EXPECT_EQ(reply.attendType, eAttendType::Event);
    EXPECT_EQ(CountOf(demo::HealingPotion), potions + 30);
    EXPECT_THAT(Known(Type::AttendEvent, Weeks).clearCount, IsEmpty());
    // Already taken, so it is not in the waiting list any more.
    refuse(0, 10002);
    refuse(0, 0);
    refuse(0, -1);
    refuse(Weeks, 20001);
    // 10001 still waits under event 0, so it is the event that does not fit.
    refuse(Hearth, 10001);

    KeepOut(TravelBox);
    // 10005 pays the box that has no room, while 10001 could be paid.
    Set(Type::Attend, 0, 3, 11, {10001, 10005});
    // Refused as a whole: the next request, with room in the bag, still finds both rewards
    // waiting.
    ExpectRefusal<SC_AttendReceiveAllSystemReward>(Result::InventoryFull, CS_AttendReceiveAllSystemReward());
    Hero().moreSlots = 200;
    auto all = ann.Ask<SC_AttendReceiveAllSystemReward>(CS_AttendReceiveAllSystemReward());
    EXPECT_EQ(all.result, Result::Success);
    // From the id of the attendance to the id of its reward.
    EXPECT_EQ(all.receivedDic, (OrderedMap<int32_t, int32_t>{{10001, 430001}, {10005, 430005}}));
    EXPECT_THAT(Known(Type::Attend, 0).clearCount, IsEmpty());
    EXPECT_TRUE(ann.Ask<SC_AttendReceiveAllSystemReward>(CS_AttendReceiveAllSystemReward()).receivedDic.Empty());
}

TEST_F(EventsTest, MissionsOfThePassBringPointsSeveralTimes) {
    constexpr int32_t Kills = 3001, Wolves = 3002, Potions = 3003, Enchants = 3004;
    Set(Type::BattlePass, Road, 0, 0, {0});
    // The single number in clearCount is how many times the mission was done; currentCount is the
    // progress towards the next time.
    for (int32_t mission : {Kills, Wolves, Potions, Enchants}) Set(Type::BattlePassMission, mission, 0, 0, {0});
    auto expect = [this](int32_t mission, int32_t count, int32_t times) {
        const UserEventPacket& known = Known(Type::BattlePassMission, mission);
        EXPECT_EQ(known.currentCount, count) << mission;
        EXPECT_THAT(known.clearCount, ElementsAre(times)) << mission;
    };
    // Wolves count for both missions. 15 + 7 = 22 kills are once 20 with 2 left over, and 7 wolves
    // are once 5 with 2 left over.
    Kill(Ann(), Slime, 15);
    Kill(Ann(), Wolf, 7);
    expect(Kills, 2, 1);
    expect(Wolves, 2, 1);
    EXPECT_EQ(Known(Type::BattlePass, Road).currentCount, 20 + 25);
    // Two kills are counted already, so a plain sum would overflow. The mission stops at its third
    // time and keeps no rest.
    Do({eSubType::AllKillMonster}, std::numeric_limits<int64_t>::max());
    expect(Kills, 0, 3);
    Do({eSubType::ItemUse, demo::HealingPotion}, 7);
    Do({eSubType::ItemEnchant}, 4);
    EXPECT_EQ(Known(Type::BattlePass, Road).currentCount, 3 * 20 + 25 + 10 + 30);

    // Some can be done again on the next day, and some of these begin anew.
    Pass(24 * Hour);
    // A new day treats them differently: Kills and Potions lose count and times, Wolves keeps its
    // 2 and may be done again, Enchants stays as it was. The points already earned remain.
    expect(Kills, 0, 0);
    expect(Wolves, 2, 0);
    expect(Potions, 0, 0);
    expect(Enchants, 1, 1);
    EXPECT_EQ(Known(Type::BattlePass, Road).currentCount, 3 * 20 + 25 + 10 + 30);
}

TEST_F(EventsTest, TheStepsOfThePassAreTakenInTheirOrder) {
    auto refuse = [this](Result result, int32_t eventId, int32_t step, bool isPremium = false) {
        ExpectRefusal<SC_GetBattlePassReward>(result, CS_GetBattlePassReward{eventId, step, isPremium});
    };
    // 299 points are enough for step 2 but not for step 3.
    Set(Type::BattlePass, Road, 299, 0, {0});
    refuse(Result::InvalidBattlePassStep, Road, 2);
    refuse(Result::InvalidBattlePassStep, Road, 0);
    refuse(Result::NotPaidEventBmItem, Road, 1, true);
    // A running event that is no pass is answered like a pass without points, an unknown id like
    // an event that is over.
    refuse(Result::NeedMoreBattlePassPoint, Hearth, 1);
    refuse(Result::CloseEventMission, Nothing, 1);
    for (int32_t step : {1, 2}) Claim<SC_GetBattlePassReward>(CS_GetBattlePassReward{Road, step});
    // Just the last step taken is kept, which is enough because no step can be skipped.
    EXPECT_THAT(Known(Type::BattlePass, Road).clearCount, ElementsAre(2));
    refuse(Result::InvalidBattlePassStep, Road, 2);
    refuse(Result::NeedMoreBattlePassPoint, Road, 3);

    Claim<SC_BM_Buy>(CS_BM_Buy{RoadPass, 1});
    // Read after the purchase, so that nothing but the reward changes it.
    int64_t dia = Dia();
    // The premium steps are counted apart: step 1 is still open here although step 2 of the others
    // is taken.
    Claim<SC_GetBattlePassReward>(CS_GetBattlePassReward{Road, 1, true});
    EXPECT_EQ(Dia(), dia + 50);
    EXPECT_EQ(Known(Type::BattlePass, Road).premiumCount, 1);

    auto refuseToSell = [this](Result result, int32_t eventId, int32_t step) {
        ExpectRefusal<SC_BuyBattlePassStep>(result, CS_BuyBattlePassStep{eventId, step});
    };
    // Step 2 is reached already, and 11 lies beyond the last step.
    for (int32_t step : {-1, 0, 2, 11}) refuseToSell(Result::InvalidBattlePassStep, Road, step);
    refuseToSell(Result::InvalidBattlePassStep, Hearth, 1);
    // Going from step 2 to step 4 costs 50 + 75 = 125, so 124 is one too few.
    Ann().Household().purse.Set(eItemType::Dia, 124);
    refuseToSell(Result::NotEnoughCurrencyAmount, Road, 4);
    Ann().Household().purse.Set(eItemType::Dia, 5000);
    Claim<SC_BuyBattlePassStep>(CS_BuyBattlePassStep{Road, 4});
    EXPECT_EQ(Dia(), 5000 - 50 - 75);
    EXPECT_EQ(Known(Type::BattlePass, Road).currentCount, 450);
    // Buying step 4 raised the points to 450, which covers step 3 too. Its reward still has to be
    // claimed.
    Claim<SC_GetBattlePassReward>(CS_GetBattlePassReward{Road, 3});
    Claim<SC_BuyBattlePassStep>(CS_BuyBattlePassStep{Road, 10});
    refuseToSell(Result::InvalidBattlePassStep, Road, 10);
}

TEST_F(EventsTest, TimeInTheGameIsPaidEachDay) {
    auto refuse = [this](int32_t eventId, int32_t minutes) {
        ExpectRefusal<SC_GetLoginKeepReward>(Result::NotTimeToLoginKeepReward,
                                             CS_GetLoginKeepReward{eventId, false, minutes});
    };
    Set(Type::LoginKeep, Hearth, 0);
    // A copy, since the record itself moves on while the world runs.
    UserEventPacket told = Kept(Type::LoginKeep, Hearth);
    run.Run(5 * Minute - 1);
    refuse(Hearth, 5);
    run.Run(1);
    // The client has counted on by itself.
    EXPECT_GE(server->world.now - told.lastCheckTime, TimeSpan::FromMinutes(5));
    Claim<SC_GetLoginKeepReward>(CS_GetLoginKeepReward{Hearth, false, 5});
    refuse(Hearth, 5);
    refuse(Hearth, 7);
    refuse(Hearth, -5);
    refuse(Weeks, 5);

    // Whoever is away for hours is not in the game.
    Pass(3 * Hour);
    refuse(Hearth, 10);
    EXPECT_NEAR(Known(Type::LoginKeep, Hearth).currentCount, 5 * Minute, Minute);
    // The count is in seconds. With 61 minutes and 5 already taken, asking for all pays the steps
    // 10, 30 and 60.
    Set(Type::LoginKeep, Hearth, 61 * Minute, 0, {5});
    Claim<SC_GetLoginKeepReward>(CS_GetLoginKeepReward{Hearth, true});
    EXPECT_THAT(Known(Type::LoginKeep, Hearth).clearCount, ElementsAre(5, 10, 30, 60));
    ExpectRefusal<SC_GetLoginKeepReward>(Result::NotTimeToLoginKeepReward, CS_GetLoginKeepReward{Hearth, true});

    Pass(24 * Hour);
    EXPECT_EQ(Known(Type::LoginKeep, Hearth).currentCount, 0);
    EXPECT_THAT(Known(Type::LoginKeep, Hearth).clearCount, IsEmpty());
}

TEST_F(EventsTest, TheNextDaysMissionsFollowOnceAllIsTaken) {
    // Without a day the id is that of a single mission; with one it is the event, and the reward
    // of that whole day is meant.
    auto refuse = [this](Result result, int32_t id, int32_t day = 0) {
        ExpectRefusal<SC_GetDailyMissionReward>(result, CS_GetDailyMissionReward{id, day, day != 0});
    };
    constexpr int32_t Kills = 2010, Potions = 2011, Minutes = 2012, Slimes = 2020;
    Set(Type::DailyMission, SevenDays, 1);
    refuse(Result::DailyMission_NotCompleteSubMission, Kills);
    Do({eSubType::AllKillMonster}, 9);
    refuse(Result::DailyMission_NotCompleteSubMission, Kills);
    // A real kill must count as the same deed as the nine reported ones, and makes ten.
    Kill(Ann(), Slime);
    EXPECT_EQ(Known(Type::DailySubMission, Kills).currentCount, 10);
    Claim<SC_GetDailyMissionReward>(CS_GetDailyMissionReward{Kills});
    EXPECT_THAT(Known(Type::DailyMission, SevenDays).clearCount, ElementsAre(Kills));
    refuse(Result::DailyMission_AlreadyReward, Kills);
    // The reward of the day needs all three missions, and one is done. Day 2 and its mission
    // Slimes have not begun.
    refuse(Result::DailyMission_NotCompleteSubMission, SevenDays, 1);
    refuse(Result::DailyMission_NotCompleteSubMission, SevenDays, 2);
    refuse(Result::DailyMission_NotCompleteSubMission, Slimes);
    for (int32_t day : {-1, 8}) refuse(Result::DailyMission_NotFoundEventId, SevenDays, day);
    refuse(Result::DailyMission_NotFoundEventId, Weeks, 1);
    refuse(Result::DailyMission_NotFoundEventId, Nothing);

    // What is not finished goes on tomorrow.
    Pass(24 * Hour);
    // Two missions are open, so the day stays 1 and their progress can go on.
    EXPECT_EQ(Known(Type::DailyMission, SevenDays).currentCount, 1);
    Do({eSubType::ItemUse, demo::HealingPotion}, 3);
    Do({eSubType::DungeonTimeClear}, 600);
    for (int32_t mission : {Potions, Minutes}) Claim<SC_GetDailyMissionReward>(CS_GetDailyMissionReward{mission});
    int64_t leaves = CountOf(Leaf);
    Claim<SC_GetDailyMissionReward>(CS_GetDailyMissionReward{SevenDays, 1, true});
    EXPECT_EQ(CountOf(Leaf), leaves + 10);
    // The last day whose reward was taken. Both this and the date must move on before day 2
    // begins.
    EXPECT_EQ(Known(Type::DailyMission, SevenDays).premiumCount, 1);
    refuse(Result::DailyMission_AlreadyReward, SevenDays, 1);

    Pass(24 * Hour);
    EXPECT_EQ(Known(Type::DailyMission, SevenDays).currentCount, 2);
    EXPECT_THAT(Known(Type::DailyMission, SevenDays).clearCount, IsEmpty());
    // Known throws if the client was not told of the mission of the new day.
    EXPECT_EQ(Known(Type::DailySubMission, Slimes).currentCount, 0);
    // Day 7 is the last one: even when it is paid, no day 8 follows.
    Set(Type::DailyMission, SevenDays, 7, 7);
    Pass(24 * Hour);
    EXPECT_EQ(Kept(Type::DailyMission, SevenDays).currentCount, 7);
}

TEST_F(EventsTest, AMissionOfAnEventIsPaidOnce) {
    constexpr int32_t Slimes = 1002;
    auto refuse = [this](Result result, int32_t mission) {
        ExpectRefusal<SC_GetEventMissionReward>(result, CS_GetEventMissionReward{mission});
    };
    // One short of 15. The wolf does not count, and the second slime must not lift the count above
    // 15.
    Set(Type::EventMission, Slimes, 14);
    Kill(Ann(), Wolf);
    refuse(Result::NeedMoreEventMissionPoint, Slimes);
    Kill(Ann(), Slime, 2);
    EXPECT_EQ(Known(Type::EventMission, Slimes).currentCount, 15);
    Claim<SC_GetEventMissionReward>(CS_GetEventMissionReward{Slimes});
    // A mission that is paid holds its own id here, which is how a second claim is told apart.
    EXPECT_THAT(Known(Type::EventMission, Slimes).clearCount, ElementsAre(Slimes));
    refuse(Result::EventMission_AlreadyReward, Slimes);
    // Harvest is the id of an event, not of a mission.
    for (int32_t mission : {Harvest, 0, -1}) refuse(Result::EventMission_NotFoundEventId, mission);
}

TEST_F(EventsTest, LeavesAreExchangedAsOftenAsTheOfferLasts) {
    constexpr int32_t Thrice = 4003, FiveTimes = 4004, Always = 4007;
    constexpr int32_t ChoiceBox = 415, GreatCall = 723, Cake = 420;
    constexpr int32_t Many = INT32_MAX;
    auto refuse = [this](Result result, int32_t eventId, int32_t offer, int32_t count) {
        ExpectRefusal<SC_GetEventExchangeReward>(result, CS_GetEventExchangeReward{offer, eventId, 0, count});
    };
    auto exchange = [this](int32_t offer, int32_t count) {
        Claim<SC_GetEventExchangeReward>(CS_GetEventExchangeReward{offer, Market, 0, count});
    };
    Set(Type::EventExchange, Market, 0);
    Spare(Leaf).count = 200;
    int64_t boxes = CountOf(ChoiceBox), cakes = CountOf(Cake);
    exchange(Thrice, 2);
    EXPECT_EQ(CountOf(ChoiceBox), boxes + 2);
    EXPECT_EQ(CountOf(Leaf), 200 - 2 * 40);
    // The offer is listed once for each time it was exchanged, and the limit is counted from that.
    EXPECT_THAT(Known(Type::EventExchange, Market).clearCount, ElementsAre(Thrice, Thrice));
    // One exchange is left, and a request for two is refused whole, not cut down to one.
    refuse(Result::OverEventMissionReward, Market, Thrice, 2);
    // Added to the two already made, this count does not fit in 32 bits, yet it must be seen as
    // over the limit.
    refuse(Result::OverEventMissionReward, Market, Thrice, Many);
    exchange(Thrice, 1);
    refuse(Result::OverEventMissionReward, Market, Thrice, 1);
    exchange(Always, 10);
    EXPECT_EQ(CountOf(Cake), cakes + 10 * 3);
    EXPECT_EQ(CountOf(Leaf), 200 - 3 * 40 - 10 * 5);
    // 200 - 120 - 50 leaves 30, and seven times 5 would be 35. The price of Many is beyond 32 bits
    // and must not wrap round to something affordable.
    refuse(Result::NotEnoughItemCount, Market, Always, 7);
    refuse(Result::NotEnoughItemCount, Market, Always, Many);
    for (int32_t count : {0, -1}) refuse(Result::InvalidAmount, Market, Always, count);
    refuse(Result::NotFoundEventData, Market, Nothing, 1);
    refuse(Result::NotFoundEventData, Road, Always, 1);
    KeepOut(GreatCall);
    refuse(Result::InventoryFull, Market, FiveTimes, 1);
}

TEST_F(EventsTest, ARequestCanHoldAnyNumbers) {
    // With the pass paid for, wild premium steps are not turned away merely for lack of it and
    // must meet the check of the step.
    Claim<SC_BM_Buy>(CS_BM_Buy{RoadPass, 1});
    for (int32_t wild : {std::numeric_limits<int32_t>::min(), -1, std::numeric_limits<int32_t>::max()}) {
        ExpectAnyRefusal<SC_GetEventMissionReward>(CS_GetEventMissionReward{wild});
        ExpectAnyRefusal<SC_GetDailyMissionReward>(CS_GetDailyMissionReward{wild});
        ExpectAnyRefusal<SC_GetLoginKeepReward>(CS_GetLoginKeepReward{wild, true});
        // Real events are paired with wild numbers so that requests get past the search for the
        // event.
        for (int32_t event : {wild, 0, Harvest, Road, Weeks, Hearth, Market, SevenDays}) {
            ExpectAnyRefusal<SC_GetBattlePassReward>(CS_GetBattlePassReward{event, wild, false});
            ExpectAnyRefusal<SC_GetBattlePassReward>(CS_GetBattlePassReward{event, wild, true});
            ExpectAnyRefusal<SC_BuyBattlePassStep>(CS_BuyBattlePassStep{event, wild});
            ExpectAnyRefusal<SC_AttendReceiveReward>(CS_AttendReceiveReward{event, wild});
            ExpectAnyRefusal<SC_GetLoginKeepReward>(CS_GetLoginKeepReward{event, false, wild});
            ExpectAnyRefusal<SC_GetDailyMissionReward>(CS_GetDailyMissionReward{event, wild, true});
            ExpectAnyRefusal<SC_GetEventExchangeReward>(CS_GetEventExchangeReward{wild, event, 1, 1});
            // A real offer with a wild count, to reach the arithmetic of price and limit.
            ExpectAnyRefusal<SC_GetEventExchangeReward>(CS_GetEventExchangeReward{4007, event, wild, wild});
        }
    }
}

TEST_F(EventsTest, NothingIsPaidForAnEventThatIsOver) {
    // Points, a waiting reward and finished missions are at hand, so for these it is the end of
    // the event that stands in the way.
    Set(Type::BattlePass, Road, 450, 0, {0});
    Set(Type::AttendEvent, Weeks, 1, 21, {20001});
    Set(Type::EventMission, 1002, 15);
    Set(Type::DailyMission, SevenDays, 1);
    Set(Type::DailySubMission, 2010, 10);
    Pass(100 * 365.25 * 24 * Hour);
    constexpr Result Over = Result::CloseEventMission;
    ExpectRefusal<SC_GetBattlePassReward>(Over, CS_GetBattlePassReward{Road, 1});
    ExpectRefusal<SC_BuyBattlePassStep>(Over, CS_BuyBattlePassStep{Road, 5});
    ExpectRefusal<SC_AttendReceiveReward>(Over, CS_AttendReceiveReward{Weeks, 20001});
    ExpectRefusal<SC_GetDailyMissionReward>(Over, CS_GetDailyMissionReward{2010});
    ExpectRefusal<SC_GetDailyMissionReward>(Over, CS_GetDailyMissionReward{SevenDays, 1, true});
    ExpectRefusal<SC_GetEventMissionReward>(Over, CS_GetEventMissionReward{1002});
    ExpectRefusal<SC_GetEventExchangeReward>(Over, CS_GetEventExchangeReward{4007, Market, 5, 1});
    std::vector<Type> left;
    // Events that are over must also vanish from the list.
    for (const UserEventPacket& packet : ann.Ask<SC_UserEventList>(CS_UserEventList()).userEventPacketList) {
        left.push_back(packet.eventType);
    }
    EXPECT_THAT(left, ElementsAre(Type::Attend, Type::LoginKeep)) << "which never end";
}

TEST_F(EventsTest, ProgressOutlastsTheServer) {
    Set(Type::BattlePass, Road, 123, 4, {3});
    // Empties the waiting list, so that it can be seen below that taken rewards do not come back.
    Claim<SC_AttendReceiveAllSystemReward>(CS_AttendReceiveAllSystemReward());
    ann.Leave(eZoneChangeType::GotoLobby);
    StartServer();
    // A new client, as the port is that of the new server. The checks read Kept because Known
    // holds what ann was told before.
    Traveller again(run, server->Port());
    again.Enter(7);
    EXPECT_EQ(Kept(Type::BattlePass, Road).currentCount, 123);
    EXPECT_THAT(Kept(Type::BattlePass, Road).clearCount, ElementsAre(3));
    EXPECT_THAT(Kept(Type::Attend, 0).clearCount, IsEmpty());
}
