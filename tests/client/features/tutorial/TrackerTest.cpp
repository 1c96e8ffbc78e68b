// How the tutorial speaks to the player, and its missions at the side of the HUD.

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/features/quests/UIHUDQuest.h"
#include "client/protocol/Teleport.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/tutorial/TutorialWorld.h"

namespace vanta {
namespace {

using enum eTutorialState;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;

class TutorialTrackerTest : public TutorialWorld {
protected:
    // Each test starts with MeetFerryman underway, its talk and guide finished and no request left
    // over.
    TutorialTrackerTest() {
        Skip("talk");
        Skip("guide");
        // Nobody walks to the ferryman.
        Tutorials().SetAutoTutorial(nullptr);
        TakeSent<CS_TutorialAction>();
    }

    // Starts the conversation directly, so the character need not stand beside the speaker. The
    // ASSERT leaves this helper alone and not the calling test.
    void TalkTo(int32_t tableId) {
        Screens().OnTalk(tableId);
        Me().Wait(0.5);
        ASSERT_TRUE(Talk());
    }
    static UIHUDQuest& Tracker() { return *UIManager::Instance().GetUI<UIHUDQuest>(); }
    static std::vector<int32_t> Listed() {
        std::vector<int32_t> ids;
        for (const Ref<UIHUDTutorialQuestCard>& card : Tracker().Object().FindAll<UIHUDTutorialQuestCard>()) {
            ids.push_back(card->Tutorial()->tutorialId);
        }
        return ids;
    }
    // The card must be listed; one that is missing would be dereferenced here.
    static std::string On(int32_t tutorialId, std::string_view key) {
        return Tracker().TryGetTutorialCard(tutorialId)->Element<Label>(key)->Text();
    }
};

TEST_F(TutorialTrackerTest, ALineLeftAloneEndsTheWholeDialogueIfThatSaysSo) {
    constexpr int Welcome = 9002;
    TableChanges tables;
    // Switches on, for this dialogue, that a line left alone moves on by itself.
    tables.Set(DataManager::Get<LoaderDialogueData>().GetDialogData(Welcome)->AutoStepActiveType, true);
    auto isHUDShown = [] { return UIManager::Instance().IsShowingCanvas(eUIDrawType::HUD); };
    EXPECT_TRUE(isHUDShown());
    TalkTo(Ferryman);
    EXPECT_FALSE(isHUDShown());
    EXPECT_TRUE(Me().Sees("obj_next")) << "two lines";
    // Together with the half second in TalkTo, the talk is still open after 3.5 seconds and closed
    // after 4.5. The first line running out ends both lines, not just itself.
    Me().Wait(3);
    EXPECT_TRUE(Talk());
    Me().Wait(1);
    EXPECT_FALSE(Talk());
    EXPECT_TRUE(isHUDShown());
    // A talk that ended by itself counts for the mission just as one that was read to the end.
    EXPECT_THAT(TakeSent<CS_TutorialAction>(),
                testing::Contains(Field(&CS_TutorialAction::actionType, eTutorialActionType::AddMissionCount)));
}

TEST_F(TutorialTrackerTest, TheBackKeySkipsAndWalkingAwayBreaksOff) {
    TalkTo(Ferryman);
    for (int i = 0; i < 2; ++i) {
        // Sends the character to a point 14 away from the ferryman while the talk is open.
        Controller().CommandMove(eMoveMethod::Normal, FindByRow(Ferryman)->Position() + Vector3{0, 0, 14});
        Me().Wait(0.1);
    }
    Me().Await("the end of the talk", [] { return !Talk(); }, 3.5);
    // Breaking off does not count as having spoken, whereas Escape below does, since it skips to
    // the end of the talk.
    EXPECT_THAT(TakeSent<CS_TutorialAction>(), IsEmpty());

    Me().Wait(3);
    TalkTo(Ferryman);
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_FALSE(Talk());
    EXPECT_FALSE(TakeSent<CS_TutorialAction>().empty());
}

TEST_F(TutorialTrackerTest, AMissionIsListedUntilItIsOver) {
    EXPECT_THAT(Listed(), ElementsAre(MeetFerryman));
    // Completion and successor come in one message, so the list must exchange the cards instead of
    // showing both for a while.
    Tell({{MeetFerryman, 1, Completed}, {Slimes, 0, Proceeding}});
    EXPECT_THAT(Listed(), ElementsAre(Slimes));
    EXPECT_EQ(On(Slimes, "txt_progress"), "슬라임 처치");
    Tell({{Slimes, 2, Proceeding}});
    // The count from the server over the number required: 2 of the 3 slimes.
    EXPECT_EQ(On(Slimes, "txt_number_0"), "(2/3)");

    Me().Await("the notice", [] {
        Ref<UITutorialQuestCompletePopup> notice = Reward();
        // The notice must be open and fully faded in. Measuring from there keeps the time of the
        // fade out of the wait that follows.
        return notice && notice->Element<FadeGroup>("img_bg")->Alpha() == 1;
    });
    Me().Wait(3.6);
    EXPECT_FALSE(Reward()) << "the next lesson waits for it";
}

TEST_F(TutorialTrackerTest, ATouchLeadsThereAndAJourneyIsOffered) {
    Tell({{Slimes, 0, Proceeding}});
    Skip("talk");
    Skip("guide");
    auto touch = [&] {
        // A double touch counts as one.
        for (int i = 0; i < 2; ++i) Me().Tap(Tracker().TryGetTutorialCard(Slimes)->RectTransform());
        // Leaves time between two calls, so that the next touch is not taken for a part of this
        // double one.
        Me().Wait(0.6);
    };
    touch();
    EXPECT_TRUE(AutoPlay().IsTutorialAutoPlay(Slimes));
    EXPECT_TRUE(Me().Sees("eff_auto") && Me().Sees("btn_teleport"));
    // A second touch stops what the first began. If both halves of a double touch counted, they
    // would cancel each other and the checks above would fail.
    touch();
    EXPECT_FALSE(AutoPlay().HasAutoPlay());
    EXPECT_FALSE(Me().Sees("eff_auto") || Me().Sees("btn_teleport"));

    touch();
    // "무료" means free: the journey to a mission costs no gold.
    EXPECT_EQ(TextOf("lbl_gold"), "무료");
    Me().Push("btn_teleport");
    Me().Push("btn_yes");
    // Exactly one request may go out, and it must be of the tutorial's type rather than a paid
    // one.
    EXPECT_THAT(TakeSent<CS_Teleport>(), ElementsAre(Field(&CS_Teleport::type, eTeleportType::Tutorial)));
}

TEST_F(TutorialTrackerTest, ATouchOnTheMissionOfThePetShowsThePets) {
    constexpr int SummonPet = 10230;
    Tell({{SummonPet, 0, Proceeding}});
    Skip("talk");
    Skip("guide");
    Me().Wait(1);
    // This mission leads to a window instead of a place, so the touch has to open the pets by
    // itself.
    Me().Tap(Tracker().TryGetTutorialCard(SummonPet)->RectTransform());
    Me().Await("UIPetWindow", [&] { return Me().Sees("UIPetWindow"); }, 3);
}

}
}
