// What the client knows of events, their red dots, and the window with the menu of them.

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/protocol/CashStore.h"
#include "client/ui/RedDotManager.h"
#include "client/zone/ZoneManager.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "tests/client/features/events/EventWorld.h"

namespace vanta {
namespace {

using enum UserEventType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class EventsTest : public EventWorld {
protected:
    // Product 30 of the cash store opens the pass.
    static constexpr int32_t Ticket = 30;

    // Those with something to collect.
    static std::vector<int32_t> Dots() {
        // Ids 0 to 9 take in the six events of the sample. They are tried in ascending order, so
        // expected lists must be in that order too.
        std::vector<int32_t> events;
        for (int32_t id = 0; id < 10; ++id) {
            if (RedDotManager::Instance().IsDirtyEventPopup(id)) events.push_back(id);
        }
        return events;
    }
    static const EventHubPageInfo& RowOf(int32_t eventId) {
        return *DataManager::Get<LoaderEventHubPage>().GetEventPageDataByEventId(eventId);
    }
    // Moves the start to tomorrow, which takes the event out of the running ones whatever its
    // period is. Restoring the tables undoes it.
    void End(int32_t eventId) { tables.Set(RowOf(eventId).EventStartDate, TroskUtil::ServerTime() + OneDay); }
    static std::vector<std::string> Menu() {
        std::vector<std::string> names;
        for (const Ref<UICardEventMenu>& card : Cards<UICardEventMenu>())
            names.push_back(TextIn(*card, "lbl_menuName"));
        return names;
    }
    // What stands above the page that is shown.
    static std::string Title() { return TextOf("title_text"); }

    static inline const TimeSpan OneDay = TimeSpan::FromDays(1);
};

// Each case gives the client one list and names the events that must then have a dot. A mission or
// an entry of the day has an id of its own, but its dot appears on the event it belongs to: 1001
// on HarvestHome, 2010 on GoodDays.
TEST_F(EventsTest, ARedDotShowsWhatCanBeCollected) {
    DateTime tenMinutesAgo = TroskUtil::ServerTime() - TimeSpan::FromMinutes(10);
    struct Case {
        const char* what;
        std::vector<UserEventPacket> list;
        std::vector<int32_t> dots;
    };
    // The hour is counted in seconds: 3000 are 50 minutes, and the ten since the last check make
    // 60. With 5, 10 and 30 taken the reward for 60 is due; once 60 is taken as well, nothing is.
    // An exchange lists an offer once for each time it was taken, so three entries of 4003 mean
    // three times. On GoodDays, taking 2010 removes the dot of that mission, and having all three
    // taken brings the one for the day itself.
    for (const Case& that : std::vector<Case>{
             {"a step of the pass", {{WardensRoad, BattlePass, 250, {1}}}, {WardensRoad}},
             {"no count of steps", {{WardensRoad, BattlePass, 250, {}}}, {WardensRoad}},
             {"all steps so far, but none of the paid row", {{WardensRoad, BattlePass, 250, {2}}}, {}},
             {"a day", {{HarvestWeeks, AttendEvent, 2, {0, 12}, 1}}, {HarvestWeeks}},
             {"no day", {{HarvestWeeks, AttendEvent, 2, {0}, 1}}, {}},
             {"an hour", {{Hearth, LoginKeep, 3000, {5, 10, 30}, 0, 0, tenMinutesAgo}}, {Hearth}},
             {"less than the next hour", {{Hearth, LoginKeep, 3000, {5, 10, 30, 60}, 0, 0, tenMinutesAgo}}, {}},
             {"a mission", {{1001, EventMission, 50, {}}}, {HarvestHome}},
             {"missions without a reward", {{1001, EventMission, 49, {}}, {1002, EventMission, 15, {1002}}}, {}},
             {"a mission of the day", {{GoodDays, DailyMission, 1, {}}, {2010, DailySubMission, 10, {}}}, {GoodDays}},
             {"its reward is taken", {{GoodDays, DailyMission, 1, {2010}}, {2010, DailySubMission, 10, {}}}, {}},
             {"a mission of another day", {{GoodDays, DailyMission, 2, {}, 1}, {2010, DailySubMission, 10, {}}}, {}},
             {"the day itself", {{GoodDays, DailyMission, 1, {2010, 2011, 2012}}}, {GoodDays}},
             {"the day is over", {{GoodDays, DailyMission, 1, {2010, 2011, 2012}, 1}}, {}},
             {"an offer that the player can pay", {{Market, EventExchange, 0, {}}}, {Market}},
             {"dearer ones are left",
              {{Market, EventExchange, 0, {4003, 4003, 4003, 4004, 4004, 4004, 4004, 4004}}},
              {}},
             {"what no table has", {{99, BattlePass, 250, {}}, {99, EventExchange}, {99, DailyMission, 1}}, {}},
         }) {
        SCOPED_TRACE(that.what);
        // A new list leaves alone what it does not mention, so dots of the case before would
        // otherwise remain.
        Events().ClearEventData();
        TellEvents(that.list);
        EXPECT_EQ(Dots(), that.dots);
    }
    // All steps so far are taken in the free row. The dot that follows the purchase can therefore
    // come only from the paid row.
    TellEvents({{WardensRoad, BattlePass, 250, {2}, 1}});
    EXPECT_THAT(Dots(), IsEmpty());
    Tell(SC_BM_Buy{Result::Success, {Ticket, 1, TroskUtil::ServerTime()}});
    Me().Wait(1.5);
    EXPECT_THAT(Dots(), ElementsAre(WardensRoad));
}

// The second list replaces the mission and says nothing of HarvestWeeks, which keeps its dot. The
// empty list changes nothing.
TEST_F(EventsTest, AListChangesOnlyWhatItHolds) {
    TellEvents({{HarvestWeeks, AttendEvent, 2, {12}, 1}, {1001, EventMission, 50, {}}});
    TellEvents({{1001, EventMission, 50, {1001}}});
    TellEvents({});
    EXPECT_THAT(Dots(), ElementsAre(HarvestWeeks));
    EXPECT_EQ(Events().GetUserEventPacket(EventMission, 1001)->clearCount.size(), 1u);
    // Asking for the list forgets the old one at once. The server is silent here, so nothing takes
    // its place.
    Events().ReqEventList();
    EXPECT_THAT(Dots(), IsEmpty());
    EXPECT_EQ(Events().GetUserEventPacket(AttendEvent, HarvestWeeks), nullptr);
}

TEST_F(EventsTest, TimeAloneBringsAReward) {
    // Three seconds short of five minutes, counted from now. After one second the count is 298 and
    // no reward is due; after four it has passed 300, without another word from the server.
    TellEvents({{Hearth, LoginKeep, 5 * 60 - 3, {}}});
    Me().Wait(1);
    EXPECT_THAT(Dots(), IsEmpty());
    Me().Wait(3);
    EXPECT_THAT(Dots(), ElementsAre(Hearth));
    // This packet does not go through TellEvents, so it keeps its empty date. Only the 60 seconds
    // it carries count, and no time since then is added.
    EXPECT_EQ(EventUtil::GetLoginKeepTime({.currentCount = 60}), TimeSpan::FromMinutes(1)) << "since no date";
}

TEST_F(EventsTest, OffersWithoutALimitCountOnceTheOthersAreSoldOut) {
    // Each limited offer as often as it can be taken: once, twice, three and five times.
    std::vector<int32_t> all = {4001, 4002, 4002, 4003, 4003, 4003, 4004, 4004, 4004, 4004, 4004};
    TellEvents({{Market, EventExchange, 0, all}});
    EXPECT_THAT(Dots(), IsEmpty());
    Give(401);
    EXPECT_THAT(Dots(), IsEmpty());
    // Item 546 is what the offers cost, unlike 401 before it. Only its arrival makes the unlimited
    // offers worth a dot.
    Give(546);
    EXPECT_THAT(Dots(), ElementsAre(Market));
}

TEST_F(EventsTest, EventsRunFromTheirStartForTheirDays) {
    DateTime now = TroskUtil::ServerTime();
    struct Case {
        DateTime start;
        int32_t days;
        bool runs;
    };
    // Both ends of the period are tried to the second: an event of one day still runs a day after
    // its start, but not a second later. A period of 0 has no end, and an empty start date counts
    // as begun. The huge periods must not overflow when they are reckoned with the start.
    for (const Case& that :
         {Case{now, 1, true}, Case{now + TimeSpan::FromSeconds(1), 1, false}, Case{now - OneDay, 1, true},
          Case{now - OneDay - TimeSpan::FromSeconds(1), 1, false}, Case{now - OneDay - OneDay, 0, true},
          Case{now, 9'999'999, true}, Case{now, INT32_MAX, true}, Case{DateTime(), 0, true},
          Case{DateTime(), 9'999'999, true}}) {
        SCOPED_TRACE(Format("{0} of {1} days", (now - that.start).TotalDays(), that.days));
        tables.Set(RowOf(Market).EventStartDate, that.start);
        tables.Set(RowOf(Market).EventPeriod, that.days);
        EXPECT_EQ(Contains(EventUtil::GetAllActivateEvents(), Row(&RowOf(Market))), that.runs);
    }
    // Gives two events the same number to see how a tie is ordered: HarvestWeeks stays ahead of
    // GoodDays. Market is in the list because the last case above left it running.
    tables.Set(RowOf(GoodDays).CategoryTopNumber, RowOf(HarvestWeeks).CategoryTopNumber);
    std::vector<int32_t> order;
    for (Row<EventHubPageInfo> event : EventUtil::GetAllActivateEvents()) order.push_back(event->EventId);
    EXPECT_THAT(order, ElementsAre(WardensRoad, HarvestWeeks, GoodDays, Hearth, HarvestHome, Market));
}

TEST_F(EventsTest, AnEventWithoutAnEndShowsNone) {
    tables.Set(RowOf(HarvestWeeks).EventStartDate, {});
    tables.Set(RowOf(HarvestWeeks).EventPeriod, 0);
    tables.Set(RowOf(GoodDays).EventPeriod, 9'999'999);
    OpenHub();
    for (auto [event, title] : {std::pair{HarvestWeeks, "Event_Weeks"}, {GoodDays, "Event_Days"}}) {
        Choose(event);
        // The title shows that the right page is open, so a missing date is not just that of a
        // page that never appeared.
        EXPECT_EQ(Title(), Localization::Get(title));
        EXPECT_FALSE(Newcomer::Sees("date_text")) << title;
    }
}

TEST_F(EventsTest, TheMenuFollowsEventsThatBeginAndEnd) {
    End(HarvestHome);
    OpenHub();
    EXPECT_THAT(Menu(), SizeIs(5));
    // Without a choice, the hub opens on the first event of the menu.
    EXPECT_EQ(Title(), Localization::Get("Event_Road"));
    Choose(HarvestWeeks);
    EXPECT_EQ(Title(), Localization::Get("Event_Weeks"));

    // The page stays, wherever its event stands now.
    End(WardensRoad);
    Me().Wait(1.5);
    // HarvestWeeks moves from the second place to the first, and back when the tables are
    // restored. The page must be kept by its event, not by its place.
    EXPECT_EQ(Menu().front(), Localization::Get("Event_Weeks"));
    EXPECT_EQ(Title(), Localization::Get("Event_Weeks"));
    tables.Restore();
    Me().Wait(2);
    EXPECT_THAT(Menu(), SizeIs(6));
    EXPECT_EQ(Title(), Localization::Get("Event_Weeks"));
    Choose(HarvestHome);
    EXPECT_EQ(Title(), Localization::Get("Event_Harvest"));
    EXPECT_TRUE(FindHub()->Element("page_EventMission")->IsActive());

    End(HarvestHome);
    Me().Wait(2);
    // The event of the open page itself has ended, so the hub falls back to the first one left.
    EXPECT_EQ(Title(), Localization::Get("Event_Road"));
    for (int32_t id = HarvestHome; id <= GoodDays; ++id) End(id);
    Me().Wait(2);
    EXPECT_THAT(Menu(), IsEmpty());
    EXPECT_EQ(Title(), "(none)");
    EXPECT_EQ(TextOf("txt_empty"), Localization::Get("SystemMessage_NoEvent"));
}

TEST_F(EventsTest, TheMenuShowsTheRedDots) {
    OpenHub();
    // Places in the menu: WardensRoad is at 0 and HarvestWeeks at 1.
    auto hasDot = [](int index) { return Cards<UICardEventMenu>().at(index)->Element("obj_redDot")->IsActive(); };
    EXPECT_FALSE(hasDot(1));
    TellEvents({{HarvestWeeks, AttendEvent, 2, {12}, 1}});
    EXPECT_TRUE(hasDot(1));
    EXPECT_FALSE(hasDot(0));
    TellEvents({{HarvestWeeks, AttendEvent, 2, {}, 1}});
    EXPECT_FALSE(hasDot(1));
}

// The answer is kept for each event, and only a yes counts. After a no the question comes again;
// after a yes the next reward is taken straight away, and coming back to an event that was
// confirmed does not ask anew.
TEST_F(EventsTest, TheFirstRewardOfEachEventIsConfirmed) {
    int taken = 0;
    auto take = [&] {
        UIEventListPopup::ShowRewardConfirmPopupOnce([&taken] { ++taken; });
        Me().Wait(0.3);
    };
    // With no hub open there is no event to confirm for, and the action is not run at all.
    take();
    EXPECT_EQ(taken, 0) << "without the window";
    OpenHub();
    take();
    Me().Push("btn_no");
    take();
    EXPECT_EQ(taken, 0);
    Me().Push("btn_yes");
    EXPECT_EQ(taken, 1);
    take();
    EXPECT_EQ(taken, 2);
    Choose(HarvestWeeks);
    take();
    EXPECT_EQ(taken, 2);
    Me().Push("btn_yes");
    Choose(WardensRoad);
    take();
    EXPECT_EQ(taken, 4);

    Me().Push("btnClose");
    // Closing the window forgets the answers: the same event asks again, so the count stays at 4
    // until the next yes.
    OpenHub();
    take();
    EXPECT_EQ(taken, 4);
    Me().Push("btn_yes");
    EXPECT_EQ(taken, 5);
}

TEST_F(EventsTest, ARefusedRewardSaysWhy) {
    Tell(SC_GetLoginKeepReward{Result::Success});
    AwaitText("SystemMessage_GetLoginKeepReward");
    Tell(SC_GetEventMissionReward{Result::TakeFailByWeightOver});
    AwaitText("SystemMessage_3101");
    Tell(SC_GetDailyMissionReward{Result::NotEnoughInventoryCapacity});
    AwaitText("SystemMessage_310");
    Tell(SC_GetEventExchangeReward{Result::NotEnoughItemCount});
    AwaitText("UIPK_NotEnoughItemCount");
}

TEST_F(EventsTest, AfterALostConnectionTheEventsAreAskedForAnew) {
    OpenHub();
    TellEvents({{HarvestWeeks, AttendEvent, 2, {12}, 1}, {99, BattlePass, 250, {}}});
    // From here the server answers again, so the reconnect brings its own list.
    Conditions().ignored.clear();
    Reconnect();
    // Event 99 exists only in what the test told. That it is gone shows the old list was dropped
    // and not merged with the new one.
    EXPECT_EQ(Events().GetUserEventPacket(BattlePass, 99), nullptr);
    EXPECT_NE(Events().GetUserEventPacket(BattlePass, WardensRoad), nullptr);
    EXPECT_THAT(Dots(), SizeIs(6));
    OpenHub();
    EXPECT_THAT(Menu(), SizeIs(6));
}

TEST_F(EventsTest, NothingIsLeftOfThemInTheLobby) {
    TellEvents({{HarvestWeeks, AttendEvent, 2, {12}, 1}});
    ZoneManager::SendZoneLeave(eZoneChangeType::GotoLobby);
    // The player is already leaving the zone, so this request must not bring up the hub in the
    // lobby.
    Events().OpenEventPopupUI();
    Me().AwaitSelection();
    EXPECT_FALSE(FindHub());
    EXPECT_THAT(Dots(), IsEmpty());
    Conditions().ignored.clear();
    EnterZone();
    // The dots now come from the server's list, which has something to collect in each of the six
    // events.
    EXPECT_THAT(Dots(), SizeIs(6));
}

}
}
