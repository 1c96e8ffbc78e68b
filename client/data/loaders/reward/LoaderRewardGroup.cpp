/*
 * Turns each reward group row into a count range and a set of reward list ids with their rates,
 * then checks these against the reward lists. Ids and rates are separate column sets that share an
 * index, so both must number their slots alike.
 */
#include "client/data/loaders/reward/LoaderRewardGroup.h"

#include "client/data/Columns.h"
#include "client/data/loaders/reward/LoaderRewardList.h"

namespace vanta {

Row<RewardGroupInfo> LoaderRewardGroup::GetRewardGroupInfoData(int rewardGroupId) const {
    const RewardGroupInfo& info = _groups[rewardGroupId].info;
    return info.rewardList.empty() ? nullptr : &info;
}

void LoaderRewardGroup::ReadStream() {
    auto ids = NumberedColumns<int64_t, RewardGroup>("RewardListId{0:D2}");
    auto rates = NumberedColumns<int32_t, RewardGroup>("RewardListId{0:D2}Rate");
    Sheet<RewardGroup> rows = GetDataObjects<RewardGroup>();
    _groups.Reserve(rows.Size());
    for (const RewardGroup& row : rows) {
        // UsedSlots sets the length and the loop fills from index 0: with two used slots, columns
        // 0 and 1 are read.
        std::vector<RewardListInfo> lists(UsedSlots(ids, row));
        for (size_t i = 0; i < lists.size(); ++i) lists[i] = {ids[i](row), rates[i](row)};
        AddUnique(_groups, row.RewardGroupId, row, {&row, {row.MinCount, row.MaxCount, std::move(lists)}});
    }
}

void LoaderRewardGroup::Check() const {
    const auto& lists = Get<LoaderRewardList>();
    for (const auto& [id, group] : _groups) {
        for (auto [listId, rate] : group.info.rewardList) {
            // A list without items is still found here, so only an absent one is reported.
            if (!lists.GetRewardItemData(listId)) {
                Report(*group.row, "RewardGroup({0}) - RewardListId({1})의 데이터가 존재하지 않음.", id, listId);
            }
            if (rate == 0) Report(*group.row, "RewardGroup({0}) - RewardListId:{1}의 rate가 0 입니다. ", id, listId);
        }
    }
}

}
