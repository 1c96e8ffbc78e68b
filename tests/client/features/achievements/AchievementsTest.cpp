// The player's achievements: what the client counts by itself, how the server's word changes them, and how they are
// announced.

#include <gmock/gmock.h>

#include "client/core/Client.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/achievements/AchievementManager.h"
#include "client/features/achievements/UIPopupAchievement.h"
#include "client/features/hud/HUDSet.h"
#include "client/features/hud/LockUIBatterySaving.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using enum eAchievementState;
using Category = eAchievementCategory;
constexpr auto Success = ePacketCommonResult::Success;

// Rows of the sample.
enum {
    Level6 = 100003,
    Level8 = 100004,
    Wolves = 200011,
    Kingslayer = 200013,
    GuildJoined = 300001,
    Potions = 400001,
    Materials = 400002,
    Equipment = 400003,
    GoldTaken = 400004,
    GoldSpent = 400006,
    StoreOffer = 600001
};

// Tests the manager itself and the popup that announces its news. Hold replaces the player's whole
// list, Tell brings later messages of the server, and Gain and SetGold let the client count on its
// own. Find returns the manager's own instance, so a test can keep it and watch it change, even
// after Hold has put others in its place. Notices wait for their turn, so the tests about them let
// time pass and look at Popup again.
class AchievementsTest : public PlayWorld {
protected:
    // A guild's notice would stand in the chat, in an element of the same name.
    AchievementsTest() : PlayWorld("guildless") {}

    static AchievementManager& Achievements() { return AchievementManager::Instance(); }
    static RedDotManager& Dots() { return RedDotManager::Instance(); }
    static Ref<UIPopupAchievement> Popup() { return UIManager::Instance().GetActiveUI<UIPopupAchievement>(); }

    // They are all that the player has.
    static void Hold(std::vector<AchievementPacket> achievements) {
        Achievements().SetReceiveAchievement({.achievementPacketList = std::move(achievements)});
    }
    // Null if the player does not have it.
    static AchievementInstance::Ptr Find(int32_t id) {
        // Searches these five categories alone, in the lists of the three states; an achievement
        // of another category would come out as null.
        for (Category category :
             {Category::growth, Category::hunt, Category::Guild, Category::item, Category::PopUpStore}) {
            for (const auto& list : {Achievements().GetSortCompletedAchievementByCategory(category),
                                     Achievements().GetSortProceedingAchievementByCategory(category),
                                     Achievements().GetSortRewadCompleteAchievementByCategory(category)}) {
                for (const AchievementInstance::Ptr& each : list) {
                    if (each->achievementId == id) return each;
                }
            }
        }
        return nullptr;
    }
    static void Gain(int32_t itemId, int64_t count, eItemFromType source) {
        // The source decides what counts: a drop does, a purchase in a shop does not.
        InventoryManager::Instance().OnAddItem(*DataManager::Get<LoaderItemData>().GetItemData(itemId), count, source);
    }
};

}

