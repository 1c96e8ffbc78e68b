// The boards of the best.

#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// Answers a request for one board by asking the world's rankings for its type and subtype.
SC_RankingInfo ShowRanking(Player& player, const CS_RankingInfo& request) {
    return player.world.rankings.Show(player, request.rankingType, request.subType);
}

const Requests rankingRequests = {
    {Stage::Zone, ShowRanking},
};

}
}
