/*
 * Collects the mix group rows under their DropSubGroup, so the groupId asked for is that value and
 * not a row id.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Reward.h"

namespace vanta {

class LoaderRewardMixGroup : public BaseLoader {
public:
    const RowList<RewardMixGroup>& GetRewardGroupData(int groupId) const { return _groups[groupId]; }

private:
    void ReadStream() override { _groups = GroupRows(GetDataObjects<RewardMixGroup>(), &RewardMixGroup::DropSubGroup); }

    RowGroups<int, RewardMixGroup> _groups;
};

}
