/*
 * Loads small quest, event, tutorial and achievement tables and checks both the links the loaders
 * build between rows and the messages they leave for broken ones. The fixture supplies the reward
 * and teleport rows that quests refer to, so a test adds only what it is about. A broken link is
 * reported, not fatal: the lookups still have to answer sensibly afterwards, and many checks cover
 * just that. Only a repeated key makes a load fail. Reading the messages also clears them, so each
 * check sees just those left since the previous one.
 */
#include "client/data/loaders/quest/LoaderAchievementData.h"
#include "client/data/loaders/quest/LoaderDialogueData.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/quest/LoaderQuestGroupReward.h"
#include "client/data/loaders/quest/LoaderQuestMissionReward.h"
#include "client/data/loaders/quest/LoaderQuestSchedule.h"
#include "client/data/loaders/quest/LoaderTutorialData.h"
#include "client/data/records/Character.h"
#include "client/data/records/Class.h"
#include "client/data/records/Item.h"
#include "client/data/records/Reward.h"
#include "client/data/records/Zone.h"
#include "tests/client/data/ClassRow.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

using enum eQuestCategory;
using enum eCharacterClass;

// Gives each test the side tables that quest rows point into, plus helpers that build and load
// quests, so that the messages a test expects come from its own rows.
class QuestTablesTest : public TableTest {
protected:
    // Confirm 1 pays something, 2 nothing; link 0 leads nowhere in particular.
    QuestTablesTest() {
        // A payment needs the whole path: confirm 1 leads to group 1, which leads to list 1.
        // Confirm 2 names no group, so a row that uses it exists but pays nothing.
        tables.Set<RewardConfirm>({{1, 1}, {2}});
        tables.Set<RewardGroup>({{.RewardGroupId = 1, .RewardListId01 = 1, .RewardListId01Rate = 1}});
        tables.Set<RewardList>({{1}});
        tables.Set<TeleportLinkData>({{0}});
    }

    // Those that name no reward get one.
    void LoadQuests(std::vector<QuestData> quests) {
        // Only 0 is replaced. A test that wants a reward error must name a wrong id such as -1 or
        // 8, which stays as it is.
        for (QuestData& quest : quests) quest.RewardConfirmId = quest.RewardConfirmId != 0 ? quest.RewardConfirmId : 1;
        tables.Load(quests);
    }

    // A main story quest. The links back and forward are given separately, so a test can make them
    // disagree.
    static QuestData Step(int id, int before, int next, int group = 0) {
        return {.QuestId = id, .QuestCategory = Main, .QuestGroupId = group, .PreQuestId = before, .LinkQuest = next};
    }
};

}

TEST_F(QuestTablesTest, TheMainStoryMustRunFromQuestOneToAnEnd) {
    // An empty text means the story is accepted. Sheet order does not matter, as the first case
    // shows. A predecessor that is in no row, like 7, passes, but one that exists and was not yet
    // visited does not: in the last case the walk goes from 1 to 2, and 2 asks for 3, which comes
    // only after it. The other cases are no quest 1, a link back to 1, a link to itself and a link
    // into a sub quest.
    const std::pair<std::vector<QuestData>, std::string> cases[] = {
        {{Step(2, 1, 0), Step(1, 0, 2)}, ""},
        {{Step(1, 0, 2), Step(2, 7, 0)}, ""},
        {{}, "!!! 다음 퀘스트를 검색했지만 없습니다 !!! questId - 1"},
        {{Step(1, 0, 2), Step(2, 1, 1)}, "!!! 이미 LinkQuest 로 등록된 퀘스트 입니다 !!! qustId - 1"},
        {{Step(1, 0, 1)}, "LinkQuestId 가 자기 자신의 questId 와 같을수 없습니다 !!! questId - 1"},
        {{Step(1, 0, 2), {.QuestId = 2, .QuestCategory = Sub}},
         "!!! 메인퀘 연결 검사 중, 다음퀘스트의 타입이 메인퀘가 아닙니다 !!! PreQuestId - 1, questId - 2"},
        {{Step(1, 0, 2), Step(2, 3, 3), Step(3, 0, 0)},
         "메인퀘 순차적 검사 도중 PreQuestId 의 퀘스트를 못찾았습니다!!! QuestId - 2 PreQuestId - 3"},
    };
    for (const auto& [quests, said] : cases) {
        LoadQuests(quests);
        // The whole text is compared, so a faulty story must leave exactly one message and a good
        // one none.
        EXPECT_EQ(tables.Said(), said.empty() ? "" : "LoaderQuestData :: " + said);
    }
}

