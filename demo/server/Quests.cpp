/*
 * Takes a character's quests from the offer to the reward. Update, Renew and Reward bring new
 * ones; kills, deeds, talks and places that are reached go through Count, which raises the
 * counters of a quest in progress and marks it when its goals are met. Then RewardByItself or a
 * claim leads to Reward, which gives the goods, closes the quest and brings its successors.
 * Notices are left out where there is no player, but talking, claiming, counting kills and looking
 * around need one.
 */
#include "demo/server/Quests.h"

#include <algorithm>
#include <iterator>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/quest/LoaderQuestGroupReward.h"
#include "client/data/loaders/quest/LoaderQuestMissionReward.h"
#include "client/data/loaders/quest/LoaderQuestSchedule.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/Battle.h"
#include "demo/server/Characters.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

constexpr int FirstHour = 5;
constexpr int Monday = 1;
constexpr eQuestScheduleType Cycles[] = {eQuestScheduleType::Day, eQuestScheduleType::Week, eQuestScheduleType::Month};

// The client may be a step ahead.
constexpr float TalkSlack = 4;
// How far off a place is seen.
constexpr float SightOfPlace = 6;
// Between two looks whether a full bag has room again.
constexpr TimeSpan RewardInterval(3 * TimeSpan::TicksPerSecond);

Row<QuestData> RowOf(int32_t questId) {
    return Tables::Get<LoaderQuestData>().GetQuestData(questId);
}

const QuestData& ExpectRow(int32_t questId) {
    if (Row<QuestData> row = RowOf(questId)) return *row;
    throw Refusal(Result::NotFoundQuestData);
}

// At least 1, as a counter begins at 0: a goal of 0 would be met before anything was done, and
// Count would never raise it.
int32_t GoalOf(const EventTask& task) {
    return std::max(1, task.TaskValue1);
}

// The sub category is compared with the cycle by number, so both enums must number the cycles
// alike. For other categories the number is not taken for a cycle.
bool IsMission(const QuestData& quest, eQuestScheduleType cycle) {
    bool isRepeated = quest.QuestCategory == eQuestCategory::Mission || quest.QuestCategory == eQuestCategory::Guild;
    return isRepeated && static_cast<int>(quest.QuestSubCategory) == static_cast<int>(cycle);
}

// A quest of a class change that has a successor is an ordinary step and can be claimed. The one
// that ends the chain is paid by ChangeClass.
bool ChangesClass(const QuestData& quest) {
    return LoaderQuestData::IsClassChange(quest) && quest.LinkQuest == 0;
}

bool PaysByItself(const QuestPacket& quest) {
    return quest.state == eQuestState::RewardAndComplete && CellOf(RowOf(quest.questId), &QuestData::AutoRewardType);
}

std::vector<int> MissionsOf(eQuestType type, eQuestScheduleType cycle, int32_t level) {
    return Tables::Get<LoaderQuestSchedule>().GetMissionQuestIdList(type, cycle, level);
}

// What a group of quests pays, and for how many points.
struct GroupGoal {
    int32_t rewardConfirmId = 0;
    int32_t points = 0;
    // For each of its quests.
    int32_t gain = 1;
};

GroupGoal GoalOfGroup(int32_t groupRewardId) {
    if (Row<QuestMissionReward> mission = Tables::Get<LoaderQuestMissionReward>().GetQuestMissionData(groupRewardId)) {
        // The largest of the three is what one quest brings, whichever cycle has its points filled
        // in. With 10, 0 and 0 a quest brings 10, so a goal of 50 takes five of them.
        int32_t gain = std::max({mission->DailyClearPoint, mission->WeeklyClearPoint, mission->MonthlyClearPoint});
        return {mission->RewardConfirmId, mission->ClearRewardPoint, gain};
    }
    const auto& groups = Tables::Get<LoaderQuestGroupReward>();
    const RowList<QuestData>& quests = groups.GetQuestDataByGroupRewardId(groupRewardId);
    // No points at all mean that there is no such group, and CountForGroup then counts nothing.
    if (quests.empty()) return {};
    int32_t episode = quests.front()->Episode;
    Row<QuestGroupReward> row = quests.front()->QuestCategory == eQuestCategory::Main
                                    ? groups.GetMainQuestGroupReward(episode)
                                    : groups.GetSubQuestGroupRewardByEpisode(episode);
    // Outside the missions each quest brings the default of 1 and the goal is their number: a
    // group of four is reached with the fourth.
    return {CellOf(row, &QuestGroupReward::RewardConfirmId), static_cast<int32_t>(quests.size())};
}

}

