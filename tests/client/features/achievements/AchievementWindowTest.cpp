// What the achievement window shows of what the server tells, also while a player looks at it.

#include "client/features/achievements/UIAchievementWindow.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using State = eAchievementState;
using Category = eAchievementCategory;

// Rows of AchievementData. The fifth counts seconds, and the rewards of the last two are of the account.
constexpr int32_t TenSlain = 200001;
constexpr int32_t HundredSlain = 200002;
constexpr int32_t ThousandSlain = 200003;
constexpr int32_t WolvesSlain = 200011;
constexpr int32_t HoursInCave = 200031;
constexpr int32_t PotionsTaken = 400001;
constexpr int32_t MuchGoldTaken = 400005;
constexpr int32_t GoldPaid = 400006;

// Feeds achievements straight into AchievementManager, opens the window over them and then plays
// the server with Tell while the window stays open. The checks read the list, the cards and the
// labels, and TakeSent yields what the window has asked of the server. The expected orders follow
// one pattern: first the rewards that wait, the latest on top, then those under way, new ones
// before the rest, and at the end those already paid.
class AchievementWindowTest : public PlayWorld {
protected:
    AchievementWindowTest() {
        // The tests give the answers to these two requests themselves, so that they decide when a
        // claim is paid or stays open.
        Conditions().ignored = {ePacketId::CS_AchievementReward, ePacketId::CS_AchievementCountReward};
    }

    void Open(std::vector<AchievementPacket> held, int64_t points = 0, int64_t step = 0) {
        MyActorDetailInfoPacket info;
        info.achievementPacketList = std::move(held);
        info.achievementPoint = points;
        info.achievementStepPoint = step;
        AchievementManager::Instance().SetReceiveAchievement(info);
        UIManager::Instance().ShowUI<UIAchievementWindow>();
        Me().Wait(0.5);
    }
    void Turn(Category category) {
        Me().Tap(Format("tab_menu{0}", static_cast<int>(category)));
        Me().Wait(0.5);
    }

    static UIAchievementWindow& Window() { return *UIManager::Instance().GetActiveUI<UIAchievementWindow>(); }
    static ReusableScrollRect& List() { return *Window().Element<ReusableScrollRect>("sr_achievements"); }
    static std::vector<int32_t> Listed() {
        std::vector<int32_t> ids;
        for (const ListData& entry : List().GetDataList())
            ids.push_back(entry.Get<AchievementInstance>()->achievementId);
        return ids;
    }
    static UICardAchievementList& Card(int index) {
        return *List().GetSlot(index)->Object().Get<UICardAchievementList>();
    }
    static std::string Text(std::string_view key) { return Window().Element<Label>(key)->Text(); }
    static bool HasRedDot(Category category) { return UITopStateBar::GetMenuRedDot(static_cast<int>(category)); }

    void Claim(int index) {
        Me().Tap(*Card(index).Element<Rectangle>("btn_receive"));
        Me().Wait(0.5);
    }
    // TakeSent hands over each request once, so the result holds just the claims since the last
    // call.
    std::vector<int32_t> Claimed() {
        std::vector<int32_t> ids;
        for (const CS_AchievementReward& request : TakeSent<CS_AchievementReward>()) {
            ids.push_back(request.achievementId);
        }
        return ids;
    }
};

