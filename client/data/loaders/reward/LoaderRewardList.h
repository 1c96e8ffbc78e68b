#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Reward.h"
#include "client/protocol/Item.h"

namespace vanta {

struct RewardItemInfo : ItemIdCount {
    int32_t itemRate = 0;
    int32_t itemEnchant = 0;
};

// The last link of a reward: a confirm names groups, a group lists, a list items.
class LoaderRewardList : public BaseLoader {
public:
    Row<RewardList> GetRewardListData(int64_t rewardListId) const { return _lists[rewardListId].row; }
    // Empty for a row without items.
    Row<std::vector<RewardItemInfo>> GetRewardItemData(int64_t rewardListId) const;
    // The ids of the lists that hold the item. It searches all of them.
    std::vector<int64_t> GetRewardItemDataList(int itemId) const;

private:
    struct List {
        Row<RewardList> row;
        std::vector<RewardItemInfo> items;
    };

    void ReadStream() override;
    void Check() const override;

    Lookup<int64_t, List> _lists;
};

}