TEST_F(QuestTablesTest, ALineLeadsBackToItsRootAndAGroupToItsFirstStep) {
    QuestData change{.QuestId = 20,
                     .QuestCategory = Mission,
                     .QuestSubCategory = eQuestSubCategory::Class,
                     .CheckClass = {3, 0, 99},
                     .RequireLevel = 5};
    QuestData open = Step(1, 0, 0, 1);
    open.CheckClass = {0, 3};
    // Groups 1 and 2 form one line, 1, 2, 3, 4. Quest 5 hangs on a missing quest 77. Quests 7 and
    // 8 point at each other, and 6 leads into that circle.
    LoadQuests({change, Step(4, 3, 0, 2), Step(3, 2, 0, 2), Step(2, 1, 0, 1), open, Step(5, 77, 0, 2), Step(6, 7, 0, 3),
                Step(7, 8, 0, 3), Step(8, 7, 0, 3)});
    // The circle is told once, though three quests run into it.
    EXPECT_EQ(tables.Said(), "LoaderQuestData : PreQuestId runs in a circle. questId:7");
    const auto& quests = Get<LoaderQuestData>();
    // Quest, root, rollback.
    const int cases[][3] = {{1, 1, 1}, {2, 1, 1}, {3, 1, 3}, {4, 1, 3}, {5, 0, 5}, {6, 0, 6}, {7, 0, 7}, {8, 0, 8}};
    for (auto [id, root, rollback] : cases) {
        EXPECT_EQ(std::pair(quests.GetRootQuestId(id), quests.GetRollbackQuestId(id)), std::pair(root, rollback)) << id;
    }
    // Roots are the quests without a predecessor, in sheet order. Quest 5 has no root but is not
    // one either, since it names a predecessor.
    EXPECT_THAT(Each(quests.GetRootQuestList(), &QuestData::QuestId), ElementsAre(20, 1));
    for (int id : {20, 4, 5}) quests.Check_RootQuest(*quests.GetQuestData(id));
    // Quests 20 and 4 have a root and stay silent.
    EXPECT_EQ(tables.Said(), "rootQuest가 없음.  questId:5");
    EXPECT_TRUE(quests.IsGroupFirstQuest(2, 3) && !quests.IsGroupFirstQuest(2, 4));
    // Level 5 meets the required 5 and level 4 does not. Quest 2 is refused because it is not a
    // root, and id 99, which has no row, is refused as well.
    for (auto [id, level, who, may] : {std::tuple{20, 5, Assassin, true},
                                       {20, 4, Assassin, false},
                                       {20, 5, Knight, false},
                                       {1, 1, Knight, true},
                                       {2, 1, Knight, false},
                                       {99, 1, Knight, false}}) {
        EXPECT_EQ(quests.IsEnableAcceptRootQuest(quests.GetQuestData(id), level, who), may) << id;
    }
}

