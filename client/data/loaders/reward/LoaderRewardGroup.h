/*
 * Keeps each reward group in two forms under one id: the sheet row, and the info built from its
 * list columns.
 */
#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Reward.h"

namespace vanta {

struct RewardListInfo {
    int64_t listId = 0;
    int32_t listRate = 0;
};

struct RewardGroupInfo {
    int32_t minCount = 0;
    int32_t maxCount = 0;
    std::vector<RewardListInfo> rewardList;
};

class LoaderRewardGroup : public BaseLoader {
public:
    Row<RewardGroup> GetRewardGroupData(int rewardGroupId) const { return _groups[rewardGroupId].row; }
    // Null for a row without lists.
    Row<RewardGroupInfo> GetRewardGroupInfoData(int rewardGroupId) const;

private:
    // The row stays beside the info because Check reports its faults against the row.
    struct Group {
        Row<RewardGroup> row;
        RewardGroupInfo info;
    };

    void ReadStream() override;
    void Check() const override;

    Lookup<int, Group> _groups;
};

}
