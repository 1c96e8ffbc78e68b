#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Quest.h"

namespace vanta {

// What the mission quests or the guild quests of one cycle pay together.
class LoaderQuestMissionReward : public BaseLoader {
public:
    Row<QuestMissionReward> GetQuestMissionData(int questGroupRewardId) const {
        return _byRewardId[questGroupRewardId];
    }
    // The first of that kind.
    Row<QuestMissionReward> GetQuestMissionReward(eQuestType type, eQuestSubCategory category) const {
        return _byCycle[type][category];
    }
    const RowList<QuestData>& GetMissionQuestDataList(eQuestCategory category, int rewardGroupId) const {
        return _quests[category][rewardGroupId];
    }

private:
    void ReadStream() override;
    void Connect() override;

    RowMap<int, QuestMissionReward> _byRewardId;
    Lookup<eQuestType, RowMap<eQuestSubCategory, QuestMissionReward>> _byCycle;
    Lookup<eQuestCategory, RowGroups<int, QuestData>> _quests;
};

}