TEST_F(QuestTablesTest, AQuestMustHaveAPlaceARewardAndTasksOfItsOwn) {
    constexpr auto Quest = eMainCategory::Quest;
    // Event 5 belongs to quest 1, event 6 is not a quest event, and event 7 names no quest.
    tables.Set<EventTask>({{.EventId = 5, .MainCategory = Quest, .TaskId = 1},
                           {.EventId = 6, .MainCategory = eMainCategory::Zone, .TaskId = 2},
                           {.EventId = 7, .MainCategory = Quest}});
    // Quest 1 is sound. Quest 2 shares its reward group and event 5 with quest 1, though its
    // category differs, and its link 3 has no row. Quest 3 has the same bad link, but as a guild
    // quest it gets no message about its place.
    LoadQuests({
        {.QuestId = 1, .QuestCategory = Main, .QuestGroupReward = 4, .CallEvent1Id = 5},
        {.QuestId = 2,
         .QuestCategory = Sub,
         .QuestGroupId = 9,
         .RewardConfirmId = -1,
         .QuestGroupReward = 4,
         .MoveTeleportId = 3,
         .CallEvent1Id = 5,
         .CallEvent2Id = 6},
        {.QuestId = 3,
         .QuestCategory = Guild,
         .AutoRewardType = true,
         .RewardConfirmId = 8,
         .MoveTeleportId = 3,
         .CallEvent1Id = -2},
    });
    // The order is part of the check: first come the faults found while quests are registered,
    // then the events that cannot be connected, and last the checks of each quest by turn. That is
    // why quests 2 and 3 show up twice.
    EXPECT_THAT(tables.Lines(),
                ElementsAre("LoaderQuestData : QuestGroupReward의 카테고리가 일치하지 않습니다. questId:2, "
                            "QuestGroupReward:4, QuestCategory:Sub",
                            "LoaderQuestData : callEventId가 중복해서 있습니다.. questId:2, callEventId:5",
                            "LoaderQuestData : EventId에 대한 task정보가 존재하지 않습니다 questId:3, callEventId:-2",
                            "LoaderEventTask::Connect() 해당 taskId에 대한 퀘스트 데이터가 존재하지 않음. EventId - 7",
                            "LoaderQuestData :: 퀘스트 수행지역 정보를 찾을 수 없습니다!! questCategory - Sub, questId "
                            "- 2, MoveTeleportId - 3",
                            "Quest 보상 설정 에러QuestId - 2, AutoRewardType - False, RewardConfirmId - -1",
                            "questId:2, callEventId:5 가 다른 퀘스트를 참조함 eventTask.TaskId:1 !!!",
                            "questId:2, callEventId:6 가 eMainCategory.Quest 가 아님 !!!",
                            "Quest 보상 설정 없음QuestId(3), AutoRewardType(True), rewardConfirmId(8)",
                            "questId:3, callEventId:-2 가 존재하지 않음 !!!"));
    const auto& quests = Get<LoaderQuestData>();
    // Where two quests claim the same event or reward group, the first keeps it: quest 1 has event
    // 5, and group 4 stays with Main.
    EXPECT_EQ(quests.GetQuestDataByEventId(5)->QuestId, 1);
    EXPECT_EQ(quests.GetCategoryByRewardGroup(4), Main);
    // Quest 2 names group 9, yet the group counts no quest and has no first one.
    EXPECT_EQ(quests.GetQuestGroupTotalCount(9), 0);
    EXPECT_FALSE(quests.IsGroupFirstQuest(9, 2));
    // A group without a reward gives 0 and leaves a message.
    EXPECT_EQ(quests.GetQuestGroupReward(5), 0);
    EXPECT_EQ(tables.Said(), "LoaderQuestData :: 퀘스트 보상이 없는 그룹. questGroupId - 5");
}