// It can be called again at will, for instance after a gain in level, because Add passes over what
// the character already has, finished quests included.
void Quests::Update() {
    if (_character.tutorial) return;
    Renew();
    const ProfilePacket& profile = _character.info.charProfile;
    for (eQuestScheduleType cycle : Cycles) {
        for (int32_t questId : MissionsOf(eQuestType::Mission, cycle, profile.level)) Give(questId);
    }
    const auto& table = Tables::Get<LoaderQuestData>();
    for (Row<QuestData> first : table.GetRootQuestList()) {
        if (table.IsEnableAcceptRootQuest(first, profile.level, ClassOf(_character))) Give(first->QuestId);
    }
}

void Quests::Step() {
    if (_character.tutorial) return;
    // Before anything is counted, so that no progress goes to a mission whose cycle is over.
    Renew();
    LookAround();
    RewardThoseWaiting();
}

// Each cycle begins with a day. What has not been finished or claimed by then is lost.
void Quests::Renew() {
    using namespace VantaCommon;
    QuestRecord& record = _character.quests;
    DateTime now = _world.now;
    // Weeks and months begin at the same hour as a day, so if no day has begun since the last
    // renewal, no longer cycle has either.
    if (record.renewed >= GetLastDailyResetTime(now, FirstHour)) return;
    SC_QuestReset news{.isDailyReset = true,
                       .isWeeklyReset = record.renewed < GetLastWeeklyResetTime(now, Monday, FirstHour),
                       .isMonthlyReset = record.renewed < GetLastMonthlyResetTime(now, FirstHour),
                       .questCategory = eQuestCategory::Mission};
    // The flags above compare the old time, so it may be overwritten only after them. If the last
    // renewal was on a Tuesday at 4 and it is now 6, the day is renewed; the week, begun on Monday
    // at 5, is not.
    record.renewed = now;
    if (news.isDailyReset) Renew(eQuestScheduleType::Day, news.questPacketList);
    if (news.isWeeklyReset) Renew(eQuestScheduleType::Week, news.questPacketList);
    if (news.isMonthlyReset) Renew(eQuestScheduleType::Month, news.questPacketList);
    if (_player) _player->Send(news);
}

bool Quests::Give(int32_t questId) {
    const QuestPacket* quest = Add(questId);
    if (quest) Tell(*quest);
    return quest;
}

QuestPacket* Quests::Add(int32_t questId) {
    Row<QuestData> row = RowOf(questId);
    // Finished quests stay in the record, so this also keeps them from being given twice. A
    // mission can return because Renew removes it first.
    if (!row || _character.quests.quests.Has(questId)) return nullptr;
    QuestPacket quest{.questId = questId,
                      .state = row->QuestAutoAcceptType ? eQuestState::Proceeding : eQuestState::NeedAccept,
                      .regDate = _world.now};
    for (int32_t eventId : {row->CallEvent1Id, row->CallEvent2Id}) {
        if (eventId > 0) quest.proceedingCallEventIdList.push_back(eventId);
    }
    // One counter for each goal, at the same index. Count and Fulfil rely on both lists having the
    // same length and order.
    quest.proceedingValueCountList.resize(quest.proceedingCallEventIdList.size());
    return &_character.quests.quests.Add(questId, std::move(quest));
}

