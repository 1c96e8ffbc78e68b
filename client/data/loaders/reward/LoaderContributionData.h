/*
 * Hands out the contribution rows of one group, in the order in which ReadStream met them.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Reward.h"

namespace vanta {

class LoaderContributionData : public BaseLoader {
public:
    const RowList<RewardContribution>& GetContributionData(int groupId) const { return _groups[groupId]; }

private:
    void ReadStream() override;

    RowGroups<int, RewardContribution> _groups;
};

}
