// The quests at the side of the HUD, and what a touch on one does.

#include <gmock/gmock.h>

#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/quests/UIHUDQuest.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/UITextInfiniteAutoScrollHelper.h"
#include "demo/server/Player.h"
#include "demo/server/Quests.h"
#include "demo/server/Zone.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/quests/QuestWorld.h"

namespace vanta {
namespace {

using enum eQuestState;
using testing::ElementsAre;
using testing::IsEmpty;

// The server only listens: each test tells what it would.
class TrackerTest : public QuestWorld {
protected:
    enum { Talk = 1, Slimes = 2, SlimesAndWolves = 3, Ruin = 5, Lore = 6, Miner = 7, Oath = 201, Daily = 301 };
    enum { Festival = 501, Market };
    // Heights of a card whose text takes one line and of one with two goals. A waiting reward is a
    // single line, so such a card shrinks back to OneGoal.
    static constexpr float OneGoal = 84;
    static constexpr float TwoGoals = 120;

    // No request is answered, so a quest changes only when a test says so through Hold or Change.
    // The empty list clears the tracker of what the player held at the start.
    TrackerTest() {
        IgnoreRequests();
        Hold({});
    }

    static UIHUDQuest& Tracker() { return *UIManager::Instance().GetActiveUI<UIHUDQuest>(); }
    // Dereferenced unchecked: the quest must be listed at this moment, or the test breaks off
    // here.
    static UIHUDQuestCard& Card(int32_t questId) { return *Tracker().TryGetQuestCard(questId); }

    // The pause lets the touch take effect, but it is too short for a second touch to undo the
    // first. Tests that want to end a quest by touching it again wait longer in between.
    void Touch(int32_t questId) {
        Me().Tap(Card(questId).RectTransform());
        Me().Wait(0.2);
    }

