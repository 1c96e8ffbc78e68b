// The page of an event that pays for time in the game.

#include <gmock/gmock.h>

#include "client/features/events/pages/UICardStayConnected.h"
#include "client/features/events/pages/UIStayConnected.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "engine/ui/Button.h"
#include "tests/client/features/events/EventWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Checks a page whose clock runs on by itself between packets and opens rewards as their times
// come. TellTime sets the clock and the steps already taken; waiting then lets the client count on
// alone. Rewards leave by a step's card or by the button for all, and the two must not ask for the
// same reward twice while a reply is open.
class StayConnectedTest : public EventWorld {
protected:
    // The packet counts in seconds, but taken steps are named by their minutes: {5} is the card
    // that shows 00:05:00.
    void TellTime(int minutes, int seconds, std::vector<int32_t> taken = {}) {
        TellEvents({{Hearth, UserEventType::LoginKeep, minutes * 60 + seconds, std::move(taken)}});
    }
    void Open() {
        OpenHub();
        Choose(Hearth);
    }
    // Looked up by type below the hub; `at` throws if the page is not there.
    static UIStayConnected& Page() { return *FindHub()->Object().FindAll<UIStayConnected>().at(0); }
    static UICardStayConnected& Step(int index) { return *Cards<UICardStayConnected>().at(index); }
    // The steps on whose cards that is shown, by their times.
    static std::vector<std::string> With(std::string_view mark) {
        std::vector<std::string> steps;
        for (const Ref<UICardStayConnected>& card : Cards<UICardStayConnected>()) {
            if (card->Element(mark)->IsActive()) steps.push_back(TextIn(*card, "lbl_countTime"));
        }
        return steps;
    }
    static bool CanTakeAll() { return Page().Element<Button>("btn_AllReceived")->IsInteractable(); }
};

TEST_F(StayConnectedTest, TimeGoesOnWithoutTheServer) {
    Open();
    EXPECT_TRUE(Newcomer::Sees("obj_disable"));
    TellTime(9, 57, {5});
    Me().Wait(0.3);
    EXPECT_THAT(Cards<UICardStayConnected>(), SizeIs(8));
    EXPECT_EQ(TextIn(Page(), "lbl_loginKeepTime"), "00:09:57");
    EXPECT_THAT(With("obj_attendance"), IsEmpty());
    EXPECT_FALSE(CanTakeAll());
    // 9:57 and a little over four seconds passes ten minutes, so the step must open with no packet
    // in between.
    Me().Wait(4);
    EXPECT_THAT(With("obj_attendance"), ElementsAre("00:10:00"));
    EXPECT_TRUE(CanTakeAll());
    // While one waits, another one is due.
    TellTime(29, 57, {5});
    Me().Wait(4);
    // The last digit is left open, as the exact second depends on how long the frames took.
    EXPECT_THAT(TextIn(Page(), "lbl_loginKeepTime"), testing::StartsWith("00:30:0"));
    EXPECT_THAT(With("obj_attendance"), ElementsAre("00:10:00", "00:30:00"));
    EXPECT_THAT(With("obj_completed"), ElementsAre("00:05:00"));
}

TEST_F(StayConnectedTest, OneIsTakenByItsCardAndAllByTheButton) {
    TellTime(61, 0, {5});
    Open();
    // The first step is already taken and the fifth is not yet due, so neither brings up a
    // question.
    Touch(Step(0));
    Touch(Step(4));
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
    // The clock does not disturb a finger.
    Me().Hold(*Step(4).Element<Rectangle>("item_obj"), 2);
    Me().Wait(0.3);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupItemDetail>());
    UIManager::Instance().CloseUI<UIPopupItemDetail>();
    Touch(Step(2));
    Me().Push("btn_yes");
    // The yes for the single step also covers this button, so no question comes between. It may go
    // out beside the open request because other steps are still waiting.
    Me().Push("btn_AllReceived");
    std::vector<CS_GetLoginKeepReward> asked = TakeSent<CS_GetLoginKeepReward>();
    ASSERT_THAT(asked, SizeIs(2));
    EXPECT_EQ(asked[0].eventId, Hearth);
    EXPECT_EQ(asked[0].countTime, 30);
    EXPECT_FALSE(asked[0].isAll);
    EXPECT_TRUE(asked[1].isAll);
}

TEST_F(StayConnectedTest, ADoubleTouchTakesAllOnce) {
    TellTime(61, 0);
    Open();
    // This round just gets the question out of the way. Its reply is given up and its request
    // thrown away, so the count below starts from zero.
    Me().Push("btn_AllReceived");
    Me().Push("btn_yes");
    GiveUpReplies();
    TakeSent<CS_GetLoginKeepReward>();
    // No wait lies between the taps, so the second comes before any reply and must be ignored.
    for (int touch = 0; touch < 2; ++touch) Me().Tap(*Page().Element<Rectangle>("btn_AllReceived"));
    Me().Wait(0.3);
    EXPECT_THAT(TakeSent<CS_GetLoginKeepReward>(), SizeIs(1));
    // A refusal is an answer too, and makes the button work again.
    Tell(SC_GetLoginKeepReward{ePacketCommonResult::InventoryFull});
    Me().Push("btn_AllReceived");
    EXPECT_THAT(TakeSent<CS_GetLoginKeepReward>(), SizeIs(1));
}

TEST_F(StayConnectedTest, NothingIsTakenAloneAndWithAllOthers) {
    // With five minutes taken, the ten-minute step is the only one waiting. Asked for alone, it
    // leaves nothing for the button; asked for with all, it may not be asked for alone.
    TellTime(11, 0, {5});
    Open();
    Touch(Step(1));
    Me().Push("btn_yes");
    Me().Push("btn_AllReceived");
    EXPECT_THAT(TakeSent<CS_GetLoginKeepReward>(), SizeIs(1)) << "nothing else waits";
    GiveUpReplies();
    Me().Push("btn_AllReceived");
    Touch(Step(1));
    EXPECT_THAT(TakeSent<CS_GetLoginKeepReward>(), SizeIs(1)) << "it is among them";
}

TEST_F(StayConnectedTest, TheClockHasRoomForDays) {
    Open();
    // -1 minute and 3 seconds is -57 seconds and shows as zero. 1500 minutes are 25 hours, which
    // gives one day, a dot and 01:00:03.
    for (auto [minutes, shown] :
         {std::pair(-1, "00:00:00"), std::pair(62, "01:02:03"), std::pair(1500, "1.01:00:03")}) {
        TellTime(minutes, 3);
        EXPECT_EQ(TextIn(Page(), "lbl_loginKeepTime"), shown);
    }
}

}
}
