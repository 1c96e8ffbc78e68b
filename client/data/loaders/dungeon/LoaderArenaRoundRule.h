/*
 * Keeps the arena rules by round number, so that a round leads straight to its row, and checks
 * them through the same map.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Arena.h"

namespace vanta {

class LoaderArenaRoundRule : public BaseLoader {
public:
    Row<ArenaRoundRule> GetArenaRoundRule(int round) const { return _byRound[round]; }

private:
    void ReadStream() override { _byRound = KeyRows(GetDataObjects<ArenaRoundRule>(), &ArenaRoundRule::Round); }
    void Check() const override;

    RowMap<int, ArenaRoundRule> _byRound;
};

}