    static std::vector<int32_t> Listed() {
        std::vector<int32_t> ids;
        std::vector<Ref<UIHUDQuestCard>> cards = Tracker().Object().FindAll<UIHUDQuestCard>();
        for (const Ref<UIHUDQuestCard>& card : cards) ids.push_back(card->Quest()->questId);
        return ids;
    }
    // All that is read on a card but its title, and whether its height fits that.
    static std::string TextOf(int32_t questId) {
        std::string text;
        for (const Ref<Label>& label : Card(questId).Object().FindAll<Label>()) {
            if (label->Text().empty() || label->Object().Name().starts_with("txt_title")) continue;
            if (!text.empty()) text += ' ';
            text += label->Text();
        }
        return text;
    }
    // Each card carries its marks in several looks, told apart by a number at the end. Festival
    // with img_auto gives img_auto_1, Oath gives img_auto_2, and a main quest gives img_auto_0.
    // The comparison relies on the events having the highest ids.
    static bool Shows(int32_t questId, std::string_view mark) {
        int look = questId >= Festival ? 1 : questId == Oath ? 2 : 0;
        return Card(questId).Element(Format("{0}_{1}", mark, look))->IsActive();
    }
    // The quest that plays by itself has a mark, and no other one.
    static int32_t Played() {
        int32_t played = 0;
        for (int32_t id : Listed()) {
            // Several marks at once would yield a number that is no quest's id: 2 and 501 become
            // 2501. A comparison with one id thus also proves that no other card is marked, and 0
            // means none is.
            if (Shows(id, "img_auto")) played = played * 1000 + id;
        }
        return played;
    }
};

// Completed and daily quests are not listed, and the others are sorted by kind rather than by the
// order given. Of the counts {2, 1} the slimes are done and show no number, while one wolf out of
// three reads (1/3).
TEST_F(TrackerTest, EachKindOfQuestTellsWhatIsLeft) {
    Hold({Quest(Talk, Completed), Quest(SlimesAndWolves, Proceeding, {2, 1}), Quest(Festival, Proceeding),
          Quest(Oath, RewardAndComplete), Quest(Daily, Proceeding)});
    EXPECT_THAT(Listed(), ElementsAre(Oath, SlimesAndWolves, Festival));
    EXPECT_EQ(TextOf(SlimesAndWolves), "슬라임 처치 늑대 처치 (1/3)");
    EXPECT_TRUE(Card(SlimesAndWolves).Element("obj_main_check_done_0")->IsActive());
    EXPECT_FALSE(Card(SlimesAndWolves).Element("obj_main_check_done_1")->IsActive());
    EXPECT_EQ(Card(SlimesAndWolves).Height(), TwoGoals);
    EXPECT_EQ(TextOf(Oath), "눌러서 보상을 받으세요");
    EXPECT_TRUE(Shows(Oath, "img_complete"));

    Change(Quest(SlimesAndWolves, RewardAndComplete, {2, 3}));
    EXPECT_EQ(TextOf(SlimesAndWolves), "눌러서 보상을 받으세요");
    EXPECT_EQ(Card(SlimesAndWolves).Height(), OneGoal);
    Change(Quest(SlimesAndWolves, Completed, {2, 3}));
    EXPECT_THAT(Listed(), ElementsAre(Oath, Festival));
    // The card that showed the other one's reward.
    Change(Quest(Ruin, RewardAndComplete, {1}));
    EXPECT_THAT(Listed(), ElementsAre(Oath, Ruin, Festival));
    // Its reward waits too, but this quest keeps its own goal as text. A line left over from the
    // quest that had the card before would show up here.
    EXPECT_EQ(TextOf(Ruin), "폐허 살펴보기");
}

TEST_F(TrackerTest, BothGoalsOfAnEventHaveRoom) {
    const auto& rows = DataManager::Get<LoaderQuestData>();
    const QuestData& event = *rows.GetQuestData(Festival);
    TableChanges tables;
    // The event borrows the second goal of another quest, both its text and its event, since it
    // has only one by itself. An event shows its goals in a single label, so the card must grow
    // until both lines fit.
    tables.Set(event.QuestDesc2, rows.GetQuestData(SlimesAndWolves)->QuestDesc2);
    tables.Set(event.CallEvent2Id, rows.GetQuestData(SlimesAndWolves)->CallEvent2Id);
    Hold({Quest(Festival, Proceeding, {0, 0})});
    Ref<Label> goals = Card(Festival).Element<Label>("txt_progress_1");
    EXPECT_EQ(goals->Text(), "슬라임 처치\n늑대 처치");
    EXPECT_EQ(Card(Festival).Height(), TwoGoals);
    EXPECT_LE(goals->PreferredHeight(), goals->Element().Height());
    Change(Quest(Festival, RewardAndComplete, {3, 3}));
    EXPECT_EQ(Card(Festival).Height(), OneGoal);
}

// The card goes from a level that is missing, to an offer, to a quest that plays. While the level
// is missing a touch asks for nothing, and while an answer is due a second touch asks for nothing
// more.
TEST_F(TrackerTest, AQuestWaitsForTheLevelThatItNeeds) {
    PlayerInfo::Instance().TopLevel = 1;
    Hold({Quest(Lore, NeedAccept)});
    EXPECT_EQ(TextOf(Lore), "퀘스트 필요레벨 - 2");
    Touch(Lore);
    EXPECT_THAT(Asked(), IsEmpty());

    PlayerInfo::Instance().TopLevel = 2;
    // Setting TopLevel alone changes just the number. This notice is what makes the card read it
    // again.
    Hero().CharacterInfo.NotifyLevelup();
    EXPECT_EQ(TextOf(Lore), "눌러서 수락하세요");
    Touch(Lore);
    Touch(Lore);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqAccept)) << "once";
    Change(Quest(Lore, Proceeding));
    EXPECT_EQ(Played(), Lore);
    // Accepting has already started the quest. If this touch counted, it would end it again, and
    // Played() would be 0.
    Touch(Lore);
    EXPECT_EQ(Played(), Lore) << "so soon, a touch is still meant for the offer";
}

