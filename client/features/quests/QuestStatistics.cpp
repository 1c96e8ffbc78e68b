/*
 * Works out how far groups of quests are done and keeps the red dots of their rewards in step.
 * Server packets fill _groups, keyed by group reward id, and OnChanged tells listeners once groups
 * and dots are both up to date. Shares come from three sources: the story line for main quests,
 * the server's counts for sub quests and periodic missions, and the quests held for the rest. A
 * category, sub category and episode lead to a group id through the reward tables, and id 0 means
 * there is no such group.
 */
#include "client/features/quests/QuestStatistics.h"

#include <algorithm>
#include <set>

#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/quest/LoaderQuestGroupReward.h"
#include "client/data/loaders/quest/LoaderQuestMissionReward.h"
#include "client/features/quests/QuestManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

// What is paid for a group, from either table.
struct GroupReward {
    int groupId = 0;
    int rewardConfirmId = 0;
};

// Main and sub quests are found by index and ignore the sub category; missions and guild quests do
// the reverse. A missing row gives two zeros, which callers read as no reward.
GroupReward FindGroupReward(eQuestCategory category, eQuestSubCategory subCategory, int index) {
    // Generic, so that rows of both reward tables pass through the same null check.
    auto of = [](auto row) -> GroupReward {
        return row ? GroupReward{row->QuestGroupRewardID, row->RewardConfirmId} : GroupReward{};
    };
    const auto& missions = DataManager::Get<LoaderQuestMissionReward>();
    switch (category) {
        case eQuestCategory::Main:
            return of(DataManager::Get<LoaderQuestGroupReward>().GetMainQuestGroupReward(index));
        case eQuestCategory::Sub:
            return of(DataManager::Get<LoaderQuestGroupReward>().GetSubQuestGroupRewardByEpisode(index));
        case eQuestCategory::Mission:
            return of(missions.GetQuestMissionReward(eQuestType::Mission, subCategory));
        case eQuestCategory::Guild:
            return of(missions.GetQuestMissionReward(eQuestType::Guild, subCategory));
        default:
            return {};
    }
}

bool IsPeriodic(eQuestSubCategory subCategory) {
    return subCategory == eQuestSubCategory::Day || subCategory == eQuestSubCategory::Week ||
           subCategory == eQuestSubCategory::Month;
}

// Episode 0 lets every quest through, which is how the totals over all episodes are counted.
auto IsInEpisode(int episode) {
    return [episode](Row<QuestData> quest) { return episode == 0 || quest->Episode == episode; };
}

int CountQuests(eQuestCategory category, int episode) {
    RowList<QuestData> all = DataManager::Get<LoaderQuestData>().GetQuestByCategory(category);
    return static_cast<int>(std::ranges::count_if(all, IsInEpisode(episode)));
}

// The quest and those that follow it, as far as the story stays in the episode.
int CountLinked(const QuestData& from, int episode) {
    RowList<QuestData> line = DataManager::Get<LoaderQuestData>().GetLinkedQuests(from.QuestId);
    // Stops at the first quest outside the episode, even if the line returns later: episodes 2, 2,
    // 3, 2 asked for episode 2 give 2. For episode 0 the whole line counts.
    return static_cast<int>(std::ranges::find_if_not(line, IsInEpisode(episode)) - line.begin());
}

}

void QuestStatistics::RequestQuestStatisticsInfo() {
    NetworkManager::Instance().Send(CS_QuestStatistics{0, eQuestStatisticsAction::InfoAll});
}

void QuestStatistics::RequestQuestStatistics(int groupRewardId) {
    NetworkManager::Instance().Send(CS_QuestStatistics{groupRewardId, eQuestStatisticsAction::ReqRewardAndComplete});
}

void QuestStatistics::Process_SC_QuestStatistics(const SC_QuestStatistics& packet) {
    // A failed request changes nothing here: groups and dots stay as they were and listeners are
    // not called.
    if (packet.result != ePacketCommonResult::Success) {
        return UIManager::Instance().ShowPacketResultMessage(packet.result);
    }
    RedDotManager& dots = RedDotManager::Instance();
    // Group id 0 marks the full list, which replaces what is known. Any other id updates just the
    // groups in the packet.
    bool isAll = packet.groupRewardId == 0;
    if (isAll) Clear();
    for (const QuestStatisticsPacket& group : packet.questStatisticsPacketList) {
        _groups.Set(group.groupRewardId, group);
        bool isReady = group.state == eQuestStatState::RewardAndComplete;
        isReady ? dots.AddRewardQuestStat(group.groupRewardId) : dots.RemoveRewardQuestStat(group.groupRewardId);
    }
    // Groups that have not begun are not among them.
    for (int groupId : std::set<int>(dots.RewardQuestStatList())) {
        if (isAll && !_groups.Has(groupId)) dots.RemoveRewardQuestStat(groupId);
    }
    OnChanged();
}

