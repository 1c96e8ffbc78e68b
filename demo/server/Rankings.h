#pragma once

#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "client/protocol/Ranking.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

class Player;
class World;

// The boards of the best, by their type and subType. All are computed anew at the same time; until then they show
// nothing of what players do.
class Rankings {
public:
    explicit Rankings(World& world) : _world(world) {}

    SC_RankingInfo Show(const Player& player, eRankingType type, int32_t subType);
    // Without a rank if it has no place.
    RankingPacket PlaceOfGuild(int64_t guildId);
    // By the place among all characters before the last computation, as the clients see it.
    eRankingGradeType GradeOf(int64_t charId) const;

private:
    // The best first.
    using Board = std::vector<RankingPacket>;

    // Null if there is no such board.
    const Board* Find(eRankingType type, int32_t subType);
    void Refresh();
    Board Compute(eRankingType type, int32_t subType, const Board* former) const;

    World& _world;
    std::map<std::pair<eRankingType, int32_t>, Board> _boards;
    DateTime _nextRefresh;
};

}
