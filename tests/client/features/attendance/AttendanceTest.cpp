// The attendance that never ends: its red dot, its rewards and its calendar.

#include <gmock/gmock.h>

#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/attendance/UIAttendance90Popup.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/protocol/Tutorial.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "demo/server/Events.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// Sets up an attendance on the test server, tells the client of it and checks the red dot, the
// claims and the cards of the calendar. Attend changes the server's own record before it sends it,
// so later claims are answered from the same state that the client knows. Opening the calendar
// claims all that waits in one request, while touching a card asks for a single reward. Results
// are read through Shown, which turns the cards into a row of signs, and through TakeSent, which
// hands over the requests sent so far and forgets them.
class AttendanceTest : public BagWorld {
protected:
    // The first three days of the first month bring potions, gold and better potions.
    enum Day : int32_t { First = 10001, Second, Third };
    static constexpr int32_t Potion = 401;
    static constexpr int32_t FillsOneSlot = 302;

    // The calendar opens with the first month.
    AttendanceTest() { Attend(11, 0, {}); }

    static bool HasRedDot() { return RedDotManager::Instance().IsDirty(eRedDotFlag::Attend); }

    // The server knows of it, too.
    void Attend(int month, int day, std::vector<int32_t> waiting) {
        // A reference into the server's record, so the lines below change what the server will
        // answer with later.
        UserEventPacket& attendance = demo::Events(ServerPlayer()).Find(UserEventType::Attend, 0);
        // The fields of the general event packet serve another purpose here: premiumCount is the
        // month, currentCount the number of days attended, and clearCount the ids of the rewards
        // that still wait.
        attendance.premiumCount = month;
        attendance.currentCount = day;
        attendance.clearCount = std::move(waiting);
        Tell(SC_UserEventList{{attendance}});
    }

    static Ref<UIAttendance90Popup> FindCalendar() { return UIManager::Instance().GetActiveUI<UIAttendance90Popup>(); }
    // What the entry of the menu does.
    void Open() {
        AttendanceCheckContents::Instance().Open();
        Me().Await("the calendar", [] { return static_cast<bool>(FindCalendar()); }, 5);
        Me().Wait(0.5);
    }
    void Choose(std::string_view tab) {
        Me().Tap(*FindCalendar()->Element<Rectangle>(tab));
        Me().Wait(0.3);
    }
    void Touch(UICardReward& card) {
        Me().Tap(*card.Element<Rectangle>("item_obj"));
        Me().Wait(0.1);
    }

    // Callers rely on the order of the cards: index 0 is the first day, and the signs of Shown
    // follow it.
    static std::vector<Ref<UICardAttendanceSlot>> CardsIn(std::string_view key) {
        return FindCalendar()->Element(key)->FindAll<UICardAttendanceSlot>();
    }
    static UICardAttendanceReward& FixedReward() {
        return *FindCalendar()->Element<UICardAttendanceReward>("fixedReward");
    }
    // '+' is taken, '!' waits to be taken and '-' is neither. The mark for completed is looked at
    // first and wins if both are active.
    static char StateOf(UIBase& card) {
        return card.Element("completed")->IsActive() ? '+' : card.Element("attendance")->IsActive() ? '!' : '-';
    }
    // A sign for each of the days, and of what a number of them brings.
    static std::string Shown() {
        // A full month gives 28 signs, a space and three more. After three days with nothing
        // waiting it starts with "+++", and the rest are '-'.
        std::string shown;
        for (const Ref<UICardAttendanceSlot>& card : CardsIn("grid")) shown += StateOf(*card);
        shown += ' ';
        for (const Ref<UICardAttendanceSlot>& card : CardsIn("eventList")) shown += StateOf(*card);
        return shown;
    }
};

TEST_F(AttendanceTest, ARedDotShowsThatARewardWaits) {
    Attend(11, 3, {Third});
    EXPECT_TRUE(HasRedDot());
    // They are of events.
    Tell(SC_UserEventList{
        {{.eventId = 3, .eventType = UserEventType::Attend}, {.eventType = UserEventType::LoginKeep}}});
    // One of the two events has another id and the other another type, so neither replaces the
    // attendance that Attend has sent.
    EXPECT_TRUE(HasRedDot());
    Attend(11, 3, {});
    EXPECT_FALSE(HasRedDot());
}

TEST_F(AttendanceTest, WhoeverStillLearnsToPlayHasNoRedDot) {
    constexpr int32_t Lesson = 10021;
    Tell(SC_TutorialNotify{ePacketCommonResult::Success, {{Lesson, 0, eTutorialState::Proceeding}}});
    Attend(11, 3, {Third});
    // The reward does wait, as in the test before. The lesson alone keeps the dot away.
    EXPECT_FALSE(HasRedDot());
    // No lesson is left, and so the client asks for the events.
    Tell(SC_TutorialAction{ePacketCommonResult::Success, eTutorialActionType::InfoAll, {}});
    // Attend is not called again: the dot comes from the server's record, which still holds Third.
    EXPECT_TRUE(HasRedDot());
}

