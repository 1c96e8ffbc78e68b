// The rewards of achievements, and those for many of them.

#include "demo/server/Achievements.h"

#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

void ClaimAchievement(Player& player, const CS_AchievementReward& request) {
    Achievements(player).Claim(request.achievementId);
}

void ClaimCountReward(Player& player, const CS_AchievementCountReward& request) {
    Achievements(player).ClaimCountReward(request.achievementCountRewardId);
}

const Requests achievementRequests = {
    {Stage::Zone, ClaimAchievement, RefusedBy<SC_AchievementReward>()},
    {Stage::Zone, ClaimCountReward, RefusedBy<SC_AchievementCountReward>()},
};

}
}
