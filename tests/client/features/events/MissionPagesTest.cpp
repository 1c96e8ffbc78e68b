// The pages of events with missions, and with missions for each day.

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/features/events/EventMissions.h"
#include "client/features/events/pages/UICardDailyRewardCard.h"
#include "client/features/events/pages/UICardEventMission.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/ui/UITooltip.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/ScrollView.h"
#include "tests/client/features/events/EventWorld.h"

namespace vanta {
namespace {

using enum UserEventType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Feeds mission packets to the event hub and checks the cards they paint and the requests that
// touches send back. TellEvents may come before or after Open, since the cards must follow both
// what is already known and what arrives later. HarvestHome has one row of mission cards. GoodDays
// has a row of day cards and, for the current day, a row of missions that must all be taken before
// the day itself is paid. Table rows changed through `tables` are followed by a new packet, which
// makes the page draw again.
class MissionPagesTest : public EventWorld {
protected:
    void Open(Event event) {
        OpenHub();
        Choose(event);
    }
    template <class Card>
    static UICardEventReward& CardAt(int index) {
        // `at` throws for a card that is not there, so a page with too few cards fails the test
        // instead of reading past the list.
        return *Cards<Card>().at(index);
    }
    template <class Card>
    static std::vector<typename Card::State> States() {
        // The order is that of Cards, so the place of a state in an expected list is also the
        // index for CardAt.
        std::vector<typename Card::State> states;
        for (const Ref<Card>& card : Cards<Card>()) states.push_back(card->GetState());
        return states;
    }
    // The third day, with these missions taken, after `daysTaken` days.
    static UserEventPacket Day3(std::vector<int32_t> taken, int daysTaken = 2) {
        // The third field is the day that has been reached, the last one the number of days
        // already paid. With the default of 2, the third day is the next to be paid.
        return {GoodDays, DailyMission, 3, std::move(taken), daysTaken};
    }
};

TEST_F(MissionPagesTest, AMissionShowsHowFarItIs) {
    Open(HarvestHome);
    using enum UICardEventMission::State;
    EXPECT_THAT(States<UICardQuestMissionList>(),
                ElementsAre(Progress, Progress, Progress, Progress, Progress, Progress));
    // The four packets reach cards 0, 1, 3 and 5. Mission 1004 is Rewarded because its own id is
    // in its list of taken ones, whatever its count. Cards 2 and 4 are told nothing and stay in
    // Progress.
    TellEvents({{1001, EventMission, 62, {}},
                {1002, EventMission, -3, {}},
                {1004, EventMission, 3, {1004}},
                {1006, EventMission, 5400, {}}});
    EXPECT_THAT(States<UICardQuestMissionList>(),
                ElementsAre(Completed, Progress, Progress, Rewarded, Progress, Progress));
    struct Case {
        int card;
        std::string_view title;
        int count;
        std::string_view shown;
        float bar;
    };
    // Counts are held between zero and the goal: 62 of 50 reads 50/50, and -3 of 15 reads 0/15.
    // Time is counted in seconds but shown in whole hours, so 5400 of 7200 reads 1/2, while the
    // bar keeps the exact share, 0.75.
    for (const Case& that :
         {Case{0, "Event_Mission_Kill", 50, "50/50", 1}, Case{1, "Event_Mission_Slimes", 15, "0/15", 0},
          Case{5, "Event_Mission_Time", 7200, "1/2", 0.75f}}) {
        UICardEventReward& card = CardAt<UICardQuestMissionList>(that.card);
        // A finished mission has its title in another label than one in progress, so the label
        // depends on the card.
        EXPECT_EQ(TextIn(card, that.card == 0 ? "complete_text" : "normal_text"),
                  Localization::Format(that.title, that.count));
        EXPECT_EQ(TextIn(card, "count_text"), that.shown);
        EXPECT_FLOAT_EQ(card.Element<Image>("slider")->Fill(), that.bar);
    }
    // There is nothing to reach, and less than an hour.
    const auto& table = DataManager::Get<LoaderEventMissionData>();
    // With a goal of 0, a count of 5 must not finish the mission. A goal of 1800 seconds is under
    // an hour, so both numbers stay in seconds.
    tables.Set(table.GetEventMissionDataById(1002)->MissionCompleteCount, 0);
    tables.Set(table.GetEventMissionDataById(1006)->MissionCompleteCount, 1800);
    TellEvents({{1002, EventMission, 5, {}}, {1006, EventMission, 900, {}}});
    EXPECT_EQ(States<UICardQuestMissionList>().at(1), Progress);
    EXPECT_EQ(TextIn(CardAt<UICardQuestMissionList>(5), "count_text"), "900/1,800");
}

TEST_F(MissionPagesTest, AMissionWithoutARewardStaysEmpty) {
    TellEvents({{1001, EventMission, 50, {}}});
    Open(HarvestHome);
    UICardEventReward& card = CardAt<UICardQuestMissionList>(0);
    EXPECT_EQ(TextIn(card, "count_text"), "50/50");
    tables.Set(DataManager::Get<LoaderEventMissionData>().GetEventMissionDataById(1001)->Reward, 0);
    // The same packet again changes no count; it only makes the page read the altered row. The
    // card is kept, so the reference taken earlier still serves.
    TellEvents({{1001, EventMission, 50, {}}});
    // The joined text is empty only if both labels are.
    EXPECT_EQ(TextIn(card, "complete_text") + TextIn(card, "count_text"), "");
    Touch(card);
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));
}

