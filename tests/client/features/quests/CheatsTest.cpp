// What testers do to quests.

#include <gmock/gmock.h>

#include "client/features/quests/UIHUDQuest.h"
#include "client/features/quests/UIQuestCompletePopup.h"
#include "client/features/quests/UIScreenQuestTalkPortrait.h"
#include "client/ui/UIManager.h"
#include "tests/client/CheatLines.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/quests/QuestWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// A cheat either sends a line of text to the server, which `sent` collects, or goes by an ordinary
// quest request, which Asked() returns. Most tests look at both, so that a cheat which takes the
// wrong way is noticed.
class CheatsTest : public QuestWorld {
protected:
    enum { Stranger = 1, Slimes = 2, Horseshoes = 101 };

    // Empty while no dialogue is open, so the tests use it as a condition as well.
    static Ref<UIScreenQuestTalkPortrait> Talk() {
        return UIManager::Instance().GetActiveUI<UIScreenQuestTalkPortrait>();
    }
    static bool IsTracked(int questId) {
        return static_cast<bool>(UIManager::Find<UIHUDQuest>()->TryGetQuestCard(questId));
    }

    CheatLines sent;
};

// The player enters with the first main quest already held, and its target is the Elder.
TEST_F(CheatsTest, TheMainQuestTellsItsStateAndSummonsItsTargets) {
    Quests().CheatPrintQuests();
    AwaitText("[debug] 메인퀘스트 id - 1, title - ");
    Quests().CheatQuestTargetSummon();
    std::vector<std::string> lines = sent.Take();
    ASSERT_THAT(lines, SizeIs(2));
    EXPECT_EQ(lines[0], Format("summon {0} 1", Elder));
    EXPECT_TRUE(lines[1].starts_with(Format("systemmessage 유저_{0}_의_NPC_", MyName()))) << lines[1];
    // Looks for a second space after the one behind the command. There must be none: the whole
    // message has to be one word, with underscores for spaces.
    EXPECT_EQ(lines[1].find(' ', lines[1].find(' ') + 1), std::string::npos) << lines[1];

    Hold({Quest(Slimes, eQuestState::Proceeding)});
    Quests().CheatQuestTargetSummon();
    EXPECT_THAT(sent.Take(), ElementsAre(Format("summon {0} 1", Slime))) << "nobody wonders at a monster";
    // With no quest held, neither cheat has anything to send.
    Hold({});
    Quests().CheatPrintQuests();
    Quests().CheatQuestTargetSummon();
    EXPECT_THAT(sent.Take(), IsEmpty());
}

// The id of a dialogue is enough, no quest is needed. Skipping it must not send what skipping a
// quest's own dialogue would.
TEST_F(CheatsTest, AnyDialogueCanBeTriedAndChangesNothing) {
    IgnoreRequests();
    QuestManager::CheatQuestPortrait(21);
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); });
    Me().Push("btn_skip");
    EXPECT_FALSE(Talk());
    QuestManager::CheatQuestPortrait(9999);
    AwaitText("없는 quest portrait 데이터. id - 9999");
    EXPECT_FALSE(Talk());
    EXPECT_THAT(Asked(), IsEmpty());
    EXPECT_THAT(TakeSent<CS_QuestTalkAction>(), IsEmpty());
}

TEST_F(CheatsTest, ResettingAndJumpingForgetAllUntilTheServerTellsAnew) {
    ASSERT_TRUE(IsTracked(Stranger));
    // Empties what was sent on entering, so that the counts below are of the cheat alone.
    TakeSent<CS_QuestInfo>();
    Quests().CheatQuestJump(Slimes);
    EXPECT_THAT(sent.Take(), ElementsAre("jumpquest 2"));
    EXPECT_FALSE(Quests().FindMyQuest(Stranger) || IsTracked(Stranger));
    // The quests are forgotten at once but asked for later: nothing after 0.8 seconds, one request
    // by 1.3. The server answers here, so requests must not be ignored in this test.
    Me().Wait(0.8);
    EXPECT_THAT(TakeSent<CS_QuestInfo>(), IsEmpty());
    Me().Wait(0.5);
    EXPECT_THAT(TakeSent<CS_QuestInfo>(), SizeIs(1));
    EXPECT_TRUE(Quests().FindMyQuest(Stranger) && IsTracked(Stranger));

    // A reset has to drop the automatic quest too, so there must be one to drop.
    Quests().SetAutoQuest(Quests().FindMyQuest(Stranger));
    Quests().CheatQuestReset();
    EXPECT_THAT(sent.Take(), ElementsAre("resetquest"));
    EXPECT_FALSE(Quests().FindMyQuest(Stranger) || Quests().GetCurrentAutoQuest());
    Me().Wait(0.3);
    EXPECT_THAT(TakeSent<CS_QuestInfo>(), SizeIs(1));
    EXPECT_TRUE(Quests().FindMyQuest(Stranger));
}

TEST_F(CheatsTest, CompletingTakesAQuestOneStepFurther) {
    IgnoreRequests();
    Hold({Quest(Stranger, eQuestState::NeedAccept), Quest(Horseshoes, eQuestState::Completed)});
    // Id 0 names no quest, yet one request goes out: of the two held, only Stranger still waits to
    // be accepted.
    Quests().CheatQuestComplete(0);
    Me().Wait(0.1);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqAccept));
    // A quest that is over and one that is not held both send nothing.
    Quests().CheatQuestComplete(Horseshoes);
    Quests().CheatQuestComplete(404);
    EXPECT_THAT(sent.Take(), IsEmpty());

    Change(Quest(Stranger, eQuestState::Proceeding));
    Quests().CheatQuestComplete(Stranger);
    EXPECT_THAT(sent.Take(), ElementsAre("completequest 1"));
}

TEST_F(CheatsTest, CompletingOneWhoseGoalsAreReachedPlaysItsLastDialogue) {
    IgnoreRequests();
    Hold({Quest(Stranger, eQuestState::RewardAndComplete)});
    Quests().Talk().ShowNextPortrait();
    Quests().CheatQuestComplete(Stranger);
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); });
    Me().Push("btn_skip");
    // Here the dialogue leads to the usual request, and no cheat line is sent.
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqTalkComplete));
    EXPECT_THAT(sent.Take(), IsEmpty());

    TableChanges tables;
    // No dialogue has the id 9999. The request above got no reply, so the quest is still at
    // RewardAndComplete, and the cheat must now fall back on its line to the server.
    tables.Set(Quests().FindMyQuest(Stranger)->Data().EndDialogueId, 9999);
    Quests().CheatQuestComplete(Stranger);
    EXPECT_THAT(sent.Take(), ElementsAre("completequest 1"));
    AwaitText("포트레이트 데이터가 없는 퀘스트 컴플리트 요청. questId - 1");
}

TEST_F(CheatsTest, CompletingFirstClosesWhatSpeaksOfAQuest) {
    IgnoreRequests();
    QuestManager::CheatQuestPortrait(21);
    Me().Await("the talk", [] { return static_cast<bool>(Talk()); });
    // While a dialogue is open, the call only closes it. Completing the quest takes another call.
    Quests().CheatQuestComplete(Stranger);
    Me().Wait(0.1);
    EXPECT_FALSE(Talk());
    EXPECT_THAT(sent.Take(), IsEmpty());
}

}
}
