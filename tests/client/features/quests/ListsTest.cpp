// The lists of the quest window, filled with what the server tells.

#include <string>
#include <vector>

#include "client/features/quests/UICardQuestList.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/protocol/Tutorial.h"
#include "client/ui/UIManager.h"
#include "tests/client/features/quests/QuestWorld.h"

namespace vanta {
namespace {

using enum eQuestState;

class QuestListsTest : public QuestWorld {
protected:
    // With requests ignored, the lists change only by what a test tells.
    QuestListsTest() { IgnoreRequests(); }

    static UIQuestWindow& Window() { return *UIManager::Instance().GetUI<UIQuestWindow>(); }
    static ReusableScrollRect& List(std::string_view key = "sr_questlist") {
        return *Window().Element<ReusableScrollRect>(key);
    }
    // The menu is a plain index for the story and an eMissionMenu for missions; both are cast to
    // the slot's place in the left tab. The top tab is chosen first, because it decides what the
    // left one holds.
    template <class Menu>
    void Open(eQuestTopbarList tab, Menu menu) {
        UIManager::Instance().ShowUI<UIQuestWindow>();
        Window().OnClickTopbar(tab);
        Me().Wait(0.3);
        Me().Tap(*List("sr_lefttab").GetSlot(static_cast<int>(menu)));
        Me().Wait(0.3);
    }