TEST_F(MissionPagesTest, ADayBeginsAtFive) {
    DateTime now = TroskUtil::ServerTime();
    // Taking five hours off before cutting to the date puts the early hours into the day before.
    // At 03:00 on the 10th this gives 22:00 on the 9th, so the day began at 05:00 on the 9th.
    DateTime begin = (now - TimeSpan::FromHours(5)).Date() + TimeSpan::FromHours(5);
    auto isOfToday = [](DateTime time) {
        return InstanceQuestMissionEvent({1001, EventMission, 1, {}, 0, 0, time}).IsTodayPacket();
    };
    EXPECT_TRUE(isOfToday(now));
    EXPECT_TRUE(isOfToday(begin));
    // The first second of the day belongs to it, the one before does not.
    EXPECT_FALSE(isOfToday(begin - TimeSpan::FromSeconds(1)));
    EXPECT_FALSE(isOfToday(DateTime())) << "it has never been updated";
}

TEST_F(MissionPagesTest, ATouchTakesWhatIsFinishedAndAHoldExplainsIt) {
    TellEvents({{1001, EventMission, 50, {}}, {1003, EventMission, 10, {}}});
    Open(HarvestHome);
    UICardEventReward& finished = CardAt<UICardQuestMissionList>(0);
    Touch(finished, "item_obj");
    // A refusal sends nothing and does not count as consent, so the next touch has to ask again.
    Me().Push("btn_no");
    EXPECT_THAT(TakeSent<CS_GetEventMissionReward>(), IsEmpty());
    Touch(finished, "item_obj");
    Me().Push("btn_yes");
    // After one yes, the next finished mission is requested without a question. Mission 1002 is
    // unfinished, so touching its card sends nothing, and a second touch on the first card must
    // not repeat a request that is still open.
    Touch(CardAt<UICardQuestMissionList>(2));
    Touch(CardAt<UICardQuestMissionList>(1));
    // Nothing has been answered yet.
    Touch(finished);
    std::vector<CS_GetEventMissionReward> asked = TakeSent<CS_GetEventMissionReward>();
    ASSERT_THAT(asked, SizeIs(2));
    EXPECT_EQ(asked[0].eventId, 1001);
    EXPECT_EQ(asked[1].eventId, 1003);

    // On an unfinished mission a touch on the item shows the tooltip. Holding the item of a
    // finished one opens the details, and letting go must not count as a touch that takes the
    // reward.
    Touch(CardAt<UICardQuestMissionList>(1), "item_obj");
    EXPECT_TRUE(UITooltip::IsVisibleTooltip());
    Me().Hold(*finished.Element<Rectangle>("item_obj"), 2);
    Me().Wait(0.5);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupItemDetail>());
    EXPECT_THAT(TakeSent<CS_GetEventMissionReward>(), IsEmpty());
}