TEST_F(QuestTablesTest, SubQuestsAreListedUnderTheZoneOfTheExit) {
    constexpr auto Normal = eZoneType::Normal;
    // Zone 2 has its exit in zone 1 through link 1. Zone 4 has one through link 5, which points to
    // zone 99, and that has no row.
    tables.Set<ZoneSettingData>({{.Id = 1, .ZoneType = Normal},
                                 {.Id = 2, .ZoneType = Normal, .ExitTeleportId = 1},
                                 {.Id = 3, .ZoneType = eZoneType::UiDungeon},
                                 {.Id = 4, .ZoneType = Normal, .ExitTeleportId = 5}});
    tables.Set<TeleportLinkData>({{1, 0, 1}, {2, 0, 2}, {3, 0, 3}, {4, 0, 4}, {5, 0, 99}});
    auto sub = [](int id, int episode, int link) {
        return QuestData{.QuestId = id, .QuestCategory = Sub, .Episode = episode, .MoveTeleportId = link};
    };
    // Quest 10 goes to zone 2 and is filed under its exit, zone 1. Quest 13 goes to zone 1, which
    // has no exit, and stays there. Quest 11 stays under zone 4 because the exit leads nowhere.
    // Quest 12 is in a dungeon and quest 14 in no zone, so neither is listed.
    LoadQuests({sub(10, 3, 2), sub(11, 3, 4), sub(12, 1, 3), sub(13, 3, 1), sub(14, 0, 5)});
    EXPECT_THAT(tables.Said(), HasSubstr("the exit of zone 4 leads to no zone. questId:11"));
    const auto& quests = Get<LoaderQuestData>();
    EXPECT_THAT(quests.GetZoneSubQuests().Keys(), ElementsAre(1, 4));
    EXPECT_THAT(quests.GetEpisodeSubQuestList().Keys(), ElementsAre(3));
    // The order goes by zone before sheet: 10 and 13 under zone 1, then 11 under zone 4.
    EXPECT_THAT(Each(quests.GetEpisodeSubQuestList()[3], &QuestData::QuestId), ElementsAre(10, 13, 11));
    // Quest 12 counts here although its zone keeps it out of the lists above. Episode 0 of quest
    // 14 does not.
    EXPECT_THAT(quests.GetEpisodeSize(), ElementsAre(1, 3));
}

TEST_F(QuestTablesTest, TasksAreFoundByTheCharactersThatTheyAreAbout) {
    constexpr auto Quest = eMainCategory::Quest;
    tables.Set<CharacterBase>({{502}, {501}, {503}});
    // The -1 is passed over and 77 is reported as unknown. The 0 ends the list, so 503 behind it
    // is no target.
    tables.Set<MissionTargetGroup>({{1, 501, -1, 502, 77, 0, 503}, {2}});
    tables.Set<EventTask>({
        {.EventId = 1,
         .MainCategory = Quest,
         .TaskId = 1,
         .TaskValue2 = {0, 7},
         .InteractionEventCharacterId = {0, 503, 78},
         .KillEventTargetGroupId = 1},
        {.EventId = 2, .MainCategory = Quest, .TaskId = 1, .TaskValue2 = {0}, .InteractionEventCharacterId = {503, 79}},
        {.EventId = 3,
         .MainCategory = Quest,
         .TaskId = 1,
         .InteractionEventCharacterId = {503},
         .KillEventTargetGroupId = 2},
    });
    // The quest calls events 1 and 2. Event 3 names this quest as its task, but the quest does not
    // call it, which is the mismatch reported below.
    LoadQuests({{.QuestId = 1,
                 .QuestCategory = Main,
                 .SubType = eSubType::KillMonster,
                 .CallEvent1Id = 1,
                 .CallEvent2Id = 2}});
    EXPECT_THAT(
        tables.Lines("EventTask"),
        ElementsAre(
            "EventTask.KillEventCharacterId 에 없는 characterId 존재 - EventId:1, CharacterBaseId:77",
            "EventTask.InteractionEventCharacterId 에 없는 characterId 존재 - EventId:1, CharacterBaseId:78",
            "EventTask.TaskId(퀘스트관련 이벤트)와 questData.CallEventId의 연결이 잘못됨 - EventId:3, QuestId:1"));
    // A group that names no target is the same as no group.
    EXPECT_FALSE(Get<LoaderMissionTargetGroup>().GetMissionTargets(2));
    const auto& tasks = Get<LoaderEventTask>();
    auto ids = [](const RowList<EventTask>& rows) { return Each(rows, &EventTask::EventId); };
    EXPECT_THAT(ids(tasks.GetCharacterKillEventData(502)), ElementsAre(1));
    // Event 3 names character 503 too, but it is not connected to the quest and is left out.
    EXPECT_THAT(ids(tasks.GetCharacterInteractionEventData(503)), ElementsAre(1, 2));
    // An event that names the value wins: 7 stands in event 1. Nobody names 8, so the events that
    // hold a 0 answer, which are 1 and 2.
    EXPECT_THAT(ids(tasks.GetQuestExtData(eSubType::KillMonster, 7)), ElementsAre(1));
    EXPECT_THAT(ids(tasks.GetQuestExtData(eSubType::KillMonster, 8)), ElementsAre(1, 2));
    auto about = [&](eSubType kind) {
        return Each(tasks.FindHaveEventCharacters(kind, {1, 2, 0, 9}), &CharacterBase::Id);
    };
    // This kind looks at the kill targets, BuyItem at the characters talked to, and ItemTake at
    // neither. The result follows the character table, 502 before 501, not the target group.
    EXPECT_THAT(about(eSubType::ItemGain), ElementsAre(502, 501));
    EXPECT_THAT(about(eSubType::BuyItem), ElementsAre(503));
    EXPECT_THAT(about(eSubType::ItemTake), IsEmpty());
    // Id 0 means no event and misses silently; only 9 leaves a message. The lists above held a 9
    // as well and said nothing.
    EXPECT_FALSE(tasks.GetEventData(0) || tasks.GetEventData(9));
    EXPECT_EQ(tables.Said(), "이벤트데이터 오류!!! 없는 이벤트 id - 9");
}