    // Each entry ends with a space, as in "3:Proceeding ", so the expected texts do too.
    static std::string Describe(const QuestListEntry& entry) {
        return Format("{0}:{1} ", entry.quest->questId, entry.state);
    }
    // Reads the data behind the list and not its cards, so an entry needs no visible card to be
    // counted.
    static std::string Listed() {
        std::string text;
        for (const ListData& entry : List().GetDataList()) text += Describe(*entry.Get<QuestListEntry>());
        return text;
    }
    // Inactive cards are passed over, as they may still carry the id of a quest they showed
    // before. Without a match it throws, which fails the test with the id in its message.
    static UICardQuestList& Card(int questId) {
        for (const auto& card : List().reusableContent().GetSlotObjectList<UICardQuestList>()) {
            if (card->IsActive() && card->GetQuestId() == questId) return *card;
        }
        throw std::runtime_error(Format("there is no card of {0}", questId));
    }
    static bool Shows(int questId, std::string_view key) { return Card(questId).Element(key)->IsActive(); }
    static bool IsShown(std::string_view key) { return Window().Element(key)->IsActive(); }
    static std::string Read(std::string_view label) { return Window().Element<Label>(label)->Text(); }
};

// Only quest 3 is told. Quests 1 and 2 count as completed because they come before it, and 4 and 5
// are locked because they come after. The current quest leads the list, the later ones follow and
// the finished ones close it.
TEST_F(QuestListsTest, TheStoryIsOverUpToTheCurrentQuest) {
    Hold({Quest(3, Proceeding, {1, 2})});
    Open(eQuestTopbarList::Main, 0);
    EXPECT_EQ(Listed(), "3:Proceeding 4:Unknown 5:Unknown 1:Completed 2:Completed ");
    EXPECT_TRUE(Shows(3, "obj_select"));
    EXPECT_TRUE(Shows(4, "obj_lock"));
    EXPECT_FALSE(Shows(4, "btn_move"));
    std::string later;
    // These are the five quests after those in menu 0, all of them still to come.
    for (const auto& entry : QuestLists::GetMain(2)) later += Describe(*entry);
    EXPECT_EQ(later, "6:Unknown 7:Unknown 8:Unknown 9:Unknown 10:Unknown ");

    // The next one comes while the window is open.
    Change(Quest(3, Completed, {2, 3}));
    Change(Quest(4, Proceeding));
    // Quest 4 moves to the front and 3 joins the finished ones behind 2. The selection stays with
    // quest 3, so the details now show the cover of a completed quest.
    EXPECT_EQ(Listed(), "4:Proceeding 5:Unknown 1:Completed 2:Completed 3:Completed ");
    EXPECT_TRUE(Shows(3, "obj_select"));
    EXPECT_TRUE(IsShown("obj_reward_complete_cover"));
}

TEST_F(QuestListsTest, TheStoryIsLockedDuringTheTutorial) {
    constexpr int32_t MeetFerryman = 10010;
    // No main quest is held, so the list has to go by the tutorial, which is still proceeding: all
    // five are Unknown, none Completed.
    Hold({});
    Tell(SC_TutorialNotify{ePacketCommonResult::Success, {{MeetFerryman, 0, eTutorialState::Proceeding}}});
    Open(eQuestTopbarList::Main, 0);
    EXPECT_EQ(Listed(), "1:Unknown 2:Unknown 3:Unknown 4:Unknown 5:Unknown ");
    EXPECT_FALSE(IsShown("obj_reward_complete_cover"));
}

TEST_F(QuestListsTest, SoIsAChangeOfClass) {
    Hold({});
    Open(eQuestTopbarList::Mission, eMissionMenu::ClassChange);
    // With no step held, the list stays empty, and a notice takes the place of the details.
    EXPECT_EQ(Listed(), "");
    EXPECT_TRUE(IsShown("txt_noachieve"));
    EXPECT_FALSE(IsShown("obj_details"));
    Hold({Quest(201, Proceeding)});
    Open(eQuestTopbarList::Mission, eMissionMenu::ClassChange);
    // Holding the first step is enough to list the one after it as well.
    EXPECT_EQ(Listed(), "201:Proceeding 202:Unknown ");
    auto isReached = [](int step) {
        return QuestLists::GetMission(eMissionMenu::ClassChange)[step]->quest->GetDescription(0, false).IsReached();
    };
    EXPECT_FALSE(isReached(1));
    EXPECT_FALSE(IsShown("txt_noachieve"));

    Hold({Quest(202, Proceeding)});
    // Step 201 is no longer held, but its goal counts as reached because 202 comes after it.
    EXPECT_TRUE(isReached(0));

    // Claiming the last reward changes the class.
    Hold({Quest(201, Completed), Quest(202, RewardAndComplete, {3})});
    Open(eQuestTopbarList::Mission, eMissionMenu::ClassChange);
    EXPECT_EQ(Listed(), "202:RewardAndComplete 201:Completed ");
    // Drops the requests made so far, so that only the tap on the reward is seen below.
    Asked();
    Me().Tap(Card(202).Element<Button>("btn_reward")->Element());
    Me().Wait(0.1);
    // The last step has an action of its own, not the usual ReqRewardAndComplete.
    EXPECT_EQ(Asked(), std::vector{eQuestAction::ReqClassChangeAndComplete});
}

TEST_F(QuestListsTest, RewardsComeFirstAndWhatIsOverLast) {
    Hold({Quest(301, Completed), Quest(302, Proceeding), Quest(303, RewardAndComplete), Quest(304, Proceeding)});
    Open(eQuestTopbarList::Mission, eMissionMenu::Day);
    // Quest 304 is held too but is not listed under Day.
    EXPECT_EQ(Listed(), "303:RewardAndComplete 302:Proceeding 301:Completed ");
    Me().Tap(Card(302).RectTransform());
    EXPECT_TRUE(Shows(302, "obj_select"));
    EXPECT_FALSE(Shows(303, "obj_select"));

    // It stays selected in its new place.
    Change(Quest(302, RewardAndComplete));
    // Both have a reward waiting now, and within one state the lower id comes first: 302 before
    // 303.
    EXPECT_EQ(Listed(), "302:RewardAndComplete 303:RewardAndComplete 301:Completed ");
    EXPECT_TRUE(Shows(302, "obj_select"));
    EXPECT_TRUE(Shows(302, "btn_reward"));
    EXPECT_TRUE(Shows(302, "obj_reddot"));
    Change(Quest(302, Completed));
    // The same rule among the finished ones puts 302 behind 301.
    EXPECT_EQ(Listed(), "303:RewardAndComplete 301:Completed 302:Completed ");
    EXPECT_TRUE(Shows(302, "obj_select"));

    // A new day begins: other quests take their place.
    servers->game.Notify(SC_QuestReset{
        .isDailyReset = true, .questCategory = eQuestCategory::Mission, .questPacketList = {Quest(302, Proceeding)}});
    servers->game.Notify(SC_QuestStatistics{.result = ePacketCommonResult::Success,
                                            .questStatisticsPacketList = {{.groupRewardId = 31}}});
    Me().Wait(0.3);
    // The reset replaces the quests of its category, so 301 and 303 are gone although the packet
    // does not name them.
    EXPECT_EQ(Listed(), "302:Proceeding ");
    EXPECT_TRUE(Shows(302, "btn_move"));
}

TEST_F(QuestListsTest, TheSelectedQuestIsExplained) {
    Hold({Quest(3, Proceeding, {1, 3})});
    Open(eQuestTopbarList::Main, 0);
    EXPECT_EQ(Read("txt_details_title"), "<color=#E6923F>[메인]</color> 대낮의 울음소리");
    // The counts {1, 3} stand against totals of 2 and 3, so only the second goal gets its check
    // mark.
    EXPECT_EQ(Read("txt_goal_count0"), "(1 / 2)");
    EXPECT_EQ(Read("txt_goal_count1"), "(3 / 3)");
    EXPECT_FALSE(IsShown("obj_goal_check0"));
    EXPECT_TRUE(IsShown("obj_goal_check1"));
    EXPECT_FALSE(IsShown("obj_reward_complete_cover"));
    EXPECT_EQ(Window().Element("obj_reward_root")->ChildCount(), 4);

    Change(Quest(3, Proceeding, {2, 3}));
    EXPECT_TRUE(IsShown("obj_goal_check0"));
    Me().Tap(Card(1).RectTransform());
    // Quest 1 has a single goal, so the second row left from quest 3 must be hidden.
    EXPECT_FALSE(IsShown("obj_goal_root1"));
    EXPECT_TRUE(IsShown("obj_reward_complete_cover"));
}

}
}