// Whoever had missions of a guild gets new ones of it.
void Quests::Renew(eQuestScheduleType cycle, std::vector<QuestPacket>& begun) {
    QuestRecord& record = _character.quests;
    bool hasGuild = false;
    std::vector<int32_t> over;
    // The ids are collected first, as removing quests inside the loop would disturb it. Whether
    // there were guild missions must also be learned here: once they are removed, nothing in the
    // record tells.
    for (const auto& [questId, quest] : record.quests) {
        Row<QuestData> row = RowOf(questId);
        if (!row || !IsMission(*row, cycle)) continue;
        over.push_back(questId);
        // The group's points go with its missions, and so does its claimed state, so that it can
        // be earned again in the new cycle.
        record.groups.Remove(row->QuestGroupReward);
        if (row->QuestCategory == eQuestCategory::Guild) hasGuild = true;
    }
    // This has to come before the new ones are added, since the same ids may be drawn again and
    // Add refuses what is still there.
    for (int32_t questId : over) record.quests.Remove(questId);
    int32_t level = _character.info.charProfile.level;
    std::vector<int> next = MissionsOf(eQuestType::Mission, cycle, level);
    if (hasGuild) std::ranges::copy(MissionsOf(eQuestType::Guild, cycle, level), std::back_inserter(next));
    for (int32_t questId : next) {
        // Copies for the one notice that the caller sends, instead of a notice for each quest.
        if (const QuestPacket* quest = Add(questId)) begun.push_back(*quest);
    }
}

// Sets the counters to their goals too, so that what the client is told agrees with the state. It
// pays nothing, and does not ask in which state the quest was.
void Quests::Fulfil(int32_t questId) {
    QuestPacket& quest = Find(questId);
    for (size_t i = 0; i < quest.proceedingCallEventIdList.size(); ++i) {
        Row<EventTask> task = Tables::Get<LoaderEventTask>().GetEventData(quest.proceedingCallEventIdList[i]);
        if (task) quest.proceedingValueCountList[i] = GoalOf(*task);
    }
    quest.state = eQuestState::RewardAndComplete;
    Tell(quest);
}

// Neither pays nor brings a successor: both are left to Reward.
void Quests::Close(int32_t questId) {
    QuestPacket& quest = Find(questId);
    quest.state = eQuestState::Completed;
    // The client counts what its group still lacks when it learns that the quest is over.
    CountForGroup(ExpectRow(questId));
    Tell(quest);
}

void Quests::EndTalk(int32_t questId) {
    Find(questId).talkState = eQuestTalkState::TalkEnd;
}

void Quests::Accept(int32_t questId) {
    QuestPacket& quest = Find(questId, eQuestState::NeedAccept, Result::InvaildQuestAction);
    // The level has to be tested here, because a successor is given by Reward without a look at
    // it.
    if (_character.info.charProfile.level < ExpectRow(questId).RequireLevel) throw Refusal(Result::NotMatchLevel);
    quest.state = eQuestState::Proceeding;
    Tell(quest);
}

// Only what had to be accepted can be given up, and is offered again.
void Quests::GiveUp(int32_t questId) {
    // A quest whose goals are all met is no longer in progress, and cannot be given up.
    QuestPacket& quest = Find(questId, eQuestState::Proceeding, Result::InvaildQuestAction);
    if (ExpectRow(questId).QuestAutoAcceptType) throw Refusal(Result::InvaildQuestAction);
    quest.state = eQuestState::NeedAccept;
    std::ranges::fill(quest.proceedingValueCountList, 0);
    Tell(quest);
}

void Quests::FinishTalk(int32_t questId) {
    QuestPacket& quest = Find(questId);
    if (ExpectRow(questId).SubType != eSubType::InteractionNPC) throw Refusal(Result::CannotCompleteTalkQuest);
    if (quest.state == eQuestState::RewardAndComplete) {
        // The client then claims the reward.
        return _player->Send(SC_QuestAction{Result::CompletedTalkQuest, quest});
    }
    if (quest.state != eQuestState::Proceeding) throw Refusal(Result::CannotCompleteTalkQuest);
    const Actor& body = _player->Body();
    bool hasCounted = false;
    for (int32_t eventId : quest.proceedingCallEventIdList) {
        Row<EventTask> task = Tables::Get<LoaderEventTask>().GetEventData(eventId);
        // The partner has to stand in the same zone, within its own radius and the slack: with a
        // radius of 2 the player may be 6 away.
        bool isNear = task && std::ranges::any_of(_player->CurrentZone().actors, [&](const auto& entry) {
                          const Actor& partner = entry.second;
                          return Contains(task->InteractionEventCharacterId, partner.body->Id) &&
                                 IsWithin(body, partner, partner.body->InteractionRadius + TalkSlack);
                      });
        if (isNear && Count(*task, 1)) hasCounted = true;
    }
    // Either no partner of an open goal is near, or the goals of those who are near had been met
    // before.
    if (!hasCounted) throw Refusal(Result::CannotCompleteTalkQuest);
    Tell(quest);
    RewardByItself(quest);
}

