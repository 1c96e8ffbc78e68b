/*
 * Groups the contribution rows in sheet order and reports a rate that fails to rise.
 */
#include "client/data/loaders/reward/LoaderContributionData.h"

namespace vanta {

void LoaderContributionData::ReadStream() {
    // Of the row before, whatever its group.
    float previousRate = 0;
    for (const RewardContribution& row : GetDataObjects<RewardContribution>()) {
        RowList<RewardContribution>& group = _groups.GetOrAdd(row.GroupId);
        // Equal rates count as a fault too: within one group, 10, 20, 20 reports the third row.
        if (!group.empty() && previousRate > 0 && previousRate >= row.ContributionRankingRate) {
            Report(row, "[{0}]그룹의 공헌도 비율값이 순차적으로 기록 되어 있지 않음!!", row.GroupId);
        }
        group.push_back(&row);
        previousRate = row.ContributionRankingRate;
    }
}

}
