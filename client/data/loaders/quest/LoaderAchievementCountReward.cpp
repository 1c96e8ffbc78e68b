/*
 * Loads the rewards for achievement counts, and reports each row whose reward group is empty.
 * Check asks LoaderRewardConfirm, so that loader must have its rows by then.
 */
#include "client/data/loaders/quest/LoaderAchievementCountReward.h"

#include "client/data/loaders/reward/LoaderRewardConfirm.h"

namespace vanta {

void LoaderAchievementCountReward::ReadStream() {
    _rows = GetDataObjects<AchievementCountReward>();
    _byId = KeyRows(_rows, &AchievementCountReward::Id);
}

void LoaderAchievementCountReward::Check() const {
    for (const AchievementCountReward& row : _rows) {
        if (!Get<LoaderRewardConfirm>().GetRewardGroupData(row.RewardConfirmID01).empty()) continue;
        Report(row, "AchievementCountReward({0}) - RewardConfirmId({1}) 보상 설정 없음", row.Id, row.RewardConfirmID01);
    }
}

}