void Quests::Claim(int32_t questId) {
    QuestPacket& quest = Find(questId, eQuestState::RewardAndComplete, Result::CannotReward);
    // It would pay without changing the class, and close the quest for good.
    if (ChangesClass(ExpectRow(questId))) throw Refusal(Result::CannotReward);
    // On a failure Reward has changed nothing in the quest, so the player can claim it again.
    if (Result result = Reward(quest); result != Result::Success) throw Refusal(result);
}

void Quests::ChangeClass(int32_t questId, int32_t characterId) {
    QuestPacket& quest = Find(questId, eQuestState::RewardAndComplete, Result::CannotReward);
    int32_t& own = _character.info.charProfile._tableId;
    Row<ClassData> classes = Tables::Get<LoaderClassData>().GetClassData(own);
    if (!ChangesClass(ExpectRow(questId)) || !classes) throw Refusal(Result::CannotClassChangeCharId);
    // Whoever still has the base class goes on to the first one, everybody else to the second. A
    // next class of 0, or the same as now, means that there is none to change to. The client's
    // choice must match what the table says.
    bool isFirst = classes->BaseClassId == own;
    int32_t next = isFirst ? classes->FirstClassId : classes->SecondClassId;
    if (next == 0 || next == own || next != characterId) throw Refusal(Result::InvalidClassChangeCharId);
    if (isFirst && _character.info.charProfile.level < classes->FirstClassRequireLevel) {
        throw Refusal(Result::NotMatchLevel);
    }
    if (Result result = Reward(quest); result != Result::Success) throw Refusal(result);
    // The class comes last: if the goods are refused, for instance for want of room, neither the
    // quest nor the class has changed.
    own = characterId;
}

void Quests::ClaimGroup(int32_t groupRewardId) {
    QuestStatisticsPacket* group = _character.quests.groups.Find(groupRewardId);
    if (!group || group->state != eQuestStatState::RewardAndComplete) {
        throw Refusal(Result::InvalidStateForQuestStatReward);
    }
    Goods goods(*_player, {eItemFromType::QuestStat});
    Result result = goods.GiveAll(DrawRewards(GoalOfGroup(groupRewardId).rewardConfirmId, _world.random));
    if (result != Result::Success) throw Refusal(result);
    // After the goods, so that a refusal leaves the group claimable. CountForGroup does not reopen
    // a completed one.
    group->state = eQuestStatState::Completed;
    _player->Send(SC_QuestStatistics{Result::Success, groupRewardId, {*group}});
}

int32_t Quests::FindPlace(int32_t questId) const {
    const QuestPacket& quest = Find(questId);
    const QuestData& row = ExpectRow(questId);
    bool takesThere = row.ImmediatelyMove || row.AutoQuestActiveType == eAutoQuestActiveType::QuestTeleportPopup;
    if (!takesThere || quest.state == eQuestState::Completed) throw Refusal(Result::InvaildQuestAction);
    return row.MoveTeleportId;
}

