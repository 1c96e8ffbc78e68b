#pragma once

#include <cstdint>

#include "client/protocol/Quest.h"
#include "client/protocol/enums/Quest.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class InstanceQuest;
class QuestManager;

// How much of whole groups of quests the player has done, and the rewards for all of a group together. Main and sub
// quests are grouped by episode, missions and guild quests by day, week and month.
class QuestStatistics {
public:
    explicit QuestStatistics(const QuestManager& quests) : _quests(quests) {}

    // All of them anew.
    static void RequestQuestStatisticsInfo();
    // Claims a group's reward.
    static void RequestQuestStatistics(int groupRewardId);
    void Process_SC_QuestStatistics(const SC_QuestStatistics& packet);
    void Clear() { _groups.Clear(); }
    Event<> OnChanged;
    // Null before the server has told of the group.
    const QuestStatisticsPacket* GetQuestStatictics(int groupRewardId) const { return _groups.Find(groupRewardId); }

    // Shares, of which 1 is all. Episode 0 stands for all episodes.
    float GetMainQuestCompletePercent(int episode) const;
    float GetSubQuestCompletePercent(int episode) const;
    // May exceed 1.
    float GetMissionQuestCompletePercent(eQuestCategory category, eQuestSubCategory subCategory) const;
    // `index` is the episode of main and sub quests, here and below.
    float GetSummaryCompletePercent(eQuestCategory category, eQuestSubCategory subCategory, int index = 0) const;

    eQuestStatState GetSummaryRewardState(eQuestCategory category, eQuestSubCategory subCategory, int index) const;
    // 0 if the group has no reward.
    static int GetSummaryRewardQuestGroupId(eQuestCategory category, eQuestSubCategory subCategory, int index);
    // The reward for all of the group: a row of RewardConfirm, or 0.
    static int GetSummaryRewardConfirmId(eQuestCategory category, eQuestSubCategory subCategory, int index);

    // The red dot of what the quest's group pays.
    void CheckGroupOf(const InstanceQuest& quest) const;

private:
    int CountOf(int groupRewardId) const;
    bool IsClaimed(int groupRewardId) const;

    const QuestManager& _quests;
    OrderedMap<int32_t, QuestStatisticsPacket> _groups;
};

}