TEST_F(QuestTablesTest, GroupsOfQuestsHaveRewardsAndSchedules) {
    constexpr auto Daily = eQuestScheduleType::Day;
    constexpr auto Missions = eQuestType::Mission;
    tables.Set<QuestGroupReward>({{1, Sub, 1, 0, 10}, {2, Sub, 1, 5, 11}, {3, Main, 1, 0, 12}, {4, Sub, 2, 6, 13}});
    tables.Set<QuestMissionReward>(
        {{1, {}, Missions, eQuestSubCategory::Day, 20}, {2, {}, Missions, eQuestSubCategory::Day, 21}});
    // Quest 3 has two schedules, 10 to 20 and 2 to 99. Schedule 4 names a quest without a row, and
    // schedule 5 names quest 1, which has no group reward.
    tables.Set<QuestSchedule>(
        {{1, 3, Daily, 10, 20}, {2, 4, Daily, 15, 30}, {3, 3, Daily, 2, 99}, {4, 9, Daily, 5, 6}, {5, 1, Daily, 5, 6}});
    LoadQuests({{.QuestId = 2, .QuestCategory = Sub},
                Step(1, 0, 0),
                {.QuestId = 3, .QuestCategory = Mission, .QuestGroupReward = 20},
                {.QuestId = 4, .QuestCategory = Mission, .QuestGroupReward = 21}});
    EXPECT_THAT(
        tables.Lines(),
        ElementsAre(
            "LoaderQuestSchedule :: 설정된 QuestDataId 가 유효하지 않음 !! QuestScheduleId:4, QuestDataId:9",
            "LoaderQuestSchedule :: 설정된 QuestGroupReward 가 유효하지 않음 !! QuestDataId:1, QuestGroupReward:0"));
    const auto& rewards = Get<LoaderQuestGroupReward>();
    EXPECT_EQ(rewards.GetMainQuestGroupReward(1)->Id, 3);
    // Rows 1 and 2 are both sub quest rewards of episode 1. This lookup takes the one with 0 in
    // its fourth column, while the id list below takes those with a number there.
    EXPECT_EQ(rewards.GetSubQuestGroupRewardByEpisode(1)->Id, 1);
    EXPECT_THAT(rewards.GetSubQuestGroupRewardIDs(1), ElementsAre(11));
    // Episode 0 asks for all episodes. The 10 of row 1 is missing here too, because of the 0 in
    // its fourth column.
    EXPECT_THAT(rewards.GetSubQuestGroupRewardIDs(0), ElementsAre(11, 13));
    EXPECT_THAT(Each(rewards.GetQuestDataByGroupRewardId(0), &QuestData::QuestId), ElementsAre(1, 2));
    // Both rows have the same type and subcategory, and the first one is kept.
    EXPECT_EQ(Get<LoaderQuestMissionReward>().GetQuestMissionReward(Missions, eQuestSubCategory::Day)->Id, 1);
    EXPECT_THAT(Each(Get<LoaderQuestMissionReward>().GetMissionQuestDataList(Mission, 21), &QuestData::QuestId),
                ElementsAre(4));
    const auto& schedules = Get<LoaderQuestSchedule>();
    EXPECT_THAT(schedules.GetMissionQuestIdList(Missions, Daily, 20), ElementsAre(3, 4));
    // Upper limits are inclusive, so quest 3 is listed at 20 but not at 21. Its second schedule
    // would reach to 99, but the first one decides.
    EXPECT_THAT(schedules.GetMissionQuestIdList(Missions, Daily, 21), ElementsAre(4));
    EXPECT_FALSE(schedules.CheckQuestMinLevel(Missions, Daily, 21));
    // Quest 9 has no row of its own, yet level 5 is let in.
    EXPECT_TRUE(schedules.CheckEnableQuest(9, 5));
    // The 2 comes from the second schedule of quest 3, so the lowest level is taken over schedules
    // that the lists above pass over.
    EXPECT_EQ(schedules.GetMinLevel(), 2);
}