void Quests::CountKill(const Actor& victim) {
    const auto& tasks = Tables::Get<LoaderEventTask>();
    SC_BattleEvent news{.result = Result::Success};
    std::vector<int32_t> fulfilled;
    // A kill counts for goals that name this monster, for those that take any, and for those that
    // take any in this zone. Once one of them completes a quest, Count passes over the quest's
    // other goals, so its id is noted once.
    for (const RowList<EventTask>* counting :
         {&tasks.GetCharacterKillEventData(victim.body->Id), &tasks.GetQuestExtData(eSubType::AllKillMonster, 0),
          &tasks.GetQuestExtData(eSubType::KillZoneMonster, _player->place.zoneId)}) {
        for (Row<EventTask> task : *counting) {
            const QuestPacket* quest = Count(*task, 1);
            if (!quest) continue;
            news.questActionList.push_back({_player->place.charId, task->EventId, *quest});
            if (quest->state == eQuestState::RewardAndComplete) fulfilled.push_back(quest->questId);
        }
    }
    if (news.questActionList.empty()) return;
    // First the blow.
    _player->CurrentZone().TellResults();
    _player->Send(news);
    // Paying waits until the blow and the progress are told. Each quest is looked up anew, because
    // a reward can add others to the record.
    for (int32_t questId : fulfilled) RewardByItself(Find(questId));
}

void Quests::CountDeed(eSubType kind, int32_t which, int32_t count) {
    const auto& tasks = Tables::Get<LoaderEventTask>();
    const RowList<EventTask>& ofThat = tasks.GetQuestExtData(kind, which);
    const RowList<EventTask>& ofAny = tasks.GetQuestExtData(kind, 0);
    for (Row<EventTask> task : ofThat) CountAndTell(*task, count);
    // They are the same list if no goal names it.
    if (&ofAny == &ofThat) return;
    for (Row<EventTask> task : ofAny) CountAndTell(*task, count);
}

std::vector<QuestPacket> Quests::List(eRequestQuestType which) const {
    std::vector<QuestPacket> list;
    for (const auto& [questId, quest] : _character.quests.quests) {
        if (which == eRequestQuestType::All || quest.state != eQuestState::Completed) list.push_back(quest);
    }
    return list;
}

std::vector<QuestStatisticsPacket> Quests::Groups() const {
    std::vector<QuestStatisticsPacket> list;
    for (const auto& [groupRewardId, group] : _character.quests.groups) list.push_back(group);
    return list;
}

// The last one in the order of the record, finished or not, or 0 if there is none.
int32_t Quests::MainQuestId() const {
    int32_t last = 0;
    for (const auto& [questId, quest] : _character.quests.quests) {
        if (CellOf(RowOf(questId), &QuestData::QuestCategory) == eQuestCategory::Main) last = questId;
    }
    return last;
}

QuestPacket& Quests::Find(int32_t questId) const {
    if (QuestPacket* quest = _character.quests.quests.Find(questId)) return *quest;
    throw Refusal(Result::InvalidQuestId);
}

QuestPacket& Quests::Find(int32_t questId, eQuestState state, ePacketCommonResult refusal) const {
    QuestPacket& quest = Find(questId);
    if (quest.state != state) throw Refusal(refusal);
    return quest;
}

// Raises the one goal that the task stands for and looks at all goals of its quest. With counters
// at 4 of 5 and 3 of 3, a count of 2 makes the first 5, not 6, and the quest can be rewarded. Null
// means that nothing has changed, so callers have nothing to tell.
QuestPacket* Quests::Count(const EventTask& task, int32_t count) {
    QuestPacket* quest = _character.quests.quests.Find(task.TaskId);
    if (!quest || quest->state != eQuestState::Proceeding) return nullptr;
    bool isFulfilled = true;
    bool hasCounted = false;
    for (size_t i = 0; i < quest->proceedingCallEventIdList.size(); ++i) {
        int32_t eventId = quest->proceedingCallEventIdList[i];
        int32_t& counted = quest->proceedingValueCountList[i];
        Row<EventTask> goal = Tables::Get<LoaderEventTask>().GetEventData(eventId);
        // A goal that the tables no longer have does not keep the quest from being fulfilled.
        if (!goal) continue;
        if (eventId == task.EventId && counted < GoalOf(task)) {
            counted = std::min(counted + count, GoalOf(task));
            hasCounted = true;
        }
        if (counted < GoalOf(*goal)) isFulfilled = false;
    }
    if (!hasCounted) return nullptr;
    if (isFulfilled) quest->state = eQuestState::RewardAndComplete;
    return quest;
}

void Quests::CountAndTell(const EventTask& task, int32_t count) {
    QuestPacket* quest = Count(task, count);
    if (!quest) return;
    Tell(*quest);
    RewardByItself(*quest);
}

