// The page of a pass: its steps, what they give and cost, and the missions.

#include <gmock/gmock.h>

#include "client/core/CurrencyHelper.h"
#include "client/data/DataManager.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/events/pass/UIBattlePass.h"
#include "client/features/events/pass/UICardBattlePassList.h"
#include "client/features/events/pass/UICardBattlePassMissionList.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/protocol/CashStore.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "tests/client/features/events/EventWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Plays the server for one battle pass and checks the page's gauges, step cards, purchases and
// missions. Points and taken steps arrive in one packet, each mission in its own, and replies to
// requests come separately through Tell. Cards are looked up by what they show and where they
// stand, because the list holds just the steps in view. Touches become requests that TakeSent
// hands over once, so each check sees what was sent since the last one.
class PassTest : public EventWorld {
protected:
    static constexpr int32_t Ticket = 30;

    // Free rewards are told as a list whose number is the last step taken: {3} means steps one to
    // three. Premium rewards have a count of their own, so the two rows can stand at different
    // steps.
    void TellPass(int points, std::vector<int32_t> taken, int takenPremium = 0) {
        TellEvents({{WardensRoad, UserEventType::BattlePass, points, std::move(taken), takenPremium}});
    }
    // `count` is the progress of the current round, and `cleared` holds how many rounds are done.
    void TellMission(int32_t id, int count, std::vector<int32_t> cleared) {
        TellEvents({{id, UserEventType::BattlePassMission, count, std::move(cleared)}});
    }
    void BuyTicket() { Tell(SC_BM_Buy{Result::Success, {Ticket, 1, TroskUtil::ServerTime()}}); }

    // It is the first event, so the window opens with it.
    static UIBattlePass& Page() { return *FindHub()->Element<UIBattlePass>("page_EventPass"); }
    template <class Card>
    static std::vector<Ref<Card>> CardsInView() {
        std::vector<Ref<Card>> cards = Cards<Card>();
        // Cards are put in reading order, whatever their order in the scene. Negating y puts the
        // upper rows first; within a row the smaller x wins.
        std::ranges::sort(cards, {}, [](const Ref<Card>& card) {
            Vector3 place = card->Object().Position();
            return std::pair(-place.y, place.x);
        });
        return cards;
    }
    // Finds a step by its label, since its place among the cards depends on the scroll position. A
    // step out of view throws and ends the test with its number.
    static UICardBattlePassList& Step(int level) {
        for (const Ref<UICardBattlePassList>& card : CardsInView<UICardBattlePassList>()) {
            if (TextIn(*card, "lbl_passLevel") == Format("{0}단계", level)) return *card;
        }
        throw std::runtime_error(Format("Step {0} is not in view", level));
    }
    static bool Has(UIBase& card, std::string_view key) { return card.Element(key)->IsActive(); }
    // The steps in view on which this is shown.
    static std::vector<std::string> StepsWith(std::string_view key) {
        std::vector<std::string> steps;
        for (const Ref<UICardBattlePassList>& card : CardsInView<UICardBattlePassList>()) {
            if (Has(*card, key)) steps.push_back(TextIn(*card, "lbl_passLevel"));
        }
        return steps;
    }
    static float Fill(std::string_view gauge) { return Page().Element<Image>(gauge)->Fill(); }
};

TEST_F(PassTest, ShowsTheWayToTheNextStep) {
    OpenHub();
    struct Case {
        int points, level;
        std::string_view gained, next;
        float step, total;
    };
    // 480 points are step four, reached at 450, and 30 of the 150 that step five takes: 30 / 150 =
    // 0.2. The whole way is 1700 points. From step nine on the labels show no next goal, but the
    // gauge still fills: 1550 is 150 of the last 300, or 0.5.
    for (const Case& c : {Case{0, 0, "0/100", "1단계", 0, 0}, Case{480, 4, "30/150", "5단계", 0.2F, 480.F / 1700},
                          Case{1200, 8, "50/250", "9단계", 0.2F, 1200.F / 1700},
                          // The last step has its own card.
                          Case{1550, 9, "-", "최대", 0.5F, 1550.F / 1700}, Case{1700, 10, "-", "최대", 1, 1}}) {
        SCOPED_TRACE(Format("{0} points", c.points));
        TellPass(c.points, {});
        EXPECT_EQ(TextIn(Page(), "lbl_passLevel"), Format("{0}단계", c.level));
        EXPECT_EQ(TextIn(Page(), "lbl_passPoint"), c.gained);
        EXPECT_EQ(TextIn(Page(), "lbl_passNextLevel"), c.next);
        EXPECT_FLOAT_EQ(Fill("img_step"), c.step);
        EXPECT_FLOAT_EQ(Fill("img_total"), c.total);
    }
}