TEST_F(QuestTablesTest, ATutorialStepFollowsAGroupThatItsClassCanHaveCleared) {
    // A step that is offered once its class has cleared the given group. It pays confirm 1, so it
    // causes no reward message.
    auto after = [](int id, int group, eCharacterClass who, int cleared) {
        return TutorialData{.Id = id,
                            .GroupId = group,
                            .CharacterClass = who,
                            .TutorialOfferMission = eTutorialOfferMission::ClearGroup,
                            .OfferMissionValue = cleared,
                            .RewardConfirmId = 1};
    };
    tables.Set<ClassData>({ClassRow(1, 11, 0)});
    tables.Set<DialogueData>({{0}, {1}});
    tables.Load<TutorialData>({
        {.Id = 1,
         .GroupId = 9,
         .CharacterClass = Knight,
         .TutorialOfferMission = eTutorialOfferMission::Login,
         .TutorialEnd = true},
        after(2, 2, TempleKnight, 9),
        after(3, 2, Wizard, 9),
        after(4, 2, Knight, 9),
        after(5, 3, Knight, 9),
        after(6, 4, None, 2),
        {.Id = 7, .GroupId = 5, .TutorialMissionType = eTutorialMissionType::Equip, .TypeCheckTableId = 8},
        {.Id = 8,
         .GroupId = 6,
         .TutorialMissionType = eTutorialMissionType::Crafting,
         .TeleportLinkData = 4,
         .TutorialEnd = true},
    });
    // Only the end of the text is compared. Step 8 pays nothing, like step 7, but it is marked as
    // an end and is told off only for its link.
    EXPECT_THAT(tables.Said(),
                testing::EndsWith("튜토리얼 보상 설정 오류!! TutorialDataId:7, RewardConfirmId:0\n"
                                  "튜토리얼 TypeCheckTableId가 존재하지 않음!! TutorialDataId:7, TypeCheckTableId:8\n"
                                  "텔레포트 링크 데이터가 잘못 되었음 TutorialData Id:8, TeleportLinkData:4"));
    const auto& steps = Get<LoaderTutorialData>();
    // Group 9 has a step for the Knight alone. The TempleKnight may follow it, but the Wizard gets
    // nothing although step 3 waits for him. Steps 4 and 5 both suit the Knight, and the later one
    // is taken. Step 6 is for no particular class, so the Archer gets it. An id of 0 stands for no
    // step.
    for (auto [group, who, id] : {std::tuple{9, TempleKnight, 2}, {9, Wizard, 0}, {9, Knight, 5}, {2, Archer, 6}}) {
        EXPECT_EQ(CellOf(steps.GetTutorialNextStepData(group, who), &TutorialData::Id), id);
    }
    // This is the group of the last step in the sheet, not the highest number, which would be 9.
    EXPECT_EQ(steps.GetLastTutorialGroupId(), 6);
    EXPECT_EQ(steps.GetDefaultTutorialDataList(Knight).size(), 1);
    // Dialogue 0 has a row but still counts as none.
    EXPECT_TRUE(Get<LoaderDialogueData>().GetDialogData(1) && !Get<LoaderDialogueData>().GetDialogData(0));
    // The two steps differ only in Id, so the clash comes from their other columns.
    EXPECT_THAT(FailureWith<TutorialData>({after(1, 2, Knight, 0), after(2, 2, Knight, 0)}), HasSubstr("row 2"));
}