TEST_F(AttendanceTest, TheMenuTakesAllThatWaits) {
    Attend(11, 3, {First, Third});
    int64_t potions = Bag().GetItemStackCount(Potion);
    // The entry is touched twice before the server answers.
    AttendanceCheckContents::Instance().Open();
    Open();
    AwaitText("SystemMessage_CheckSystem_TakeReward");
    // 20 is what the first day brings. Had both touches been paid, it would be 40.
    EXPECT_EQ(Bag().GetItemStackCount(Potion), potions + 20);
    EXPECT_FALSE(HasRedDot());
    EXPECT_EQ(Shown(), "+++------------------------- ---");
    // Throws away the requests of the first opening, so that the check below sees only those of
    // the second.
    TakeSent<CS_AttendReceiveAllSystemReward>();
    FindCalendar()->Close();
    Open();
    EXPECT_THAT(TakeSent<CS_AttendReceiveAllSystemReward>(), IsEmpty());
}

TEST_F(AttendanceTest, AfterAFullBagRewardsAreTakenOneByOne) {
    // No stack of potions is left that could take up the reward, so the first day needs a free
    // slot of its own. It also makes the count at the end exactly 20.
    demo::Goods(ServerPlayer()).TakeAny(Potion, Bag().GetItemStackCount(Potion));
    Attend(11, 3, {First, Second});
    while (!demo::Goods(ServerPlayer()).IsFull()) Give(FillsOneSlot);
    Open();
    AwaitText("SystemMessage_310");
    // The claim for all was refused as a whole: even the gold of the second day, which would have
    // fitted, still waits.
    EXPECT_EQ(Shown(), "!!+------------------------- ---");
    EXPECT_TRUE(HasRedDot());

    Touch(*CardsIn("grid")[1]);
    EXPECT_EQ(Shown(), "!++------------------------- ---") << "gold needs no room";
    Touch(*CardsIn("grid")[0]);
    // The bag is still full, so the refused reward keeps its sign and can be asked for again.
    EXPECT_EQ(StateOf(*CardsIn("grid")[0]), '!');
    // Frees the one slot that the potions need.
    demo::Goods(ServerPlayer()).TakeAny(FillsOneSlot, 1);
    Me().Wait(1);
    Touch(*CardsIn("grid")[0]);
    EXPECT_EQ(Shown(), "+++------------------------- ---");
    EXPECT_EQ(Bag().GetItemStackCount(Potion), 20);
    EXPECT_FALSE(HasRedDot());
}

TEST_F(AttendanceTest, ARewardThatIsAskedForTwiceComesOnce) {
    // Opened while nothing waits, because opening claims everything and would leave no card to
    // touch.
    Open();
    Attend(11, 3, {First});
    int64_t potions = Bag().GetItemStackCount(Potion);
    // The server stays silent, so the first request is still open when the second touch comes.
    Conditions().ignored = {ePacketId::CS_AttendReceiveReward};
    Touch(*CardsIn("grid")[0]);
    Touch(*CardsIn("grid")[0]);
    EXPECT_THAT(TakeSent<CS_AttendReceiveReward>(), SizeIs(1));

    Conditions().ignored.clear();
    // The reply that never came is given up, and the third touch may ask again. The player ends up
    // with one reward of 20 from three touches.
    GiveUpReplies();
    Touch(*CardsIn("grid")[0]);
    Me().Wait(0.5);
    EXPECT_EQ(Bag().GetItemStackCount(Potion), potions + 20);
}

TEST_F(AttendanceTest, EachReplyMarksTheDayThatWasAskedFor) {
    Open();
    Attend(11, 2, {First, Second});
    // The server answers neither touch, so the test can send the replies itself, one at a time.
    Conditions().ignored = {ePacketId::CS_AttendReceiveReward};
    for (int day : {0, 1}) Touch(*CardsIn("grid")[day]);
    // The reply carries no day. The client has to match replies to its requests in the order it
    // sent them, so the same packet marks the first day and then the second.
    SC_AttendReceiveReward taken{.result = ePacketCommonResult::Success, .attendType = eAttendType::System};
    Tell(taken);
    EXPECT_EQ(Shown(), "+!-------------------------- ---");
    Tell(taken);
    EXPECT_EQ(Shown(), "++-------------------------- ---");
}