TEST_F(MissionPagesTest, ADayIsPaidAfterAllOfItsMissions) {
    TellEvents({Day3({2030, 2031}), {2032, DailySubMission, 5, {}}});
    Open(GoodDays);
    using Day = UICardDailyRewardCard::State;
    // Days one and two are paid and days four to seven lie ahead; only the third changes during
    // the test.
    auto days = [](Day third) {
        return ElementsAre(Day::Rewarded, Day::Rewarded, third, Day::Wait, Day::Wait, Day::Wait, Day::Wait);
    };
    // Mission 2032 is complete but not yet taken, and that is enough to keep the day in Progress.
    EXPECT_THAT(States<UICardDailyRewardCard>(), days(Day::Progress));
    using enum UICardEventMission::State;
    EXPECT_THAT(States<UICardDailyquestList>(), ElementsAre(Rewarded, Rewarded, Completed));
    // The day cannot be taken yet, so this touch must send nothing. The first request found below
    // is therefore the one for mission 2032.
    Touch(CardAt<UICardDailyRewardCard>(2));
    Touch(CardAt<UICardDailyquestList>(2));
    Me().Push("btn_yes");

    TellEvents({Day3({2030, 2031, 2032})});
    EXPECT_THAT(States<UICardDailyRewardCard>(), days(Day::Completed));
    Touch(CardAt<UICardDailyRewardCard>(2));
    std::vector<CS_GetDailyMissionReward> asked = TakeSent<CS_GetDailyMissionReward>();
    ASSERT_THAT(asked, SizeIs(2));
    EXPECT_EQ(asked[0].eventId, 2032);
    EXPECT_FALSE(asked[0].isPremiumReward);
    // Both rewards use the same packet. A mission is named by its own id with the flag off; a day
    // is named by the event and its step, with the flag on.
    EXPECT_EQ(asked[1].eventId, GoodDays);
    EXPECT_EQ(asked[1].step, 3);
    EXPECT_TRUE(asked[1].isPremiumReward);

    TellEvents({Day3({2030, 2031, 2032}, 3)});
    EXPECT_THAT(States<UICardDailyRewardCard>(), days(Day::Rewarded));
    // The mark follows the day in the packet, not the payment, so it stays on the third card.
    EXPECT_TRUE(CardAt<UICardDailyRewardCard>(2).Element("today")->IsActive());
}

TEST_F(MissionPagesTest, TheNextDayComesWhileThePageIsOpen) {
    Open(GoodDays);
    EXPECT_TRUE(Newcomer::Sees("obj_disable"));
    TellEvents({Day3({2030, 2031}, 2)});
    EXPECT_FALSE(Newcomer::Sees("obj_disable"));
    // The row of days goes back to its start only with a new one.
    SceneObject::FindActive("daily_content")->Get<RowLayout>()->SetSpacing(200);
    ScrollView& row = *SceneObject::FindActive("daily_scroll")->Get<ScrollView>();
    Me().Wait(0.3);
    // Position 1 is the far end and 0 the start. A packet for the same day must leave the row
    // where the player put it; day four brings it back to 0.
    row.SetPosition(Axis::Horizontal, 1);
    TellEvents({Day3({2030, 2031, 2032}, 3)});
    EXPECT_EQ(row.Position(Axis::Horizontal), 1);
    TellEvents({{GoodDays, DailyMission, 4, {}, 3}});
    EXPECT_EQ(row.Position(Axis::Horizontal), 0);
    EXPECT_FALSE(CardAt<UICardDailyRewardCard>(2).Element("today")->IsActive());
    EXPECT_TRUE(CardAt<UICardDailyRewardCard>(3).Element("today")->IsActive());
    EXPECT_EQ(TextIn(CardAt<UICardDailyquestList>(0), "normal_text"), Localization::Format("Event_Mission_Wolves", 5));

    // More days than the event has.
    TellEvents({{GoodDays, DailyMission, 12, {}, 11}});
    // Day 12 with 11 days paid goes beyond the seven cards: all are Rewarded, and the mark stays
    // on the last one, index 6.
    EXPECT_THAT(States<UICardDailyRewardCard>(), testing::Each(UICardDailyRewardCard::State::Rewarded));
    EXPECT_TRUE(CardAt<UICardDailyRewardCard>(6).Element("today")->IsActive());
}

}
}
