/*
 * Keys the rows of the reward table by RewardConfirmId; LoaderCharacterBase uses the lookup to
 * check the reward ids of its own rows.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Reward.h"

namespace vanta {

class LoaderRewardConfirm : public BaseLoader {
public:
    Row<RewardConfirm> GetRewardConfirmData(int id) const { return _rewards[id]; }

private:
    void ReadStream() override { _rewards = KeyRows(GetDataObjects<RewardConfirm>(), &RewardConfirm::RewardConfirmId); }

    RowMap<int, RewardConfirm> _rewards;
};

}
