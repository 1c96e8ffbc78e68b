#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Quest.h"

namespace vanta {

// What the main quests of an episode pay together, and the sub quests of an area.
class LoaderQuestGroupReward : public BaseLoader {
public:
    Row<QuestGroupReward> GetQuestGroupRewardData(int id) const { return _byId[id]; }
    // The main quests come first.
    const RowList<QuestData>& GetQuestDataByGroupRewardId(int groupRewardId) const { return _quests[groupRewardId]; }

    Row<QuestGroupReward> GetMainQuestGroupReward(int episode) const {
        return FindRow(_byCategory[eQuestCategory::Main], &QuestGroupReward::Episode, episode);
    }
    Row<QuestGroupReward> GetSubQuestGroupReward(int subAreaId) const {
        return FindRow(_byCategory[eQuestCategory::Sub], &QuestGroupReward::SubZoneId, subAreaId);
    }
    Row<QuestGroupReward> GetSubQuestGroupRewardByEpisode(int episode) const {
        return FindRow(_byCategory[eQuestCategory::Sub], &QuestGroupReward::Episode, episode);
    }
    // Of the rows that name an area. Episode 0 stands for all.
    std::vector<int> GetSubQuestGroupRewardIDs(int episode) const;

private:
    void ReadStream() override;
    void Connect() override;

    RowMap<int, QuestGroupReward> _byId;
    RowGroups<eQuestCategory, QuestGroupReward> _byCategory;
    RowGroups<int, QuestData> _quests;
};

}