TEST_F(AchievementsTest, DropsCountAtOnce) {
    // Set before anything is held, so this sum counts for no achievement and serves as the
    // starting point for the steps below.
    Client::Account().SetGold(1000, eItemFromType::None);
    Hold({{Potions, 28, Proceeding},
          {Materials, 0, Proceeding},
          {Equipment, 0, Proceeding},
          {GoldTaken, 0, Proceeding},
          {GoldSpent, 0, Proceeding}});
    int changes = 0;
    Find(Potions)->OnRefreshEvent.Add([&] { ++changes; });
    Gain(401, 1, eItemFromType::Shop);
    Gain(501, 7, eItemFromType::Drop);
    Gain(301, 1, eItemFromType::Drop);
    EXPECT_EQ(changes, 0);
    // 28 + 5 would be 33, but the count stops at the goal of 30 and the state turns to Completed;
    // the next five then find nothing under way and raise no event.
    Gain(401, 5, eItemFromType::Drop);
    Gain(401, 5, eItemFromType::Drop);
    EXPECT_EQ(changes, 1) << "it has been completed by the first";
    EXPECT_EQ(Find(Potions)->proceedingCount, 30);
    EXPECT_EQ(Find(Potions)->state, Completed);
    EXPECT_EQ(Find(Materials)->proceedingCount, 7);
    EXPECT_EQ(Find(Equipment)->proceedingCount, 1);

    Client::Account().SetGold(700, eItemFromType::Drop);
    Client::Account().SetGold(500, eItemFromType::Shop);
    Client::Account().SetGold(520, eItemFromType::Drop);
    // From 1000 to 700 with the source Drop counts 300 as spent. The 200 that go with the source
    // Shop do not count, and 500 to 520 adds 20 to GoldTaken.
    EXPECT_EQ(Find(GoldSpent)->proceedingCount, 300);
    EXPECT_EQ(Find(GoldTaken)->proceedingCount, 20);
    // A sum beyond 32 bits: of the gain of 4,999,999,480 the count takes no more than the goal of
    // 500.
    Client::Account().SetGold(5'000'000'000, eItemFromType::Drop);
    EXPECT_EQ(Find(GoldTaken)->proceedingCount, 500);

    // The server may pay by itself.
    AchievementInstance::Ptr paid = Find(Equipment);
    Tell(SC_AchievementAction{Success, {{Equipment, 5, RewardAndComplete}}});
    // One more drop must not put a paid achievement back under way.
    Gain(301, 1, eItemFromType::Drop);
    EXPECT_EQ(paid->state, RewardAndComplete);

    // Of those from before the next zone none counts any more.
    AchievementInstance::Ptr old = Find(Materials);
    Hold({});
    Gain(501, 7, eItemFromType::Drop);
    EXPECT_EQ(old->proceedingCount, 7);
}

TEST_F(AchievementsTest, TheServersWordMovesThem) {
    // Ids of 0 and below come along as Completed and must not light the dot of hunt.
    Hold({{Wolves, 19, Proceeding}, {Level6, 6, Completed}, {0, 1, Completed}, {-7, 1, Completed}});
    EXPECT_TRUE(Dots().IsDirtyAchievement(Category::growth));
    EXPECT_FALSE(Dots().IsDirtyAchievement(Category::hunt));
    Tell(SC_AchievementAction{Success, {{Wolves, 20, Completed}}});
    EXPECT_TRUE(Dots().IsDirtyAchievement(Category::hunt));
    EXPECT_EQ(Achievements().GetCompletedAchievementCountByCategory(Category::hunt), 1);

    SC_AchievementReward reward{Success, {Wolves, 20, RewardAndComplete}, 5, 1};
    // The same reply comes twice, and the second must neither list the achievement again nor raise
    // the count.
    for (int time = 0; time < 2; ++time) {
        Tell(reward);
        EXPECT_EQ(Achievements().GetSortRewadCompleteAchievementByCategory(Category::hunt).size(), 1u);
        EXPECT_TRUE(Achievements().GetSortCompletedAchievementByCategory(Category::hunt).empty());
        EXPECT_FALSE(Dots().IsDirtyAchievement(Category::hunt));
        EXPECT_EQ(Achievements().GetCompletedAchievementCountByCategory(Category::hunt), 1);
    }
    Tell(SC_AchievementCountReward{Success, 2, 5, 2});
    // A refusal carries zeros, which must not overwrite the 5 points and step 2 of the reply
    // before.
    Tell(SC_AchievementCountReward{ePacketCommonResult::CannotRewardAchievement, 3, 0, 0});
    EXPECT_EQ(Achievements().achievementPoint(), 5);
    EXPECT_EQ(Achievements().achievementStepPoint(), 2);

    Tell(SC_AchievementNotify{Success, {{GuildJoined, 0, Proceeding}, {StoreOffer, 0, Proceeding}}});
    EXPECT_TRUE(Find(GuildJoined)->IsNew);
    EXPECT_TRUE(Dots().IsDirtyAchievement(Category::Guild));
    EXPECT_TRUE(Achievements().IsProceedingInventoryLack());
    // Seen is not the same as paid: Guild was lit by newness alone and goes dark, while growth
    // stays lit by a reward.
    for (Category seen : {Category::Guild, Category::growth}) Achievements().MakeOld(seen);
    EXPECT_FALSE(Find(GuildJoined)->IsNew);
    EXPECT_FALSE(Dots().IsDirtyAchievement(Category::Guild));
    EXPECT_TRUE(Dots().IsDirtyAchievement(Category::growth)) << "its reward waits";
    Tell(SC_AchievementNotify{Success, {{Level6, 6, RewardAndComplete}}});
    EXPECT_FALSE(Dots().IsDirtyAchievement(Category::growth));
}

TEST_F(AchievementsTest, TheyAreAnnouncedOneAfterAnother) {
    Hold({{Wolves, 19, Proceeding}});
    SC_AchievementAction wolves{Success, {{Wolves, 20, Completed}}};
    for (int time = 0; time < 2; ++time) Tell(wolves);
    Tell(SC_AchievementNotify{Success, {{Kingslayer, 0, Proceeding}, {GuildJoined, 0, Proceeding}}});
    EXPECT_FALSE(Popup());
    std::vector<std::string> seen;
    for (int i = 0; i < 100; ++i) {
        std::string text = Popup() ? TextOf("txt_message") : "";
        if (seen.empty() || seen.back() != text) seen.push_back(text);
        Me().Wait(0.1);
    }
    // In English: "Achievement reached: Wolf Hunter", then "New achievement: He who felled the
    // king". The repeated message about the wolves gives one notice, and GuildJoined gives none.
    // No empty text is seen between the two, so the second follows the first directly.
    EXPECT_THAT(seen, ElementsAre("", "업적 달성: 늑대 사냥꾼", "새 업적: 왕을 벤 자", ""));

    // A thumb rests on the joystick.
    Me().Press({FreeSpot.x, FreeSpot.y});
    Tell(SC_AchievementAction{Success, {{Kingslayer, 1, Completed}}});
    Me().Await("txt_message");
    Me().Wait(0.5);
    EXPECT_TRUE(Popup());
    // Finger 1 is a second finger. The thumb that was already down has not closed the notice, but
    // a fresh touch at the same place does.
    for (auto kind : {InputEvent::Kind::TouchDown, InputEvent::Kind::TouchUp}) {
        Input::Instance().Post({.kind = kind, .finger = 1, .position = FreeSpot});
    }
    Me().Wait(0.2);
    EXPECT_FALSE(Popup()) << "a touch leads on";
    Me().Release();
}

TEST_F(AchievementsTest, WhatDropsCompleteIsAnnounced) {
    Hold({{Potions, 29, Proceeding}});
    Gain(401, 1, eItemFromType::Drop);
    // The drop has already made it Completed, so the server's word changes no state; the notice
    // must come all the same.
    Tell(SC_AchievementAction{Success, {{Potions, 30, Completed}}});
    Me().Await("txt_message");
}

TEST_F(AchievementsTest, WhatAJourneyInterruptsIsAnnouncedAfterIt) {
    Hold({{Wolves, 19, Proceeding}, {Kingslayer, 0, Proceeding}});
    Tell(SC_AchievementAction{Success, {{Wolves, 20, Completed}, {Kingslayer, 1, Completed}}});
    Me().Await("txt_message");
    GoToTheCave();
    Me().Await("txt_message");
    // The notice about the wolves was on the screen before the journey and is not repeated; the
    // one still waiting survives the change of zone.
    EXPECT_EQ(TextOf("txt_message"), "업적 달성: 왕을 벤 자");
}

TEST_F(AchievementsTest, TheyWaitWhileNobodyCanReadThem) {
    UIManager& windows = UIManager::Instance();
    for (bool isTalk : {true, false}) {
        SCOPED_TRACE(isTalk ? "somebody speaks" : "the battery is being saved");
        // Puts both back under way in each round, so that their completion is news again.
        Hold({{Wolves, 19, Proceeding}, {Kingslayer, 0, Proceeding}});
        Tell(SC_AchievementAction{Success, {{Wolves, 20, Completed}, {Kingslayer, 1, Completed}}});
        Me().Await("txt_message");
        if (isTalk) {
            windows.ShowUI<UIScreenQuestTalkPortrait>();
            // With the HUD shown again, it is the talk itself that must hold the notices back.
            ShowHUDCanvases(true);
        } else {
            windows.ShowUI<LockUIBatterySaving>();
        }
        Me().Wait(6);
        EXPECT_FALSE(Popup());
        isTalk ? windows.CloseUI<UIScreenQuestTalkPortrait>() : windows.CloseLockUI();
        Me().Await("the rest", [] { return static_cast<bool>(Popup()); }, 10);
        EXPECT_EQ(TextOf("txt_message"), "업적 달성: 왕을 벤 자");
        Me().Wait(3);
    }
}

TEST_F(AchievementsTest, AReviewIsAskedForOnce) {
    int reviews = 0;
    servers->sdk.Asked.Add([&](const Json& request) {
        if (request.ToText().find("showNativeReview") != std::string::npos) ++reviews;
    });
    for (AchievementPacket done : {AchievementPacket{Level6, 6, Completed}, {Level8, 7, Proceeding}}) Hold({done});
    EXPECT_EQ(reviews, 0);
    // The second round stands for another character with the same achievement: that a review has
    // been asked for is remembered beyond Hold.
    for (int character = 0; character < 2; ++character) Hold({{Level8, 8, Completed}});
    EXPECT_EQ(reviews, 1);
}

}