TEST_F(AchievementWindowTest, TheListFollowsWhatIsAchieved) {
    Open({{WolvesSlain, 20, State::RewardAndComplete},
          {ThousandSlain, 999, State::Proceeding},
          {HundredSlain, 30, State::Proceeding},
          {TenSlain, 10, State::Completed}});
    Turn(Category::hunt);
    // HundredSlain stands before ThousandSlain although that one is at 999: those under way go by
    // id and not by progress.
    EXPECT_EQ(Listed(), std::vector({TenSlain, HundredSlain, ThousandSlain, WolvesSlain}));

    Tell(SC_AchievementAction{ePacketCommonResult::Success, {{ThousandSlain, 1000, State::Completed}}});
    EXPECT_EQ(Listed(), std::vector({ThousandSlain, TenSlain, HundredSlain, WolvesSlain}));

    EXPECT_FALSE(HasRedDot(Category::item));
    Tell(SC_AchievementNotify{ePacketCommonResult::Success,
                              {{PotionsTaken, 0, State::Proceeding}, {HoursInCave, 0, State::Proceeding}}});
    // HoursInCave is new and so goes ahead of HundredSlain despite its higher id; PotionsTaken
    // belongs to another tab and shows there as a red dot.
    EXPECT_EQ(Listed(), std::vector({ThousandSlain, TenSlain, HoursInCave, HundredSlain, WolvesSlain}));
    EXPECT_TRUE(HasRedDot(Category::item));
    EXPECT_TRUE(Card(2).Element("img_new")->IsActive());

    Claim(0);
    // The tap alone sends nothing; the claim leaves after the question has been answered with yes.
    EXPECT_EQ(Claimed(), std::vector<int32_t>());
    Me().Push("btn_yes");
    EXPECT_EQ(Claimed(), std::vector({ThousandSlain}));
    Tell(SC_AchievementReward{ePacketCommonResult::Success, {ThousandSlain, 1000, State::RewardAndComplete}, 1, 0});
    // The paid one goes behind WolvesSlain, which was paid earlier, although its own id is lower.
    EXPECT_EQ(Listed(), std::vector({TenSlain, HoursInCave, HundredSlain, WolvesSlain, ThousandSlain}));
    EXPECT_TRUE(Card(4).Element("obj_disabled")->IsActive());

    // What is new has been seen.
    Turn(Category::pet);
    EXPECT_TRUE(Window().Element("obj_achievementnone")->IsActive());
    Turn(Category::hunt);
    EXPECT_FALSE(Card(1).Element("img_new")->IsActive());
    // The reward of TenSlain still waits, and that keeps the dot lit although nothing is new any
    // more.
    EXPECT_TRUE(HasRedDot(Category::hunt));

    // One may begin anew.
    Tell(SC_AchievementNotify{ePacketCommonResult::Success, {{WolvesSlain, 0, State::Proceeding}}});
    // WolvesSlain leads those under way as a new one, while HoursInCave, now seen, has fallen back
    // behind HundredSlain.
    EXPECT_EQ(Listed(), std::vector({TenSlain, WolvesSlain, HundredSlain, HoursInCave, ThousandSlain}));
}

TEST_F(AchievementWindowTest, TheServerMayPayOneOrBeginItAnew) {
    Open({{TenSlain, 10, State::Completed}, {WolvesSlain, 20, State::Proceeding}});
    Turn(Category::hunt);
    // No claim has been sent here: the server pays by its own decision, and the dot goes with the
    // last waiting reward.
    Tell(SC_AchievementAction{ePacketCommonResult::Success, {{TenSlain, 10, State::RewardAndComplete}}});
    EXPECT_FALSE(HasRedDot(Category::hunt));
    EXPECT_EQ(Listed(), std::vector({WolvesSlain, TenSlain}));
    for (State state : {State::Proceeding, State::Completed}) {
        Tell(SC_AchievementAction{ePacketCommonResult::Success, {{TenSlain, 10, state}}});
    }
    EXPECT_EQ(Listed(), std::vector({TenSlain, WolvesSlain}));
    EXPECT_TRUE(Card(0).Element("btn_receive")->IsActive());
}

TEST_F(AchievementWindowTest, DetailsStayWithTheSelectedAchievement) {
    Open({{HundredSlain, 30, State::Proceeding}, {HoursInCave, 5400, State::Proceeding}});
    Turn(Category::hunt);
    Me().Tap(*List().GetSlot(1));
    Me().Wait(0.3);
    // 5400 seconds are one and a half hours; the target counts whole hours and cuts the rest, so 1
    // of 10.
    EXPECT_TRUE(Text("txt_achievementtarget").ends_with("\n1/10"));

    Tell(SC_AchievementAction{ePacketCommonResult::Success, {{HoursInCave, 36000, State::Completed}}});
    EXPECT_EQ(Listed(), std::vector({HoursInCave, HundredSlain}));
    // Completion moves the entry from place 1 to place 0, and the selection goes with the
    // achievement, not with the place.
    EXPECT_TRUE(Card(0).selectToggle()->IsOn());
    EXPECT_TRUE(Text("txt_achievementtarget").ends_with("\n10/10"));

    // Another zone has its own word.
    AchievementManager::Instance().SetReceiveAchievement({});
    EXPECT_FALSE(Window().Element("obj_details")->IsActive());
    EXPECT_TRUE(Window().Element("obj_achievementnone")->IsActive());
}

