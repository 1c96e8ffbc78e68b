/*
 * Groups the mix base rows by GroupId and gives each row Id its own list of drops.
 */
#include "client/data/loaders/reward/LoaderRewardMixBase.h"

#include "client/data/Columns.h"

namespace vanta {

void LoaderRewardMixBase::ReadStream() {
    auto ids = NumberedColumns<int32_t, RewardMixBase>("DropSubGroupId{0}");
    auto counts = NumberedColumns<int32_t, RewardMixBase>("DropSubGroupId{0}Count");
    auto rates = NumberedColumns<float, RewardMixBase>("DropSubGroupId{0}Rate");
    Sheet<RewardMixBase> rows = GetDataObjects<RewardMixBase>();
    _groups = GroupRows(rows, &RewardMixBase::GroupId);
    for (const RewardMixBase& row : rows) {
        std::vector<CustomDropGroup> drops;
        // Ids 5, 7, 0, 9 keep 5 and 7; the 9 behind the gap is not read.
        for (size_t i = 0; i < ids.size() && ids[i](row) > 0; ++i) {
            drops.push_back({ids[i](row), counts[i](row), rates[i](row)});
        }
        // Rows without drops are added as well, with an empty list.
        AddUnique(_drops, row.Id, row, std::move(drops));
    }
}

}
