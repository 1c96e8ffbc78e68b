// Missions of the tutorial that the player's character carries out by itself, and what else it does during them.

#include "client/features/crafting/UIScreenCraft.h"
#include "client/features/hud/UIDeadInformation.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/startup/scenes/LoadingManager.h"
#include "demo/server/Goods.h"
#include "demo/server/Zone.h"
#include "engine/base/Format.h"
#include "tests/client/features/tutorial/TutorialWorld.h"

namespace vanta {
namespace {

class PlayedMissionsTest : public TutorialWorld {};

TEST_F(PlayedMissionsTest, TheCharacterTalksAndFightsForThem) {
    Skip("talk");
    Skip("guide");
    EXPECT_TRUE(AutoPlay().IsTutorialAutoPlay());
    // It has walked to the ferryman, and speaks with him once.
    Skip("talk");
    // Shown() is not enough here: Current() changes when the server has accepted the talk, which
    // also proves that the character spoke without being told to.
    Me().Await("the next mission", [] { return Current() == Slimes; });
    EXPECT_FALSE(AutoPlay().HasAutoPlay());
    Skip("talk");
    Skip("guide");

    // Handing over the current mission is what sets the character to work on it. For Slimes that
    // means fighting, where MeetFerryman meant walking and talking.
    Tutorials().SetAutoTutorial(Tutorials().GetCurrentQuest());
    EXPECT_TRUE(AutoPlay().IsAutoBattleQuest());
    // It goes on after the journey.
    Controller().DepartForGoal(eTeleportType::Tutorial, Slimes);
    // Weapon becomes current once Slimes is done, so this one condition covers the journey and the
    // three kills. The long limit leaves room for both.
    Me().Await("three dead slimes", [] { return Current() == Weapon; }, 120);
    EXPECT_TRUE(AutoPlay().IsBattleAutoPlay()) << "the fight goes on";
}

TEST_F(PlayedMissionsTest, TheCharacterDoesNotTalkWhileThePlayerUsesAWindow) {
    Skip("talk");
    Skip("guide");
    UIManager::Instance().ShowUI<UIOptionWindow>();
    // The character still walks up to the ferryman with the window open; what has to wait is the
    // conversation.
    Me().Await("the ferryman", [] { return Controller().currentState() == ZonePlayer::eState::Interaction; }, 20);
    Me().Wait(6);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIOptionWindow>());
    EXPECT_EQ(Shown(), "");
    UIManager::Instance().CloseUI<UIOptionWindow>();
    // Nothing is pressed after closing the window. The talk that was held back has to begin by
    // itself.
    Await("talk");
}

TEST_F(PlayedMissionsTest, AGuideHoldsTheCharacterThroughItsJourney) {
    Skip("talk");
    Skip("guide");
    // Otherwise the walk to the ferryman, started by the skipped guide, would run into the mission
    // begun next.
    Tutorials().SetAutoTutorial(nullptr);
    Begin(Slimes);
    Skip("talk");
    Await("guide");
    Controller().SendTeleport(eTeleportType::Tutorial, Slimes);
    Me().Await("the arrival", [] { return !Controller().IsTeleporting(); });
    // A second after the arrival, anything that the end of the journey sets free would have been
    // set free. The guide, the paused auto-play and the locked movement must all have survived it.
    Me().Wait(1);
    EXPECT_EQ(Shown(), "guide");
    EXPECT_TRUE(AutoPlay().IsPauseAutoPlay());
    EXPECT_FALSE(Controller().EnableMoveInput);
    Me().Hit(Key::I);
    Me().Wait(0.5);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIWidgetInventory>());
}