TEST_F(PassTest, RewardsAreTakenInTheirOrder) {
    TellPass(750, {3});
    OpenHub();
    // 750 points also reach step five, at 600, but its button must wait until step four is taken.
    // No premium reward has been taken, so that row begins at step one.
    EXPECT_THAT(StepsWith("btn_normalReward"), ElementsAre("4단계"));
    EXPECT_THAT(StepsWith("btn_premiumReward"), ElementsAre("1단계"));
    // The server has not said that any was taken.
    TellPass(750, {});
    EXPECT_THAT(StepsWith("btn_normalReward"), ElementsAre("1단계"));
    // One point short of the 100 for step one, so nothing can be taken.
    TellPass(99, {0});
    EXPECT_THAT(StepsWith("btn_normalReward"), IsEmpty());
    // What cannot be taken is explained.
    Touch(Step(2), "btn_detail2");
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupItemDetail>());
}

TEST_F(PassTest, OpensAtTheFirstStepWithARewardLeft) {
    TellPass(750, {3}, 2);
    OpenHub();
    Ref<ReusableScrollRect> steps = Page().Element<ReusableScrollRect>("scroll_view");
    // Free rewards are taken up to step three, premium ones up to two, so step three is the first
    // with something left. Two steps stand before it, and the content is moved left by two
    // pitches.
    float atTheThird = -2 * steps->reusableContent().Pitch();
    EXPECT_NEAR(steps->Content()->AnchoredPosition().x, atTheThird, 1);
    // The player's place in the list lasts.
    TellPass(750, {4}, 3);
    // Step four is now the first with a reward left, but an update must not scroll an open list.
    EXPECT_NEAR(steps->Content()->AnchoredPosition().x, atTheThird, 1);
}

TEST_F(PassTest, AsksOnceBeforeRewards) {
    TellPass(480, {2});
    OpenHub();
    Touch(Step(3), "btn_normalReward");
    EXPECT_THAT(TakeSent<CS_GetBattlePassReward>(), IsEmpty());
    Me().Push("btn_yes");
    std::vector<CS_GetBattlePassReward> sent = TakeSent<CS_GetBattlePassReward>();
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_EQ(sent[0].eventId, WardensRoad);
    EXPECT_EQ(sent[0].clearCount, 3);
    EXPECT_FALSE(sent[0].isPremiumReward);
    // A failed reply shows its message and leaves the button, so the player can try again after
    // making room.
    Tell(SC_GetBattlePassReward{Result::InventoryFull});
    AwaitText("SystemMessage_310");
    EXPECT_TRUE(Has(Step(3), "btn_normalReward"));

    Tell(SC_GetBattlePassReward{Result::Success});
    // The card turns to taken with the event packet, which carries the new last step. Step four
    // then goes out without a question, as the player has already agreed once.
    TellPass(480, {3});
    EXPECT_TRUE(Has(Step(3), "obj_complited"));
    Touch(Step(4), "btn_normalReward");
    EXPECT_THAT(TakeSent<CS_GetBattlePassReward>(), SizeIs(1));
}

TEST_F(PassTest, PremiumRewardsTakeThePass) {
    // All four steps reached are taken in the free row, so just the premium rewards are left.
    TellPass(480, {4});
    OpenHub();
    Touch(Step(1), "btn_premiumReward");
    // Without the pass, a touch explains why and asks nothing.
    AwaitText("SystemMessage_BattlePassNotPremium");
    EXPECT_FALSE(Newcomer::Sees("btn_yes"));

    Touch(Page(), "btn_buypass");
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupBMStoreBuy>());
    // The reply to the purchase is enough to close the popup and to remove the buy button and the
    // locks; no new event packet is needed.
    BuyTicket();
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupBMStoreBuy>());
    EXPECT_FALSE(Has(Page(), "btn_buypass"));
    EXPECT_FALSE(Has(Step(1), "obj_premiumLock"));
    Touch(Step(1), "btn_premiumReward");
    Me().Push("btn_yes");
    std::vector<CS_GetBattlePassReward> sent = TakeSent<CS_GetBattlePassReward>();
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_EQ(sent[0].clearCount, 1);
    EXPECT_TRUE(sent[0].isPremiumReward);
}