TEST_F(TrackerTest, WhatIsTooLongMovesAsSoonAsTheQuestIsAccepted) {
    const QuestData& quest = *DataManager::Get<LoaderQuestData>().GetQuestData(Lore);
    TableChanges tables;
    // Puts a longer text where the goal stands. The scrolling is checked right after the change,
    // with no pause by the test, so it must not wait for a later refresh.
    tables.Set(quest.QuestDesc1, quest.QuestAcceptDesc);
    Hold({Quest(Lore, NeedAccept)});
    Touch(Lore);
    Change(Quest(Lore, Proceeding));
    EXPECT_TRUE(Card(Lore).Element<UITextInfiniteAutoScrollHelper>("img_main_progress_mask_0")->IsPlaying());
}

// A touch on a quest at rest starts it, one on another quest switches over, and one on the quest
// that plays ends it.
TEST_F(TrackerTest, ATouchCarriesAQuestOutAndAnotherOneEndsThat) {
    Hold({Quest(Slimes, Proceeding), Quest(Festival, Proceeding)});
    Touch(Slimes);
    EXPECT_EQ(Played(), Slimes);
    Me().Wait(1);
    EXPECT_TRUE(Controller().AutoPlay().IsQuestAutoPlay() && Hero().Loco.IsMoving());
    Touch(Festival);
    EXPECT_EQ(Played(), Festival);
    Me().Wait(0.5);
    Touch(Festival);
    EXPECT_EQ(Played(), 0);
    EXPECT_FALSE(Controller().AutoPlay().HasAutoPlay());

    Me().Wait(0.5);
    // Tapped directly, without the pause in Touch. If both taps counted, the second would end what
    // the first began and nothing would play.
    for (int i = 0; i < 2; ++i) Me().Tap(Card(Slimes).RectTransform());
    EXPECT_EQ(Played(), Slimes) << "a double tap counts as one";
}

TEST_F(TrackerTest, ATouchAlsoEndsOneThatLeadsToItsMonsters) {
    TableChanges tables;
    tables.Set(DataManager::Get<LoaderQuestData>().GetQuestData(Festival)->AutoQuestActiveType,
               eAutoQuestActiveType::QuestUIAutoMonsterKill);
    Hold({Quest(Festival, Proceeding)});
    Touch(Festival);
    EXPECT_EQ(Played(), Festival);
    Me().Wait(1);
    Touch(Festival);
    EXPECT_EQ(Played(), 0);
    // The mark is gone at once, but the hunt could start anew a moment later. The check is
    // repeated after a while to show that the hero really stands still.
    Me().Wait(1);
    EXPECT_FALSE(Controller().AutoPlay().HasAutoPlay() || Hero().Loco.IsMoving());
}

// The quest has neither a zone nor a teleport to head for. Its window must open without the
// message about missing zone data, and it must not stay on as the automatic quest.
TEST_F(TrackerTest, AQuestWithoutAPlaceOnlyOpensItsWindow) {
    const QuestData& quest = *DataManager::Get<LoaderQuestData>().GetQuestData(Festival);
    TableChanges tables;
    tables.Set(quest.AutoQuestActiveType, eAutoQuestActiveType::Inventory);
    tables.Set(quest.MoveZoneId, 0);
    tables.Set(quest.MoveTeleportId, 0);
    Hold({Quest(Festival, Proceeding)});
    Touch(Festival);
    Me().Wait(0.5);
    EXPECT_TRUE(Shown<UIWidgetInventory>());
    EXPECT_FALSE(ShowsText("존 데이터 없음"));
    EXPECT_EQ(Played(), 0);
    EXPECT_FALSE(Quests().GetCurrentAutoQuest());
}

// The finger goes down on one card, and the list shifts before it is lifted. The release then
// falls on Festival, which was not there when the touch began, so neither quest may start.
TEST_F(TrackerTest, ATouchIsForTheQuestThatWasThere) {
    Hold({Quest(Market, Proceeding)});
    Me().Press(Card(Market).RectTransform());
    Change(Quest(Festival, Proceeding));
    ASSERT_THAT(Listed(), ElementsAre(Festival, Market)) << "it has taken the other one's place";
    Me().Release();
    EXPECT_EQ(Played(), 0);
}

