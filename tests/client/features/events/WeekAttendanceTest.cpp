// The page of an event that rewards attendance.

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "client/features/events/pages/UICardEventAttendanceSlot.h"
#include "client/features/events/pages/UIWeekAttendance.h"
#include "tests/client/features/events/EventWorld.h"

namespace vanta {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// Checks the attendance page, where each week has a tab with seven days. Attend tells the current
// week, how many of its days have been attended and which rewards still wait; the page works out
// every other day from these. Shown turns the visible week into a string, so one comparison covers
// all of its cards.
class WeekAttendanceTest : public EventWorld {
protected:
    // Groups of AttendCheckData.
    enum Week { FirstWeek = 21, SecondWeek };

    // Waiting rewards are ids that run on through the weeks: 20001 is the first day of the first
    // week, 20009 the second day of the second. They may belong to an earlier week than the one
    // told.
    void Attend(Week week, int day, std::vector<int32_t> waiting) {
        TellEvents({{HarvestWeeks, UserEventType::AttendEvent, day, std::move(waiting), week}});
    }
    void Open() {
        OpenHub();
        Choose(HarvestWeeks);
    }
    static UIWeekAttendance& Page() { return *FindHub()->Element<UIWeekAttendance>("page_EventCheck"); }
    // A sign for each day.
    static std::string Shown() {
        std::string shown;
        for (const Ref<UICardEventAttendanceSlot>& day : Cards<UICardEventAttendanceSlot>()) {
            bool isTaken = day->Element("obj_completed")->IsActive();
            // '+' is taken, '!' waits to be taken, '-' is neither. The mark for taken is looked at
            // first and wins.
            shown += isTaken ? '+' : day->Element("obj_attendance")->IsActive() ? '!' : '-';
        }
        return shown;
    }
    void TouchDay(int index) { Touch(*Cards<UICardEventAttendanceSlot>().at(index), "item_obj"); }
};

TEST_F(WeekAttendanceTest, EachWeekHasATab) {
    Attend(SecondWeek, 3, {20001, 20009});
    Open();
    // The first week is over, so all its days count as taken except the one still waiting.
    EXPECT_EQ(Shown(), "!++++++");
    Touch(Page(), "tgl1");
    EXPECT_EQ(Shown(), "+!+----");
    // The next day changes the week that is shown.
    Attend(SecondWeek, 4, {20001, 20009, 20011});
    // Day four is attended and its id, 20011, waits, so the fourth sign changes while the tab
    // stays open.
    EXPECT_EQ(Shown(), "+!+!---");
    Touch(Page(), "tgl2");
    EXPECT_EQ(Shown(), "-------");
}

TEST_F(WeekAttendanceTest, ADayIsTakenAfterAQuestion) {
    Attend(FirstWeek, 2, {20001, 20002});
    Open();
    // The third day has not been attended, so this touch does nothing. The first day brings up the
    // question, and until the yes nothing is sent; the second day then needs none.
    TouchDay(2);
    TouchDay(0);
    EXPECT_THAT(TakeSent<CS_AttendReceiveReward>(), IsEmpty());
    Me().Push("btn_yes");
    TouchDay(1);
    std::vector<CS_AttendReceiveReward> asked = TakeSent<CS_AttendReceiveReward>();
    ASSERT_THAT(asked, SizeIs(2));
    EXPECT_EQ(asked[0].eventId, HarvestWeeks);
    EXPECT_EQ(asked[0].attendId, 20001);
    EXPECT_EQ(asked[1].attendId, 20002);
    // A refusal leaves it waiting.
    Tell(SC_AttendReceiveReward{Result::InventoryFull, 0, eAttendType::Event});
    AwaitText("SystemMessage_310");
    EXPECT_EQ(Shown(), "!!-----");
}

TEST_F(WeekAttendanceTest, AnEventWithoutDaysHasNoTabs) {
    // Handing the row to another event leaves this one without days, so there are neither cards
    // nor tabs.
    tables.Set(DataManager::Get<LoaderAttendCheckData>().GetAttendConfigDataByEventId(HarvestWeeks)->EventId, 99);
    Attend(FirstWeek, 1, {});
    Open();
    EXPECT_EQ(Shown(), "");
    EXPECT_FALSE(Newcomer::Sees("tgl0"));
    EXPECT_FALSE(Newcomer::Sees("tgl3"));
}

TEST_F(WeekAttendanceTest, WhoeverDoesNotTakePartIsTold) {
    // With the list asked for but not answered, the page cannot tell whether the player takes
    // part. An empty list settles it, and a later packet for the event lifts the notice again.
    Events().ReqEventList();
    Open();
    EXPECT_FALSE(Page().Element("obj_disable")->IsActive()) << "nobody knows yet";
    TellEvents({});
    EXPECT_TRUE(Page().Element("obj_disable")->IsActive());
    Attend(FirstWeek, 1, {});
    Me().Wait(0.5);
    EXPECT_FALSE(Page().Element("obj_disable")->IsActive());
    EXPECT_EQ(Shown(), "+------");
}

}
}