TEST_F(AchievementWindowTest, ARewardOfTheAccountIsAskedAboutOnce) {
    std::vector<AchievementPacket> held = {{MuchGoldTaken, 50000, State::Completed},
                                           {GoldPaid, 10000, State::Completed}};
    Open(held);
    Turn(Category::item);
    Claim(0);
    Me().Push("btn_yes");
    Claim(1);
    // The second claim went without a question. As neither is answered, both stay Completed and
    // keep their places for the next opening.
    EXPECT_EQ(Claimed(), std::vector({MuchGoldTaken, GoldPaid}));

    Me().Push("btn_close");
    Me().Wait(0.5);
    Open(held);
    Turn(Category::item);
    Claim(1);
    // The yes lasted as long as the window: opened anew, it asks again, and without an answer no
    // claim leaves.
    EXPECT_EQ(Claimed(), std::vector<int32_t>());
}

TEST_F(AchievementWindowTest, TheSummaryShowsSharesAndTheNextReward) {
    Open({{400001, 30, State::Completed},
          {400002, 50, State::RewardAndComplete},
          {400003, 5, State::Completed},
          {400004, 500, State::Completed},
          {400005, 1, State::Proceeding}},
         8, 1);
    Me().Wait(1);
    // Four of six are achieved, the paid one included: 4 / 6 is 66.7 percent, cut to 66. The whole
    // counts 400006 too, which the player does not hold.
    EXPECT_EQ(Text("txt_percentage_4"), "66%");
    EXPECT_NEAR(Window().Element<Image>("img_bar_4")->Fill(), 2 / 3.0f, 0.001f);
    EXPECT_EQ(Text("txt_percentage_2"), "0%");

    // Rewards wait at 3, 6, 10 and more points. Half of the way from the second to the third is gone.
    auto cards = Window().Element("obj_achievementcountrewardcontent")->Children();
    auto centreOf = [&](int index) { return cards[index]->Get<Rectangle>()->AnchoredPosition().x; };
    float end = centreOf(static_cast<int>(cards.size()) - 1);
    // Each stretch between two cards stands for its own span of points: 8 lies at (8 - 6) / (10 -
    // 6) = 0.5 between the second and the third. The full bar ends at the centre of the last card.
    EXPECT_NEAR(Window().Element<Image>("img_achievementcountbar")->Fill() * end, (centreOf(1) + centreOf(2)) / 2, 1);

    for (int index : {0, 1, 2}) {
        Me().Tap(*cards[index]->Get<UICardAchievementCountReward>()->Element<Rectangle>("btn_receive"));
        Me().Wait(0.6);
    }
    std::vector<CS_AchievementCountReward> claims = TakeSent<CS_AchievementCountReward>();
    // Of the three taps one counts: with step 1 the first reward is already taken, 8 points are
    // enough for 6, and 10 are not reached. The test stops here on failure because claims[0] is
    // read next.
    ASSERT_EQ(claims.size(), 1);
    EXPECT_EQ(claims[0].achievementCountRewardId, 2);
    Tell(SC_AchievementCountReward{ePacketCommonResult::Success, 2, 8, 2});
    EXPECT_TRUE(cards[1]->Get<UICardAchievementCountReward>()->Element("obj_disabled")->IsActive());
    EXPECT_FALSE(cards[1]->Get<UICardAchievementCountReward>()->Element("obj_isreward")->IsActive());

    Tell(SC_AchievementAction{ePacketCommonResult::Success, {{400005, 50000, State::Completed}}});
    // 5 / 6 is 83.3 percent, cut again.
    EXPECT_EQ(Text("txt_percentage_4"), "83%");
}

}
}