TEST_F(PlayedMissionsTest, TheLessonInCraftingCannotBeCancelledAndEndsIfItsReplyIsLost) {
    constexpr int32_t Hide = 501, Herb = 503, Shirt = 10220;
    Skip("talk");
    Skip("guide");
    Tutorials().SetAutoTutorial(nullptr);
    // The materials are handed out by the server before the mission begins, so the lesson finds
    // them in the bag.
    demo::Goods(ServerPlayer()).Give(Hide, 3);
    demo::Goods(ServerPlayer()).Give(Herb, 2);
    Begin(Shirt);
    Skip("talk");
    Await("guide");
    auto isCrafting = [] {
        Ref<UIScreenCraft> screen = UIManager::Instance().GetActiveUI<UIScreenCraft>();
        // The screen may not be open yet, which counts as not crafting.
        return screen && screen->Panel().IsCrafting();
    };
    // The request stays unanswered, which keeps the crafting going until the client gives up on
    // the reply.
    Conditions().ignored = {ePacketId::CS_ItemCraft};
    while (!isCrafting()) {
        // The step is read before the touch, both to name the control and to notice the change
        // afterwards. Step 1, for example, gives "scene1_touch", and the loop goes on when the
        // step is 2 or higher.
        int step = Screens().Guide()->CurrentScene()->Step;
        std::string touch = Format("scene{0}_touch", step);
        Me().Await(touch);
        Me().Wait(0.3);
        Me().Tap(touch);
        // isCrafting() is asked first, so the guide's scene is not looked at once crafting has
        // begun.
        Me().Await("the next scene", [&] { return isCrafting() || Screens().Guide()->CurrentScene()->Step > step; });
    }
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_TRUE(isCrafting());
    // Escape had no effect if the request still goes out afterwards.
    Me().Await("the request", [this] { return !TakeSent<CS_ItemCraft>().empty(); });
    // Giving up on the reply has to end both the crafting and the guide; otherwise the player
    // would be stuck in a lesson that cannot be cancelled.
    GiveUpReplies();
    EXPECT_FALSE(isCrafting());
    Me().Wait(0.5);
    EXPECT_EQ(Shown(), "");
}

TEST_F(PlayedMissionsTest, WhoDiesOnAJourneyLives) {
    Controller().SendTeleport(eTeleportType::Tutorial, MeetFerryman);
    Me().Await("the journey", [] { return LoadingManager::Instance().isLoading(); }, 5);
    // The death falls into the loading that has just begun, so it has to be undone by the arrival.
    Die();
    Me().Await("its death", [] { return Hero().Dead(); });
    Me().Await("the arrival", [] { return !Controller().IsTeleporting(); });
    Me().Wait(1);
    EXPECT_FALSE(Hero().Dead());
}

TEST_F(PlayedMissionsTest, OneOfAnotherZoneWaits) {
    Begin(Village);
    Tutorials().SetAutoTutorial(Tutorials().FindTutorial(Village));
    EXPECT_FALSE(AutoPlay().HasAutoPlay());
    // The mission is remembered as paused instead of being started. Resuming keeps it while the
    // character is in the wrong zone, and so does clearing the automatic mission.
    ASSERT_TRUE(Tutorials().pauseTutorial);
    Tutorials().ResumeTutorial();
    EXPECT_TRUE(Tutorials().pauseTutorial) << "it is not there yet";
    Tutorials().SetAutoTutorial(nullptr);
    EXPECT_TRUE(Tutorials().pauseTutorial) << "something else comes in between";
}

TEST_F(PlayedMissionsTest, TheDeadReturnAtOnceAndBeginTheMissionAnew) {
    Skip("talk");
    Await("guide");
    Die();
    Me().Await("its death", [] { return Hero().Dead(); });
    // No button is pressed: during the tutorial the client asks for the return itself, and the
    // usual window for the dead stays away.
    Me().Await("its life", [] { return !Hero().Dead(); });
    EXPECT_FALSE(UIManager::Find<UIDeadInformation>());
    Skip("talk");
    Skip("guide");
    EXPECT_TRUE(Me().Sees("btn_attack"));
    EXPECT_TRUE(Controller().EnableMoveInput);

    // The server's own answer is held back so that the failure sent below is the one the client
    // gets.
    Conditions().ignored = {ePacketId::CS_Resurrection};
    Die();
    Me().Await("its death", [] { return Hero().Dead(); });
    Tell(SC_Resurrection{ePacketCommonResult::FailedMySpawnData});
    // Answers are allowed again before the button is pressed, or the second attempt would fail as
    // well.
    Conditions().ignored = {};
    Me().Await("btn_respawn");
    Me().Push("btn_respawn");
    Me().Await("its life", [] { return !Hero().Dead(); });
}

TEST_F(PlayedMissionsTest, WhomQuestsAndTheTutorialNeedIsMarkedForTheTutorial) {
    constexpr int32_t DailySlimes = 303;
    Begin(Slimes);
    QuestTargets& targets = Quests().Targets();
    // The tutorial mission alone gives slimes no quest marker. Once a quest wants them too, they
    // are marked as Main.
    EXPECT_EQ(targets.CheckUIMarkerQuestType(Slime), eUIMarkerQuestType::None);
    Hold({Quest(DailySlimes, eQuestState::Proceeding)});
    EXPECT_EQ(targets.CheckUIMarkerQuestType(Slime), eUIMarkerQuestType::Main);
    EXPECT_TRUE(QuestManager::CheckMainQuestHideByTutorial());
}

}
}
