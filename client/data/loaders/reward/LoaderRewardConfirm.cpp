/*
 * Reads each confirm row together with the group ids it uses, then checks those ids against the
 * reward groups. Check needs the group loader to be filled, while ReadStream needs only its own
 * sheet.
 */
#include "client/data/loaders/reward/LoaderRewardConfirm.h"

#include "client/data/Columns.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"

namespace vanta {

void LoaderRewardConfirm::ReadStream() {
    auto groups = NumberedColumns<int32_t, RewardConfirm>("RewardGroupId{0:D2}");
    Sheet<RewardConfirm> rows = GetRequiredDataObjects<RewardConfirm>();
    _confirms.Reserve(rows.Size());
    for (const RewardConfirm& row : rows) {
        AddUnique(_confirms, row.RewardConfirmId, row, {&row, UsedValues(groups, row)});
    }
}

void LoaderRewardConfirm::Check() const {
    const auto& groups = Get<LoaderRewardGroup>();
    for (const auto& [id, confirm] : _confirms) {
        for (int groupId : confirm.groupIds) {
            // Null also stands for a group without lists, so such a group is reported as missing.
            if (groups.GetRewardGroupInfoData(groupId)) continue;
            Report(*confirm.row, "RewardConfirmId({0}) - RewardGroupId({1})의 데이터가 존재하지 않음.", id, groupId);
        }
    }
}

}
