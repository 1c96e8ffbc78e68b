// The rewards of achievements, those for many of them, and what only the client notices.

#include "demo/server/Achievements.h"

#include "demo/server/Goods.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

void ClaimAchievement(Player& player, const CS_AchievementReward& request) {
    Achievements(player).Claim(request.achievementId);
}

void ClaimCountReward(Player& player, const CS_AchievementCountReward& request) {
    Achievements(player).ClaimCountReward(request.achievementCountRewardId);
}

// The client's word is not enough: it counts if the server finds the bag full too. There is no
// reply in either case.
void NoteFullBag(Player& player, const CS_ConfirmInventoryLack&) {
    if (Goods(player).IsFull()) Achievements(player).Count({{eSubType::InventoryLack}});
}

// Handlers that return nothing name the reply that carries a refusal. NoteFullBag has no reply, so
// it names none.
const Requests achievementRequests = {
    {Stage::Zone, ClaimAchievement, RefusedBy<SC_AchievementReward>()},
    {Stage::Zone, ClaimCountReward, RefusedBy<SC_AchievementCountReward>()},
    {Stage::Zone, NoteFullBag},
};

}
}