TEST_F(AttendanceTest, ALongPressExplainsAndTakesNothing) {
    Open();
    Attend(11, 3, {First});
    // Presses the same element that Touch taps, so only the length of the press makes the
    // difference.
    Me().Hold(*CardsIn("grid")[0]->Element<Rectangle>("item_obj"), 1.5);
    Me().Wait(0.5);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupItemDetail>());
    EXPECT_THAT(TakeSent<CS_AttendReceiveReward>(), IsEmpty());
}

TEST_F(AttendanceTest, EachMonthHasATab) {
    constexpr std::string_view AllTaken = "++++++++++++++++++++++++++++ +++";
    constexpr std::string_view NoneYet = "---------------------------- ---";
    Attend(12, 10, {});
    Open();
    EXPECT_EQ(Shown(), "++++++++++------------------ +--") << "the month that runs comes first";
    // The tabs stand for the months 11, 12 and 13. A month before the running one counts as taken
    // in full, and one after it as untouched.
    Choose("tgl0");
    EXPECT_EQ(Shown(), AllTaken);
    Choose("tgl2");
    EXPECT_EQ(Shown(), NoneYet);
    // A new day changes nothing about what the player looks at.
    Attend(12, 11, {10042});
    EXPECT_EQ(Shown(), NoneYet);
    Choose("tgl1");
    // Ten days are taken and 10042, the eleventh of this month, waits. The news did arrive, though
    // the tab in view did not move.
    EXPECT_EQ(Shown(), "++++++++++!----------------- +--");
}

TEST_F(AttendanceTest, AMonthThatIsNotInTheTablesShowsNoDays) {
    Attend(99, 3, {});
    Open();
    // Only the space that Shown puts between its two lists is left, as both are empty.
    EXPECT_EQ(Shown(), " ");
    EXPECT_FALSE(FindCalendar()->Element("obj_fixed")->IsActive());
}

TEST_F(AttendanceTest, NothingIsLeftOfTheCharacterBefore) {
    Attend(12, 10, {});
    Me().ReturnToLobby();
    // The client's question about events gets no answer, so whatever the calendar shows now could
    // only come from the character before.
    Conditions().ignored = {ePacketId::CS_UserEventList};
    EnterZone();
    Open();
    EXPECT_EQ(Shown(), "---------------------------- ---");
    // 10041 is the tenth day of the month: nine signs are '+' and the tenth is '!'. The calendar
    // is already open and has to move to that month by itself.
    Attend(12, 10, {10041});
    EXPECT_EQ(Shown(), "+++++++++!------------------ +--") << "the month of this one, once it is known";
}

TEST_F(AttendanceTest, TheRewardForAllDaysComesLast) {
    constexpr int32_t LastDay = 10090;
    constexpr int32_t ForAllDays = LoaderAttendCheckData::fixedRewardId;
    Open();
    // Both rewards wait on the server, but the one for all days stays locked while that of the
    // last day is not taken.
    Attend(13, 28, {LastDay, ForAllDays});
    EXPECT_EQ(StateOf(FixedReward()), '-');
    Touch(FixedReward());
    EXPECT_THAT(TakeSent<CS_AttendReceiveReward>(), IsEmpty());
    Attend(13, 28, {ForAllDays});
    EXPECT_EQ(StateOf(FixedReward()), '!');
    Touch(FixedReward());
    std::vector<CS_AttendReceiveReward> asked = TakeSent<CS_AttendReceiveReward>();
    ASSERT_THAT(asked, SizeIs(1));
    // The reward for all days is asked for like a single day, with event 0 and its own id.
    EXPECT_EQ(std::pair(asked[0].eventId, asked[0].attendId), std::pair(0, ForAllDays));
    EXPECT_EQ(StateOf(FixedReward()), '+');
}

TEST_F(AttendanceTest, AShortMonthAloneHasFewerCardsAndNoTab) {
    constexpr int OtherCycle = 99;
    for (const AttendCheckData& day : DataManager::Get<LoaderAttendCheckData>().GetAttendCheckDataList()) {
        // Moves the later months and all days beyond the twentieth into another cycle. That leaves
        // one month of 20 days, and two of its three extra rewards.
        if (day.Group > 11 || day.DayCheckCount > 20) tables.Set(day.AttendCheckGroup, OtherCycle);
    }
    Attend(11, 2, {});
    Open();
    EXPECT_EQ(Shown(), "++------------------ --");
    EXPECT_FALSE(FindCalendar()->Element("tgl0")->IsActive());
    // Index 19 is the twentieth card, so the frame of the last day follows the length of the month
    // and is not tied to day 28.
    EXPECT_TRUE(CardsIn("grid")[19]->Element("finalFrame")->IsActive());
}

}
}
