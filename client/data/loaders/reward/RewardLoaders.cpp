/*
 * Lists the reward loaders with the sheet and read type of each. The contribution and mix tables
 * are serverOnly, the confirm, group and list tables common.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/reward/LoaderContributionData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "client/data/loaders/reward/LoaderRewardMixBase.h"
#include "client/data/loaders/reward/LoaderRewardMixGroup.h"

namespace vanta {

std::vector<LoaderKind> RewardLoaders() {
    using enum eReadType;
    // The three linked tables pass a third argument that falls along the chain: confirm 4, group
    // 3, list 2.
    return {
        DataLoader<LoaderContributionData>("ContributionGroup.json", serverOnly),
        DataLoader<LoaderRewardConfirm>("RewardConfirm.json", common, 4),
        DataLoader<LoaderRewardGroup>("RewardGroup.json", common, 3),
        DataLoader<LoaderRewardList>("RewardList.json", common, 2),
        DataLoader<LoaderRewardMixBase>("RewardMixBase.json", serverOnly),
        DataLoader<LoaderRewardMixGroup>("RewardMixGroup.json", serverOnly),
    };
}

}
