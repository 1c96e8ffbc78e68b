#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Reward.h"

namespace vanta {

// Whatever pays items names a row of this table.
class LoaderRewardConfirm : public BaseLoader {
public:
    Row<RewardConfirm> GetRewardConfirmData(int rewardConfirmId) const { return _confirms[rewardConfirmId].row; }
    // The ids of its groups. A row may have none.
    const std::vector<int>& GetRewardGroupData(int rewardConfirmId) const {
        return _confirms[rewardConfirmId].groupIds;
    }

private:
    struct Confirm {
        Row<RewardConfirm> row;
        std::vector<int> groupIds;
    };

    void ReadStream() override;
    void Check() const override;

    Lookup<int, Confirm> _confirms;
};

}