TEST_F(QuestTablesTest, AnAchievementOfABrokenChainHasNoRoot) {
    auto link = [](int id, int before) {
        return AchievementData{
            .ID = id, .PreAchievementId = before, .AchievementCategory = eAchievementCategory::PopUpStore};
    };
    // The good chain is 3, 2, 1, given in reverse order. Achievement 4 follows itself, 7 and 6
    // lead to 5, whose predecessor is missing, and 8 and 9 point at each other.
    tables.Load<AchievementData>(
        {link(3, 2), link(2, 1), link(1, 0), link(4, 4), link(5, 99), link(6, 5), link(7, 6), link(8, 9), link(9, 8)});
    // The message names 5, where the chain breaks, and it is expected twice.
    const std::string lost =
        "AchievementData() PreAchievementId의 데이터가 유효하지 않습니다. Id:5, PreAchievementId:99";
    EXPECT_THAT(tables.Lines(), ElementsAre("AchievementData() 자기자신의 Id가 PreAchievementId가 될 수 없습니다. Id:4",
                                            lost, lost, "AchievementData() PreAchievementId runs in a circle. Id:8"));
    for (int id = 1; id <= 9; ++id) {
        EXPECT_EQ(Get<LoaderAchievementData>().GetRootAchievementId(id), id <= 3 ? 1 : 0) << id;
    }
}

TEST_F(QuestTablesTest, AchievementsAreCountedByClassAndMustPay) {
    constexpr auto Hunt = eAchievementCategory::hunt;
    auto row = [](int id, int useClass, int count, int reward) {
        return AchievementData{.ID = id,
                               .UseClassData = useClass,
                               .AchievementCategory = Hunt,
                               .CompleteCount = count,
                               .RewardConfirmId = reward};
    };
    // The second reward uses confirm 2, which exists but pays nothing, and is reported ahead of
    // the achievements.
    tables.Set<AchievementCountReward>({{1, 1, 5, 1}, {2, 2, 10, 2}});
    tables.Load<AchievementData>({row(1, 9999, 1, 1), row(2, 101, 0, 1), row(3, 201, 0, 2), row(4, 102, 1, 1)});
    EXPECT_THAT(tables.Lines(), ElementsAre("AchievementCountReward(2) - RewardConfirmId(2) 보상 설정 없음",
                                            "Achievement(2) - CompleteCount(0) 업적 완료 조건이 0이 될 수 없음",
                                            "Achievement(3) - RewardConfirmId(2) 보상 설정 없음"));
    // Faulty rows are reported but not dropped. Rows 2 and 3 are the ones complained about, so a
    // count of three out of four must include at least one of them.
    EXPECT_EQ(Get<LoaderAchievementData>().GetTotalAchievementCount(Hunt, Knight), 3);
    EXPECT_EQ(Get<LoaderAchievementData>().GetTotalAchievementCount(Hunt, Wizard), 1);
}

}