// Main quests form one line, so the current quest alone tells the share: earlier episodes are done
// and later ones not begun.
float QuestStatistics::GetMainQuestCompletePercent(int episode) const {
    InstanceQuest::Ptr current = _quests.GetCurrentMainQuest();
    if (!current) return 0;
    if (episode != 0 && episode != current->Data().Episode) return episode < current->Data().Episode ? 1 : 0;
    int total = CountQuests(eQuestCategory::Main, episode);
    if (total == 0) return 0;
    // The current quest is part of the linked count, so it is taken off once completed. With 10
    // quests in the episode and 7 linked from the current one, the share is 3/10, or 4/10 when the
    // current one is completed.
    int left = CountLinked(current->Data(), episode) - (current->state == eQuestState::Completed ? 1 : 0);
    return static_cast<float>(total - left) / static_cast<float>(total);
}

float QuestStatistics::GetSubQuestCompletePercent(int episode) const {
    int total = CountQuests(eQuestCategory::Sub, episode);
    int done = 0;
    // Adds up the server's counts for the episode's reward groups; a group it has not told of adds
    // 0.
    for (int groupId : DataManager::Get<LoaderQuestGroupReward>().GetSubQuestGroupRewardIDs(episode)) {
        done += CountOf(groupId);
    }
    // The floor of 1 avoids dividing by zero when the episode has no sub quests.
    return static_cast<float>(done) / static_cast<float>(std::max(total, 1));
}

float QuestStatistics::GetMissionQuestCompletePercent(eQuestCategory category, eQuestSubCategory subCategory) const {
    int64_t done = 0;
    int64_t total = 0;
    // Periodic groups measure progress against the points the reward asks for, so 120 of 100 gives
    // 1.2. Other sub categories count completed quests among those the manager lists.
    if (IsPeriodic(subCategory)) {
        eQuestType type = category == eQuestCategory::Mission ? eQuestType::Mission : eQuestType::Guild;
        Row<QuestMissionReward> reward =
            DataManager::Get<LoaderQuestMissionReward>().GetQuestMissionReward(type, subCategory);
        done = CountOf(CellOf(reward, &QuestMissionReward::QuestGroupRewardID));
        total = CellOf(reward, &QuestMissionReward::ClearRewardPoint);
    } else {
        for (const auto& quest : _quests.GetQuestsByCategory(category)) {
            if (quest->Data().QuestSubCategory != subCategory) continue;
            ++total;
            if (quest->state == eQuestState::Completed) ++done;
        }
    }
    // Covers both an empty list and a reward that asks for no points.
    return total < 1 ? 0 : static_cast<float>(done) / static_cast<float>(total);
}

float QuestStatistics::GetSummaryCompletePercent(eQuestCategory category, eQuestSubCategory subCategory,
                                                 int index) const {
    switch (category) {
        case eQuestCategory::Main:
            return GetMainQuestCompletePercent(index);
        case eQuestCategory::Sub:
            return GetSubQuestCompletePercent(index);
        case eQuestCategory::Mission:
        case eQuestCategory::Guild:
            return GetMissionQuestCompletePercent(category, subCategory);
        default:
            return 0;
    }
}

eQuestStatState QuestStatistics::GetSummaryRewardState(eQuestCategory category, eQuestSubCategory subCategory,
                                                       int index) const {
    // Unknown covers two cases: no reward row for the group, and a group the server has not
    // reported.
    const QuestStatisticsPacket* group = _groups.Find(GetSummaryRewardQuestGroupId(category, subCategory, index));
    return group ? group->state : eQuestStatState::Unknown;
}

int QuestStatistics::GetSummaryRewardQuestGroupId(eQuestCategory category, eQuestSubCategory subCategory, int index) {
    return FindGroupReward(category, subCategory, index).groupId;
}

int QuestStatistics::GetSummaryRewardConfirmId(eQuestCategory category, eQuestSubCategory subCategory, int index) {
    return FindGroupReward(category, subCategory, index).rewardConfirmId;
}

// Judges readiness from the local share, so a dot can change without waiting for a statistics
// packet. It also takes the dot away when the group is short of 1 or already claimed.
void QuestStatistics::CheckGroupOf(const InstanceQuest& quest) const {
    const QuestData& data = quest.Data();
    int groupId = GetSummaryRewardQuestGroupId(data.QuestCategory, data.QuestSubCategory, data.Episode);
    if (groupId == 0) return;
    float share = GetSummaryCompletePercent(data.QuestCategory, data.QuestSubCategory, data.Episode);
    // Compares with at least 1 rather than exactly 1, since mission shares can run past it.
    bool isReady = share >= 1 && !IsClaimed(groupId);
    RedDotManager& dots = RedDotManager::Instance();
    isReady ? dots.AddRewardQuestStat(groupId) : dots.RemoveRewardQuestStat(groupId);
}

int QuestStatistics::CountOf(int groupRewardId) const {
    const QuestStatisticsPacket* group = _groups.Find(groupRewardId);
    return group ? group->proceedingCount : 0;
}

bool QuestStatistics::IsClaimed(int groupRewardId) const {
    const QuestStatisticsPacket* group = _groups.Find(groupRewardId);
    // Relies on the order of the enum: CompletedAndRepeat and every state after it count as
    // claimed. A new state has to be placed with that in mind.
    return group && group->state >= eQuestStatState::CompletedAndRepeat;
}

}
