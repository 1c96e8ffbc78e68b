// What a newly created character is told, shown and given, and in which order.

#include <gmock/gmock.h>

#include "client/core/CommonContents.h"
#include "client/features/collections/UICollectionWindow.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/popups/UIPopupContentsLock.h"
#include "tests/client/features/tutorial/TutorialWorld.h"

namespace vanta {
namespace {

using enum eTutorialState;
using testing::ElementsAre;
using testing::IsEmpty;

class MissionsTest : public TutorialWorld {
protected:
    // A plain static function, so it can be handed to Await as a condition without a capture.
    static bool ShowsUnlocked() { return UIManager::Instance().GetActiveUI<UIPopupContentsLock>() != nullptr; }
    // What the client has asked for since the last call.
    std::vector<std::pair<eTutorialActionType, int32_t>> Asked() {
        // TakeSent hands over the waiting requests and forgets them, so a bare call to Asked()
        // serves to drop whatever came before the step under test.
        std::vector<std::pair<eTutorialActionType, int32_t>> asked;
        for (const CS_TutorialAction& request : TakeSent<CS_TutorialAction>()) {
            asked.emplace_back(request.actionType, request.tutorlalId);
        }
        return asked;
    }
};

TEST_F(MissionsTest, EachIsOfferedTaughtAndPaidAndTheNextOneWaitsForThat) {
    EXPECT_FALSE(TutorialContents::IsCompletedTutorial());
    EXPECT_EQ(Current(), MeetFerryman);
    Skip("talk");
    Skip("guide");
    // The mission is underway but not fulfilled, so no further screen may follow the guide by
    // itself.
    Me().Wait(0.3);
    EXPECT_EQ(Shown(), "");
    Asked();

    // OnTalk reports whether the tutorial takes the conversation for itself. While MeetFerryman is
    // current, that holds for the Ferryman and not for the Elder.
    EXPECT_FALSE(Screens().OnTalk(Elder));
    EXPECT_TRUE(Screens().OnTalk(Ferryman));
    Skip("talk");
    Await("reward");
    // ElementsAre checks the order as well: the talk is counted first, then the reward is claimed,
    // and nothing else has been sent by the time the reward shows.
    EXPECT_THAT(Asked(), ElementsAre(std::pair(eTutorialActionType::AddMissionCount, MeetFerryman),
                                     std::pair(eTutorialActionType::ReqRewardAndComplete, MeetFerryman)));
    // The next mission is current while the reward is still on screen. Its talk must come after
    // the reward, because Skip waits until "talk" is the whole of what Shown() returns.
    EXPECT_EQ(Current(), Slimes);
    Skip("talk");
    Await("guide");
}

TEST_F(MissionsTest, WhatALevelUnlocksDoesNotCoverTheGuide) {
    Skip("talk");
    Await("guide");
    CommonContents::Instance().ShowContentsUnLockPopup(eUILockType::Level, 3);
    // The guide is deliberately left open here. The popup has to be held back for as long as it
    // stays, not merely for a frame.
    Me().Wait(3);
    EXPECT_FALSE(ShowsUnlocked());
    Skip("guide");
    // The character does not go to the ferryman, who would speak.
    Tutorials().SetAutoTutorial(nullptr);
    Me().Await("what it unlocks", ShowsUnlocked, 8);
}

TEST_F(MissionsTest, WhatALevelUnlocksConcernsNobodyOutsideTheGame) {
    Skip("talk");
    Await("guide");
    CommonContents::Instance().ShowContentsUnLockPopup(eUILockType::Level, 3);
    SceneLoader::Instance().LoadLogin();
    // Twenty looks, half a second apart, cover ten seconds. A popup that was put off behind the
    // guide must be dropped on leaving the game rather than turn up over the login screen.
    for (int i = 0; i < 20; ++i) {
        Me().Wait(0.5);
        ASSERT_FALSE(ShowsUnlocked());
    }
}

TEST_F(MissionsTest, ADeathOrALostConnectionBeginsTheMissionAnew) {
    Skip("talk");
    Await("guide");
    Tutorials().RestartTutorial();
    // The restart removes the guide at once and gives movement back; the mission then begins again
    // with its talk, not with the guide that was interrupted.
    EXPECT_EQ(Shown(), "");
    EXPECT_TRUE(Controller().EnableMoveInput);
    Skip("talk");
    Await("guide");

    servers->game.Disconnect();
    Me().Await("the question", [&] { return Me().Sees("btn_yes"); }, 12);
    // While the question about the connection is open, the tutorial must not count as busy. The
    // mission starts over after the answer.
    EXPECT_FALSE(Screens().IsProcessing());
    Me().Push("btn_yes");
    Skip("talk");
    Await("guide");
}

TEST_F(MissionsTest, WhatTheServerRepeatsIsShownOnce) {
    Skip("talk");
    Skip("guide");
    Asked();
    // Two entries repeat what the client already knows, and the third has an id other than the
    // current mission's. None of them may open a screen or replace the current mission.
    Tell({{MeetFerryman, 0, Proceeding}, {MeetFerryman, 0, Proceeding}, {99999, 0, Proceeding}});
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(Current(), MeetFerryman);

    // The next mission stands before the completed one in the same message, yet the reward still
    // has to be shown before the new talk. Sending the message twice must not double either.
    Tell({{Slimes, 0, Proceeding}, {MeetFerryman, 1, Completed}});
    Tell({{Slimes, 0, Proceeding}, {MeetFerryman, 1, Completed}});
    Await("reward");
    Await("talk");
    // The server itself reported the completion, so the client has nothing left to count or claim.
    EXPECT_THAT(Asked(), IsEmpty());
}

TEST_F(MissionsTest, ACountOfZeroAndACompletedMissionAlwaysAreNews) {
    Skip("talk");
    Skip("guide");
    // With the client's requests unanswered, the mission changes through Tell alone and the news
    // can be traced to a single message.
    Conditions().ignored = {ePacketId::CS_TutorialAction};
    std::string news;
    // Both handlers write to the string declared above them, so it has to outlive the
    // subscriptions.
    Subscription counts = Tutorials().OnTutorialModifiedEvents.Subscribe([&] { news += "count "; });
    Subscription states = Tutorials().OnTutorialStateChage.Subscribe([&] { news += "state "; });
    auto newsOf = [&](int32_t count, eTutorialState state) {
        news.clear();
        Tell({{MeetFerryman, count, state}});
        return news;
    };
    // The mission already stands at 0, yet a count of 0 is announced. A repeated 2 is silent, as
    // is a repeated RewardAndComplete, while a repeated Completed still announces its state.
    EXPECT_EQ(newsOf(0, Proceeding), "count ");
    EXPECT_EQ(newsOf(2, Proceeding), "count ");
    EXPECT_EQ(newsOf(2, Proceeding), "");
    EXPECT_EQ(newsOf(2, RewardAndComplete), "state ");
    EXPECT_EQ(newsOf(2, RewardAndComplete), "");
    EXPECT_EQ(newsOf(3, Completed), "count state ");
    EXPECT_EQ(newsOf(3, Completed), "state ");
}

TEST_F(MissionsTest, NothingCanBeCollectedThatALaterOneNeeds) {
    Skip("talk");
    Skip("guide");
    constexpr int32_t Sword = 111;
    GameInventory::Get().ShowItemDetail(InventoryManager::Instance().GetItemsByItemID(Sword).at(0), {});
    Me().Push("btn_collection");
    // Half a second gives the window time to open if the button were to work during the tutorial.
    Me().Wait(0.5);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UICollectionWindow>());
}

TEST_F(MissionsTest, TheLastOneEndsWhereItLeads) {
    Skip("talk");
    Skip("guide");
    // Jumps to the mission on the server and the client together, so that the server accepts the
    // journey that ends it.
    Begin(Village);
    Skip("talk");
    Await("guide");
    Me().Await("the end of auto-play", [] { return AutoPlay().IsPauseAutoPlay(); }, 3);
    Skip("guide");
    EXPECT_FALSE(AutoPlay().IsPauseAutoPlay());
    // Seeing the guide through is not enough; the mission is completed by the journey below.
    EXPECT_FALSE(TutorialContents::CheckCompleted());

    Controller().SendTeleport(eTeleportType::Tutorial, Village);
    Me().Await("the way out", [] { return LoadingManager::Instance().isLoading(); }, 5);
    Me().AwaitZone();
    Me().Await("what it unlocks", ShowsUnlocked);
    EXPECT_TRUE(TutorialContents::IsCompletedTutorial());
    EXPECT_FALSE(ServerPlayer().Hero().tutorial);
    Asked();
    Tell({{Village, 0, Proceeding}});
    // A late Proceeding for the finished mission must not make the client report it a second time.
    EXPECT_THAT(Asked(), IsEmpty()) << "it has been reported";
    Me().Await("the first quest", [] { return QuestManager::Instance().GetCurrentMainQuest() != nullptr; });
}

}
}
