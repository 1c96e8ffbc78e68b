/*
 * Opens the quest journal through the menu as a player would, and checks what its tabs, menu and
 * list show as quests change. Tabs and menu are each boiled down to one line of text with marks
 * for selection, red dot and lock, so a single comparison also catches an entry too many or a dot
 * in the wrong place. Quests arrive as notices from the server or go straight into the quest
 * manager, and a short wait lets the window redraw before it is read. The helpers expect the
 * window to be open already, which the constructor sees to.
 */
#include <initializer_list>
#include <string>
#include <vector>

#include "client/features/quests/QuestManager.h"
#include "client/features/quests/UICardQuestNew.h"
#include "client/features/quests/UIQuestWindow.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// The journal of the veteran, as a player opens it.
class QuestWindowTest : public PlayWorld {
protected:
    QuestWindowTest() {
        Me().Push("btn_menu_Menu");
        Me().Push("btn_menu_Quest");
        // The window alone is not enough, as the tabs belong to a separate bar. Until that bar is
        // there with a visible tab, Tabs() is empty.
        Me().Await("the window", [] { return UIManager::Instance().GetActiveUI<UIQuestWindow>() && Tabs() != ""; });
        Me().Wait(0.5);
    }

    static UIQuestWindow& Window() { return *UIManager::Instance().GetActiveUI<UIQuestWindow>(); }
    static ReusableScrollRect& Menu() { return *Window().Element<ReusableScrollRect>("sr_lefttab"); }

    // The names of all tabs, and here of all entries of the menu. The selected one is in brackets, a red dot is a star,
    // and # is a lock.
    static std::string Tabs() {
        Ref<UITopStateBar> bar = UIManager::Instance().GetActiveUI<UITopStateBar>();
        std::string tabs;
        for (int i = 0; bar && i < UITopStateBar::TAB_MAX; ++i) {
            Ref<Toggle> tab = bar->Element<Toggle>(Format("tab_menu{0}", i));
            if (!tab->Object().IsActive()) continue;
            tabs += Mark(bar->Element<Label>(Format("lbl_menu{0}", i))->Text(), tab->IsOn(),
                         UITopStateBar::GetMenuRedDot(i), false);
        }
        return tabs;
    }
    static std::string Entries() {
        std::string entries;
        for (const auto& card : Menu().reusableContent().GetSlotObjectList<UICardQuestMenu>()) {
            if (!card->IsActive()) continue;
            auto shows = [&](std::string_view key) { return card->Element(key)->IsActiveSelf(); };
            entries += Mark(card->Element<Label>("txt_name_0")->Text(), shows("obj_select"), shows("obj_reddot"),
                            shows("obj_lock"));
        }
        return entries;
    }
    static std::string Mark(const std::string& name, bool isSelected, bool hasDot, bool isLocked) {
        // Each entry ends in a space, the last one too, which is why the expected texts do. A
        // dotted entry that is not selected reads "미션* ", a selected one "[요약]* ".
        return Format(isSelected ? "[{0}]{1}{2} " : "{0}{1}{2} ", name, hasDot ? "*" : "", isLocked ? "#" : "");
    }

    static int Listed() {
        // Counts the data behind the list and not its slots, so rows that are scrolled out of view
        // count too.
        return static_cast<int>(Window().Element<ReusableScrollRect>("sr_questlist")->GetDataList().size());
    }

    void Turn(int tab) {
        Me().Tap(Format("tab_menu{0}", tab));
        Me().Wait(0.3);
    }
    void Choose(int entry) {
        Me().Tap(*Menu().GetSlot(entry));
        Me().Wait(0.3);
    }
    // They are all that the player holds, and each has a reward that waits.
    void HoldDone(std::initializer_list<int> questIds, int mainQuest) {
        // The main quest is the only one still in progress, and the story's current episode
        // follows from it: with 7 it is the second.
        std::vector<QuestPacket> quests = {{mainQuest, eQuestState::Proceeding}};
        for (int id : questIds) quests.push_back({id, eQuestState::RewardAndComplete});
        // Nobody speaks of them.
        for (QuestPacket& quest : quests) quest.talkState = eQuestTalkState::TalkEnd;
        QuestManager::Instance().SetReceiveQuest(quests, mainQuest);
        Me().Wait(0.3);
    }
    UICardQuestGraph& Graph(int index) {
        Ref<ReusableScrollRect> graphs = Window().Element<ReusableScrollRect>("obj_statistics_specific");
        return *graphs->GetSlot(index)->Object().Get<UICardQuestGraph>();
    }
};