// Claiming the reward of a quest that does not play leaves the one that plays alone. Claiming the
// played one's own reward passes automatic play on to the quest that follows it.
TEST_F(TrackerTest, ARewardBringsTheNextQuestAlong) {
    Hold({Quest(Slimes, Proceeding), Quest(Festival, RewardAndComplete, {3})});
    Touch(Slimes);
    Touch(Festival);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqRewardAndComplete));
    EXPECT_EQ(Played(), Slimes) << "what plays goes on";

    Change(Quest(Slimes, RewardAndComplete, {3}));
    EXPECT_EQ(Played(), 0);
    Touch(Slimes);
    Touch(Slimes);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqRewardAndComplete)) << "once";
    // The network stalls.
    Me().Wait(7);
    Change(Quest(Slimes, Completed, {3}));
    Change(Quest(SlimesAndWolves, Proceeding, {0, 0}));
    EXPECT_EQ(Played(), SlimesAndWolves);
    EXPECT_THAT(Listed(), ElementsAre(SlimesAndWolves, Festival));

    Change(Quest(SlimesAndWolves, RewardAndComplete, {2, 3}));
    Touch(SlimesAndWolves);
    // A refusal carries no real state. The card has to keep the reward it showed, and the request
    // must no longer count as under way, or the touch below could not ask again.
    Change(Quest(SlimesAndWolves, Unknown), ePacketCommonResult::InventoryFull);
    EXPECT_EQ(TextOf(SlimesAndWolves), "눌러서 보상을 받으세요") << "the bag is full";
    Asked();
    Me().Wait(1);
    Touch(SlimesAndWolves);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqRewardAndComplete)) << "there is room now";
    Change(Quest(SlimesAndWolves, Completed, {2, 3}));
    EXPECT_TRUE(Quests().GetCurrentAutoQuest());
    // With no next quest in sight, the completed one stays the automatic quest for a while, in
    // case the successor arrives late, and is then dropped.
    Me().Wait(6);
    EXPECT_FALSE(Quests().GetCurrentAutoQuest()) << "none has followed";
}

TEST_F(TrackerTest, AQuestElsewhereOffersTheJourney) {
    // Given by the server itself rather than by Hold, as this journey needs the server to take
    // part: the hero dies, comes back and changes zones.
    demo::Quests(ServerPlayer()).Give(Miner);
    Me().Wait(0.2);
    EXPECT_FALSE(Shows(Miner, "btn_teleport"));
    Touch(Miner);
    EXPECT_TRUE(Shows(Miner, "btn_teleport"));
    Die();
    Me().Push("btn_respawn");
    Me().Await("life", [] { return !Hero().Dead(); });
    Me().Wait(2);
    EXPECT_TRUE(Shows(Miner, "btn_teleport")) << "the quest still waits for its zone";
    Me().Push("btn_teleport_0");
    Me().Push("btn_yes");
    Me().Await("the cave", [] { return SceneLoader::Instance().CurrentZoneId() == 3; });
    Me().AwaitZone();
    // The touch from before the journey still counts. Nobody touches the card again in the new
    // zone, and automatic play must resume there by itself.
    Me().Await("the way there", [] { return Controller().AutoPlay().IsQuestAutoPlay(); });
}

TEST_F(TrackerTest, WhatInterruptsAQuestLeavesItsCardRight) {
    Hold({Quest(Slimes, Proceeding), Quest(Festival, Proceeding)});
    Touch(Festival);
    // A new list without the quest that plays. It must vanish from the tracker and also stop
    // steering the hero.
    Hold({Quest(Slimes, Proceeding)});
    EXPECT_THAT(Listed(), ElementsAre(Slimes)) << "it is gone";
    EXPECT_FALSE(Quests().GetCurrentAutoQuest() || Controller().AutoPlay().HasAutoPlay());

    Touch(Slimes);
    Reconnect();
    // Either outcome is accepted, as long as the mark on the card agrees with what the hero does.
    // After death, in contrast, automatic play must be over.
    EXPECT_EQ(Played(), Controller().AutoPlay().IsQuestAutoPlay() ? Slimes : 0) << "a cut connection";

    Die();
    Me().Push("btn_respawn");
    Me().Await("life", [] { return !Hero().Dead(); });
    Me().Wait(2);
    EXPECT_EQ(Played(), 0) << "death";
    EXPECT_FALSE(Controller().AutoPlay().HasAutoPlay());
}

}
}