void Quests::LookAround() {
    int32_t zoneId = _player->place.zoneId;
    // The loop runs over the table and not over the character's quests, so a reward inside it may
    // add quests.
    for (Row<EventTask> task : Tables::Get<LoaderEventTask>().GetQuestExtData(eSubType::VisitTrigger, zoneId)) {
        const QuestPacket* quest = _character.quests.quests.Find(task->TaskId);
        if (!quest || quest->state != eQuestState::Proceeding) continue;
        Row<TeleportLinkData> link =
            Tables::Get<LoaderTeleportLinkData>().GetTeleportLinkData(ExpectRow(task->TaskId).MoveTeleportId);
        // The centre of a place means something only in its own zone.
        if (!link || link->ZoneId != zoneId) continue;
        Row<TeleportData> place = Tables::Get<LoaderTeleportData>().GetTeleportData(zoneId, link->TeleportKey);
        if (!place) continue;
        float distance = (ToVector2(place->center) - _player->Body().position).Length();
        // With a radius of 3 the place is reached from 9 away. Later looks find the goal met and
        // count nothing.
        if (distance <= place->radius + SightOfPlace) CountAndTell(*task, 1);
    }
}

// The player learns once why it has to wait.
void Quests::RewardByItself(QuestPacket& quest) {
    if (!PaysByItself(quest)) return;
    // On a failure the quest keeps its state, by which RewardThoseWaiting finds it again.
    if (Result result = Reward(quest); result != Result::Success) _player->Send(SC_QuestAction{result, quest});
}

void Quests::RewardThoseWaiting() {
    if (_world.now < _player->nextReward) return;
    _player->nextReward = _world.now + RewardInterval;
    // The ids are collected first because Reward can add quests to the record over which the loop
    // runs.
    std::vector<int32_t> waiting;
    for (const auto& [questId, quest] : _character.quests.quests) {
        if (PaysByItself(quest)) waiting.push_back(questId);
    }
    // The result is dropped on purpose: RewardByItself has told the reason, and a notice every
    // three seconds would repeat it.
    for (int32_t questId : waiting) Reward(Find(questId));
}

Result Quests::Reward(QuestPacket& quest) {
    const QuestData& row = ExpectRow(quest.questId);
    {
        // Its notice follows that the quest is over.
        Goods goods(*_player);
        Result result = goods.GiveAll(DrawRewards(row.RewardConfirmId, _world.random));
        // Nothing has been changed in the quest yet, so it can be tried again later.
        if (result != Result::Success) return result;
        Close(quest.questId);
    }
    // Outside the block, so that the goods are done with before new quests are told.
    Give(row.LinkQuest);
    // The first steps of the main story in an episode bring its other quests.
    if (row.QuestCategory == eQuestCategory::Main) {
        // A later step of the episode runs through the same list, but Give passes over the quests
        // that are already there.
        for (Row<QuestData> other : Tables::Get<LoaderQuestData>().GetEpisodeSubQuestList()[row.Episode]) {
            Give(other->QuestId);
        }
    }
    return Result::Success;
}

void Quests::CountForGroup(const QuestData& done) {
    GroupGoal goal = GoalOfGroup(done.QuestGroupReward);
    // A notice with the id 0 lists all groups.
    if (goal.points == 0 || done.QuestGroupReward == 0) return;
    QuestStatisticsPacket& group = _character.quests.groups.GetOrAdd(done.QuestGroupReward);
    group.groupRewardId = done.QuestGroupReward;
    // The points still grow after the group has been claimed, but the state then stays, so that it
    // is not paid twice.
    group.proceedingCount += goal.gain;
    if (group.state != eQuestStatState::Completed) {
        bool isReached = group.proceedingCount >= goal.points;
        group.state = isReached ? eQuestStatState::RewardAndComplete : eQuestStatState::Proceeding;
    }
    if (_player) _player->Send(SC_QuestStatistics{Result::Success, group.groupRewardId, {group}});
}

void Quests::Tell(const QuestPacket& quest) const {
    if (_player) _player->Send(SC_QuestAction{Result::Success, quest});
}

}