// The mission tab keeps its dot after the claim while the summary loses its own. The summary's dot
// thus stood for the monthly reward alone, not for the rewards that wait in other tabs.
TEST_F(QuestWindowTest, TheSummaryLeadsToTheRewardOfAMonth) {
    EXPECT_EQ(Tabs(), "[요약]* 메인 서브 미션* 길드 ");
    EXPECT_EQ(Entries(), "[전체] 메인 서브 미션* 길드 ");
    EXPECT_EQ(Window().Element<UICardQuestNew>("card_total_mission")->Element<Label>("txt_percentage")->Text(), "33%");

    Choose(static_cast<int>(eSummaryMenu::Mission));
    Me().Wait(0.5);
    EXPECT_FALSE(Graph(0).Element<Button>("btn_receive")->IsInteractable());
    EXPECT_EQ(Graph(2).Element<Label>("txt_percentage")->Text(), "100%");
    Me().Tap(*Graph(2).Element<Rectangle>("btn_receive"));
    Me().Wait(0.5);
    EXPECT_TRUE(Graph(2).Element("obj_receive_complete")->IsActive());
    EXPECT_FALSE(Graph(2).Element("btn_receive")->IsActive());
    EXPECT_EQ(Tabs(), "[요약] 메인 서브 미션* 길드 ");
    EXPECT_EQ(Entries(), "전체 메인 서브 [미션] 길드 ");
}

TEST_F(QuestWindowTest, TheStoryOpensAtItsEpisode) {
    Turn(1);
    EXPECT_EQ(Entries(), "[에피소드 1] 에피소드 2# ");
    // The second episode is still locked, so tapping it must leave the selection where it was.
    Choose(1);
    EXPECT_EQ(Entries(), "[에피소드 1] 에피소드 2# ");

    // The story tab is left before the main quest moves on, so that it opens anew and has to pick
    // the current episode by itself.
    Turn(2);
    HoldDone({}, 7);
    Turn(1);
    EXPECT_EQ(Entries(), "에피소드 1 [에피소드 2] ");
}

TEST_F(QuestWindowTest, AnEpisodeUnlocksWhenTheStoryReachesIt) {
    Turn(1);
    servers->game.Notify(
        SC_QuestAction{.result = ePacketCommonResult::Success, .questPacketData = {6, eQuestState::NeedAccept}});
    Me().Wait(0.3);
    // The lock goes while the tab is open, but the selection stays with the episode being read.
    EXPECT_EQ(Entries(), "[에피소드 1] 에피소드 2 ");
}

// The one quest sent replaces the three listed instead of joining them. It is still in progress,
// so the dot on the mission tab has to go as well.
TEST_F(QuestWindowTest, AResetReplacesWhatIsListed) {
    Turn(3);
    EXPECT_EQ(Listed(), 3);
    servers->game.Notify(SC_QuestReset{.isDailyReset = true,
                                       .questCategory = eQuestCategory::Mission,
                                       .questPacketList = {{302, eQuestState::Proceeding, {0}, {3021}}}});
    Me().Wait(0.5);
    EXPECT_EQ(Listed(), 1);
    EXPECT_EQ(Tabs(), "요약* 메인 서브 [미션] 길드 ");
}

TEST_F(QuestWindowTest, RedDotsLeadToEachReward) {
    // The first is of an episode that is over.
    HoldDone({1, 101, 104, 202, 403}, 7);
    EXPECT_EQ(Tabs(), "[요약]* 메인 서브* 미션* 길드* ");
    Turn(1);
    EXPECT_EQ(Entries(), "에피소드 1 [에피소드 2] ");
    Turn(2);
    EXPECT_EQ(Entries(), "[에피소드 1]* 에피소드 2* ");
    Turn(3);
    EXPECT_EQ(Entries(), "[일일] 주간 월간 전직* 기타 ");
    Turn(4);
    EXPECT_EQ(Entries(), "[일일] 주간* 월간 ");

    // The guild tab stays open while everything held is replaced. Dots of rewards no longer held
    // must disappear there and on the other tabs, and the story gets one for quest 8.
    HoldDone({8}, 7);
    EXPECT_EQ(Tabs(), "요약* 메인* 서브 미션 [길드] ");
    EXPECT_EQ(Entries(), "[일일] 주간 월간 ");
}

}
}
