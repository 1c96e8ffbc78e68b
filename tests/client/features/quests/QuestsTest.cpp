// What the client makes of the quests that the server tells it.

#include <set>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/protocol/Battle.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/ui/RedDotManager.h"
#include "demo/server/Quests.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/quests/QuestWorld.h"

namespace vanta {
namespace {

using enum eQuestState;
using testing::ElementsAre;
using testing::IsEmpty;

// The server only listens: each test tells what it would.
class QuestsTest : public QuestWorld {
protected:
    // Ids in the quest table. The tests rely on what its rows ask for: SlimesAndWolves, for
    // example, wants 2 slimes and 3 wolves.
    enum { Talk = 1, Slimes = 2, SlimesAndWolves = 3, Fangs = 4, Lore = 6, Miner = 7, Lake = 102, Oath = 201 };
    enum { DailyVale = 301, DailySlimes = 303, WeeklyBones = 305, GuildWolves = 401 };
    // The daily quests are counted together under this id in the statistics, with one reward for
    // the group.
    static constexpr int32_t DailyGroup = 31;

    QuestsTest() {
        IgnoreRequests();
        // The player enters with a quest from the server, so the list is emptied to let each test
        // start from nothing.
        Hold({});
    }

    // The loading has to be seen first, otherwise the zone being left could pass for the new one.
    // The last wait is for a player who exists and is ready, since automatic play is judged right
    // after.
    void Travel(eTeleportType type, int64_t target) {
        Controller().SendTeleport(type, target);
        Me().Await("the way out", [] { return LoadingManager::Instance().isLoading(); });
        Me().AwaitZone();
        Me().Await("the play", [] { return ZonePlayer::IsExistInstance() && Controller().IsReadyComplited(); });
    }
    std::vector<int32_t> Held() {
        std::vector<int32_t> ids;
        for (const auto& quest : Quests().GetQuests()) ids.push_back(quest->questId);
        return ids;
    }
};

TEST_F(QuestsTest, TheyAreListedInOrderAndBadRecordsAreDropped) {
    QuestPacket broken = Quest(Fangs, Proceeding, {0});
    // One count but no event to go with it makes the record unusable.
    broken.proceedingCallEventIdList.clear();
    Hold({Quest(DailyVale, Proceeding), Quest(Slimes, Completed, {3}), Quest(99999, Proceeding), broken,
          Quest(Oath, Proceeding), Quest(SlimesAndWolves, Proceeding, {1, 0}), QuestPacket{}});
    // Three records are dropped: the broken one, the one with an id that is not in the table and
    // the empty one. The order is not by id alone, as Oath with 201 stands before Slimes with 2.
    EXPECT_THAT(Held(), ElementsAre(Oath, Slimes, SlimesAndWolves, DailyVale));
    EXPECT_EQ(Quests().GetCurrentMainQuest()->questId, SlimesAndWolves);

    Change(Quest(SlimesAndWolves, Completed, {2, 3}));
    EXPECT_EQ(Quests().GetCurrentMainQuest()->questId, SlimesAndWolves) << "until another comes";
    Change(Quest(Fangs, NeedAccept));
    // A quest that was not held before is added at its place in the order, not at the end.
    EXPECT_THAT(Held(), ElementsAre(Oath, Slimes, SlimesAndWolves, Fangs, DailyVale));
    EXPECT_EQ(Quests().GetCurrentMainQuest()->questId, Fangs);
}

TEST_F(QuestsTest, GoalsTellHowFarTheyAre) {
    int32_t storyAsShown = 0;
    // The id of the main quest must be set before the event is raised, as windows redraw
    // themselves in answer to it. The subscription is kept in a variable so that it lasts through
    // the test.
    Subscription windows = Quests().OnQuestsChanged.Subscribe([&] { storyAsShown = Quests().mainQuestId; });
    Hold({Quest(SlimesAndWolves, Proceeding, {1, 3}), Quest(Talk, Completed, {0}),
          Quest(DailySlimes, RewardAndComplete)});
    EXPECT_EQ(storyAsShown, SlimesAndWolves);
    auto goal = [](int id, int index) {
        InstanceQuest::Ptr held = Quests().FindMyQuest(id);
        // A quest that is not held is described from a fresh instance, which knows only its id.
        // Its progress then follows from where the story stands.
        QuestGoal goal = (held ? held : InstanceQuest::CreateInstanceQuest(id))->GetDescription(index, true);
        return Format("{0} {1}/{2}", goal.text, goal.count, goal.total);
    };
    EXPECT_EQ(goal(SlimesAndWolves, 0), "슬라임 처치 1/2");
    EXPECT_EQ(goal(SlimesAndWolves, 1), "늑대 처치 3/3");
    // An index past the last goal gives an empty goal, not an error.
    EXPECT_EQ(goal(SlimesAndWolves, 2), " 0/0");
    EXPECT_EQ(goal(Talk, 0), "<color=orange>마렌 장로</color>에게 말 걸기 1/1") << "the story is past it";
    EXPECT_EQ(goal(Slimes, 0), "슬라임 처치 3/3") << "the same, and it is not held";
    EXPECT_EQ(goal(Fangs, 0), "늑대 송곳니 수집 0/3") << "it comes later";
    EXPECT_EQ(goal(DailySlimes, 0), "슬라임 처치 3/3") << "done, whatever was counted";
    // Each target is judged by its own goal: 3 of 3 wolves are done, but only 1 of 2 slimes.
    EXPECT_TRUE(Quests().FindMyQuest(SlimesAndWolves)->IsCompletedTaskTarget(Wolf));
    EXPECT_FALSE(Quests().FindMyQuest(SlimesAndWolves)->IsCompletedTaskTarget(Slime));
}

TEST_F(QuestsTest, ATalkCountsOnceEvenIfTheTableDoesNotSaySo) {
    TableChanges tables;
    Row<QuestData> talk = DataManager::Get<LoaderQuestData>().GetQuestData(Talk);
    // The table now asks for 0 talks, but the goal must still have a total of 1.
    tables.Set(DataManager::Get<LoaderEventTask>().GetEventData(talk->CallEvent1Id)->TaskValue1, 0);
    Hold({Quest(Talk, Proceeding)});
    EXPECT_EQ(Quests().FindMyQuest(Talk)->GetDescription(0, false).total, 1);
    Change(Quest(Talk, RewardAndComplete, {1}));
    EXPECT_TRUE(ShowsText("마렌 장로에게 말 걸기 (1/1)"));
    EXPECT_TRUE(Quests().FindMyQuest(Talk)->GetDescription(0, false).IsReached());
}

TEST_F(QuestsTest, TargetsAreMarkedWhileAnOpenQuestAsksForThem) {
    Hold({Quest(SlimesAndWolves, Proceeding, {0, 0}), Quest(DailySlimes, Proceeding)});
    QuestTargets& targets = Quests().Targets();
    EXPECT_EQ(targets.CheckUIMarkerQuestType(Slime), eUIMarkerQuestType::Main);

    SC_BattleEvent event{.result = ePacketCommonResult::Success};
    // The first record belongs to another character and would finish the quest if it were applied.
    // The second is the player's own: 2 of 2 slimes and 1 of 3 wolves, so only the wolves stay
    // marked for the main quest.
    event.questActionList = {{Hero().GetCharacterID() + 1, 31, Quest(SlimesAndWolves, RewardAndComplete, {2, 3})},
                             {Hero().GetCharacterID(), 31, Quest(SlimesAndWolves, Proceeding, {2, 1})}};
    Tell(event);
    EXPECT_EQ(targets.GetQuestTargetTypeFlag(Slime), eQuestTargetFlag::SubQuest) << "the daily quest still asks for it";
    EXPECT_EQ(targets.CheckUIMarkerQuestType(Slime), eUIMarkerQuestType::None);
    EXPECT_EQ(targets.CheckUIMarkerQuestType(Wolf), eUIMarkerQuestType::Main);

    // The reset brings no quests, so the daily one goes away and with it the last that asked for
    // slimes.
    Tell(SC_QuestReset{.isDailyReset = true, .questCategory = eQuestCategory::Mission});
    EXPECT_FALSE(targets.IsQuestTarget(Slime));
}

TEST_F(QuestsTest, AResetTakesTheRewardsOfItsPeriodAlong) {
    Hold({Quest(DailyVale, RewardAndComplete, {5}), Quest(GuildWolves, Proceeding), Quest(Slimes, Proceeding)});
    // The automatic quest is one of those that the reset takes away, so it has to be cleared as
    // well.
    Quests().SetAutoQuest(Quests().FindMyQuest(GuildWolves));
    EXPECT_THAT(RedDotManager::Instance().RewardQuestList(), ElementsAre(DailyVale));
    Tell(SC_QuestStatistics{ePacketCommonResult::Success, 0, {{DailyGroup, eQuestStatState::RewardAndComplete, 3}}});

    Tell(SC_QuestReset{.isMissionReset = true,
                       .questCategory = eQuestCategory::Mission,
                       .questPacketList = {Quest(DailySlimes, Proceeding)}});
    // The daily and the guild quest are gone, the story stays, and the quest from the packet is
    // added.
    EXPECT_THAT(Held(), ElementsAre(Slimes, DailySlimes));
    EXPECT_THAT(RedDotManager::Instance().RewardQuestList(), IsEmpty());
    EXPECT_FALSE(Quests().GetCurrentAutoQuest());
    // No group has begun.
    Tell(SC_QuestStatistics{.result = ePacketCommonResult::Success});
    EXPECT_THAT(RedDotManager::Instance().RewardQuestStatList(), IsEmpty());
}

TEST_F(QuestsTest, EachRequestWaitsForItsOwnReply) {
    Hold({Quest(Talk, Proceeding), Quest(Lake, NeedAccept), Quest(Oath, Proceeding)});
    // True from a request until its reply, kept for each quest by itself.
    auto isWaiting = [](int id) { return Quests().FindMyQuest(id)->IsTalkPacketResultWaiting(); };
    Quests().RequestQuestAction(Talk, eQuestAction::ReqTalkComplete);
    Quests().RequestQuestAction(Lake, eQuestAction::ReqAccept);
    Quests().RequestQuestAction(Oath, eQuestAction::ReqRewardInfo);
    Quests().RequestQuestAction(Miner, eQuestAction::ReqAccept);
    Me().Wait(0.1);
    EXPECT_EQ(Asked().size(), 3u) << "none for a quest that is not held";
    // Asking what the reward is does not make the quest wait, unlike accepting or completing it.
    EXPECT_FALSE(isWaiting(Oath));

    Change(Quest(Lake, Proceeding));
    EXPECT_FALSE(isWaiting(Lake));
    EXPECT_TRUE(isWaiting(Talk));
    // Ends the waiting without a reply, or the quest would stay blocked for good.
    GiveUpReplies();
    EXPECT_FALSE(isWaiting(Talk)) << "no reply has come";
}

TEST_F(QuestsTest, ARefusalTellsWhyAndEndsTheAutomaticWay) {
    Hold({Quest(Slimes, RewardAndComplete, {3})});
    InstanceQuest::Ptr quest = Quests().FindMyQuest(Slimes);
    Quests().SetAutoQuest(quest);
    Quests().CheckAndReqRewardAndComplete(Slimes);
    // The quest in a refusal comes with the state Unknown. It must not overwrite the held one,
    // which can still be claimed once there is room.
    Change(Quest(Slimes, Unknown), ePacketCommonResult::InventoryFull);
    EXPECT_FALSE(quest->IsTalkPacketResultWaiting());
    EXPECT_FALSE(Quests().GetCurrentAutoQuest());
    EXPECT_FALSE(Controller().AutoPlay().HasAutoPlay());
    EXPECT_EQ(quest->state, RewardAndComplete);

    Asked();
    // This result is not treated as a refusal: the talk is already done, so the client goes
    // straight on to claim the reward.
    Change(Quest(Slimes, Unknown), ePacketCommonResult::CompletedTalkQuest);
    EXPECT_THAT(Asked(), ElementsAre(eQuestAction::ReqRewardAndComplete));
}

TEST_F(QuestsTest, AQuestOfAnotherZoneWaitsUntilThePlayerIsThere) {
    // Hold tells only the client, so the server is given the quest separately.
    demo::Quests(ServerPlayer()).Give(Miner);
    Hold({Quest(Talk, Proceeding), Quest(Miner, Proceeding)});
    Quests().ProcessQuestAction(eAutoQuestActiveType::None, Quests().FindMyQuest(Talk), nullptr);
    EXPECT_TRUE(Controller().AutoPlay().IsQuestAutoPlay());
    // Miner's place is in another zone. It becomes the automatic quest but cannot start yet, and
    // the play for Talk must stop meanwhile.
    Quests().SetAutoQuest(Quests().FindMyQuest(Miner));
    EXPECT_FALSE(Controller().AutoPlay().HasAutoPlay()) << "the former one goes on";
    Controller().PlayReady();
    EXPECT_FALSE(Controller().AutoPlay().HasAutoPlay()) << "its place is not here";

    // Neither a refusal for another quest nor switching the automatic battle on and off may make
    // the client forget Miner, which still waits at the end of the test.
    Change(Quest(Talk, Unknown), ePacketCommonResult::InventoryFull);
    for (bool isOn : {true, false}) {
        Me().Push("btn_auto");
        EXPECT_EQ(Controller().AutoPlay().IsBattleAutoPlay(), isOn);
    }
    constexpr int32_t WayToTheTrial = 31;
    Travel(eTeleportType::Fixed, WayToTheTrial);
    EXPECT_FALSE(Controller().AutoPlay().HasAutoPlay()) << "nor is it there";

    // This way leads to the zone of Miner too, and on arrival its automatic play starts without
    // another request.
    Travel(eTeleportType::Quest, WeeklyBones);
    ASSERT_TRUE(Controller().AutoPlay().IsQuestAutoPlay());
    EXPECT_EQ(Quests().GetCurrentAutoQuest()->questId, Miner);
}

TEST_F(QuestsTest, AQuestThatWaitsForItsZoneMayBeOverAfterALostConnection) {
    Hold({Quest(Miner, Proceeding)});
    Quests().SetAutoQuest(Quests().FindMyQuest(Miner));
    // Being told all quests again stands for a new connection. The automatic quest survives this
    // while it is open and is dropped once it comes back as completed.
    Hold({Quest(Miner, Proceeding)});
    EXPECT_TRUE(Quests().GetCurrentAutoQuest());
    Hold({Quest(Miner, Completed)});
    EXPECT_FALSE(Quests().GetCurrentAutoQuest());
}

TEST_F(QuestsTest, GroupsTellTheirShareAndTheirReward) {
    Hold({Quest(Fangs, Proceeding)});
    QuestStatistics& statistics = Quests().Statistics();
    // The story stands at quest 4, so 3 of the 5 in the first group are over, which gives 0.6.
    // Group 0 stands for the whole story: 3 of 10 give 0.3.
    EXPECT_FLOAT_EQ(statistics.GetMainQuestCompletePercent(1), 0.6f) << "three of five";
    EXPECT_FLOAT_EQ(statistics.GetMainQuestCompletePercent(2), 0);
    EXPECT_FLOAT_EQ(statistics.GetMainQuestCompletePercent(0), 0.3f);
    Hold({Quest(Lore, Proceeding)});
    EXPECT_FLOAT_EQ(statistics.GetMainQuestCompletePercent(1), 1);

    auto tell = [&](eQuestStatState state) {
        Tell(SC_QuestStatistics{ePacketCommonResult::Success, 0, {{DailyGroup, state, 3}}});
    };
    // A reference, so the checks below see each change without fetching the set again.
    const std::set<int>& dots = RedDotManager::Instance().RewardQuestStatList();
    tell(eQuestStatState::RewardAndComplete);
    EXPECT_TRUE(dots.contains(DailyGroup));
    EXPECT_FLOAT_EQ(statistics.GetMissionQuestCompletePercent(eQuestCategory::Mission, eQuestSubCategory::Day), 1);
    tell(eQuestStatState::Completed);
    // The group's reward was taken just before, and the change of a single quest in it must not
    // bring the dot back.
    Change(Quest(DailyVale, Completed, {5}));
    EXPECT_FALSE(dots.contains(DailyGroup)) << "the reward has been taken";
}

}
}