TEST_F(PassTest, StepsCanBeBought) {
    TellPass(200, {});
    OpenHub();
    struct Case {
        int step;
        std::string_view question, price;
    };
    // 200 points reach step two. A price covers every step from there to the one touched: 50 for
    // step three alone, 200 for three to five, 750 for three to ten. More than one step brings the
    // other question.
    for (const Case& c : {Case{3, "UI_BattlePass_PopupClear", "50"}, Case{5, "UI_BattlePass_PopupAllClear", "200"},
                          Case{10, "UI_BattlePass_PopupAllClear", "750"}}) {
        SCOPED_TRACE(c.step);
        EXPECT_EQ(TextIn(Step(c.step), "lbl_price"), c.price);
        Touch(Step(c.step), "btn_buyPassTicket");
        AwaitText(std::string(c.question));
        EXPECT_EQ(TextOf("txt_amount"), c.price);
        Me().Push("btn_yes");
        std::vector<CS_BuyBattlePassStep> sent = TakeSent<CS_BuyBattlePassStep>();
        ASSERT_THAT(sent, SizeIs(1));
        EXPECT_EQ(sent[0].targetStep, c.step);
        // No packet with points follows, so the prices stay the same for the next case. The reply
        // itself is needed, because an open purchase blocks the next question.
        Tell(SC_BuyBattlePassStep{Result::Success});
    }
    EXPECT_FALSE(Has(Step(2), "btn_buyPassTicket"));

    // Step five costs 200, so with 199 the popup shows the missing 1 instead of the price, and no
    // purchase is sent.
    CurrencyHelper::SetCash(199);
    Touch(Step(5), "btn_buyPassTicket");
    // What is missing.
    EXPECT_EQ(TextOf("txt_amount"), "1");
    Me().Push("btn_no");
    EXPECT_THAT(TakeSent<CS_BuyBattlePassStep>(), IsEmpty());
}

TEST_F(PassTest, NoPriceIsAskedBeforeThePurchaseIsAnswered) {
    TellPass(200, {});
    OpenHub();
    Touch(Step(3), "btn_buyPassTicket");
    Me().Push("btn_yes");
    for (int step : {3, 5}) {
        Touch(Step(step), "btn_buyPassTicket");
        EXPECT_FALSE(Newcomer::Sees("btn_yes")) << "it would count the third step again";
    }
    // The points come before the reply, so step three is already counted when buying opens again.
    // Step five then costs 200 - 50 = 150.
    TellPass(300, {});
    Tell(SC_BuyBattlePassStep{Result::Success});
    Touch(Step(5), "btn_buyPassTicket");
    EXPECT_EQ(TextOf("txt_amount"), "150");
    Me().Push("btn_yes");
    // Once the client stops waiting for the answer, the block must end too, or nothing could be
    // bought any more.
    GiveUpReplies();
    Touch(Step(5), "btn_buyPassTicket");
    EXPECT_TRUE(Newcomer::Sees("btn_yes")) << "the reply is lost";
}

TEST_F(PassTest, BearsShortPasses) {
    const BattlePassData& pass = *DataManager::Get<LoaderBattlePass>().GetBattlePassDataByEventId(WardensRoad);
    // A copy is edited and put in through `tables`, as the loader's row is const.
    std::vector<BattlePassIndexData> steps = pass.indexData;
    // A step that takes no points, and no step at all.
    steps.resize(1);
    steps[0].levelClearPoint = 0;
    tables.Set(pass.indexData, steps);
    TellPass(0, {});
    OpenHub();
    // 0 of 0 points counts as a full gauge and a reached step, so there is no division by zero to
    // show.
    EXPECT_FLOAT_EQ(Fill("img_step"), 1);
    EXPECT_THAT(StepsWith("btn_normalReward"), ElementsAre("1단계"));
    tables.Set(pass.indexData, {});
    TellPass(0, {});
    EXPECT_THAT(CardsInView<UICardBattlePassList>(), IsEmpty());
}

TEST_F(PassTest, FinishedMissionsComeLast) {
    constexpr int32_t Kills = 3001;
    constexpr int32_t Wolves = 3002;
    constexpr int32_t Time = 3007;
    // Missions already known would otherwise stand among those told here, and the page could not
    // be empty at first.
    EventPopupContents::Instance().ClearEventData();
    TellPass(0, {});
    OpenHub();
    Touch(Page(), "tgl_mission");
    EXPECT_TRUE(Has(Page(), "txt_noMissions"));

    tables.Set(DataManager::Get<LoaderBattlePass>().GetBattlePassMissionData(Time)->MissionComplete, 7200);
    TellMission(Time, 5400, {});
    TellMission(Wolves, 2, {1});
    // All three rounds are done, so the card shows the full 20/20 although the count is 0.
    TellMission(Kills, 0, {3});
    // One without a row.
    TellMission(9999, 0, {});
    std::vector<std::string> missions;
    for (const Ref<UICardBattlePassMissionList>& card : CardsInView<UICardBattlePassMissionList>()) {
        missions.push_back(TextIn(*card, "lbl_curCount") + " " + TextIn(*card, "lbl_maxCount"));
        // The card has just been added, so a size of 3 means the third one: it alone is finished
        // and greyed out.
        EXPECT_EQ(Has(*card, "obj_disable"), missions.size() == 3);
    }
    // Wolves stand before Time although they were told later, and Kills go last although their id
    // is the lowest. Time shows 5400 of 7200 seconds as hours, and mission 9999 gets no card.
    EXPECT_THAT(missions, ElementsAre("2/5 1/2", "1/2 0/2", "20/20 3/3"));
}

}
}
