/*
 * Serves the mix base rows in two ways: by group id as sheet rows, and by row id as drops.
 */
#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Reward.h"

namespace vanta {

struct CustomDropGroup {
    int32_t dropSubGroupId = 0;
    int32_t DropSubGroupCount = 0;
    // A float, unlike the whole-number rates of the reward groups and lists.
    float DropSubGroupRate = 0;
};

class LoaderRewardMixBase : public BaseLoader {
public:
    const RowList<RewardMixBase>& GetRewardBaseGroupData(int groupId) const { return _groups[groupId]; }
    // Up to the first slot whose id is below 1, so it may be empty.
    Row<std::vector<CustomDropGroup>> GetRewardBaseCustomDropGroupList(int rewardBaseId) const {
        return _drops.Find(rewardBaseId);
    }
    // It asks only whether the id has an entry, so an empty drop list still gives true.
    bool IsEnableReward(int rewardBaseId) const { return _drops.Has(rewardBaseId); }

private:
    void ReadStream() override;

    RowGroups<int, RewardMixBase> _groups;
    OrderedMap<int, std::vector<CustomDropGroup>> _drops;
};

}
