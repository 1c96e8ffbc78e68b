/*
 * Checks that the lists in an arena round rule fit together and that the round is in range.
 */
#include "client/data/loaders/dungeon/LoaderArenaRoundRule.h"

#include "client/data/VantaConst.h"

namespace vanta {

void LoaderArenaRoundRule::Check() const {
    for (const auto& [round, rule] : _byRound) {
        auto report = [&](std::string_view fault) {
            Report(*rule, "LoaderArenaRoundRule :: {0} round:{1}", fault, round);
        };
        // Team A's targets are the measure for both other lists.
        size_t targets = rule->ATeamTargetID.size();
        if (targets != rule->BTeamTargetID.size()) report("ATeamTargetID, BTeamTargetID 의 갯수가 다름.");
        if (targets != rule->GetPointTypeValue.size()) report("GetPointTypeValue의 갯수가 맞지 않음");
        // In the first two rounds each team has a place of its own.
        if (round < 1 || round > VantaConst::ARENA_MAX_ROUND) {
            // Tested first, so a round out of range gets no second report about its teleport
            // links. Round 2 needs two links.
            report("유효하지 않은 라운드");
        } else if (rule->SpawnTeleportLinkId.size() != (round <= 2 ? 2 : 1)) {
            report("SpawnTeleportLinkId의 갯수가 맞지 않음");
        }
    }
}

}
