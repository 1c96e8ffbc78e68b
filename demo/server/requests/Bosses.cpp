// The ways to bosses that are there for a while.

#include "client/protocol/HiddenBoss.h"
#include "client/protocol/Punitive.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// A client asks for it when it enters the game or comes back to it, and for nothing else of the kind.
SC_HiddenBossInfo TellOfBosses(Player& player, const CS_HiddenBossInfo&) {
    player.world.subjugation.Tell(player);
    return player.world.hiddenBoss.Describe(player);
}

void EnterHiddenBoss(Player& player, const CS_HiddenBossZoneEnter&) {
    player.world.hiddenBoss.Admit(player);
}

void EnterSubjugation(Player& player, const CS_PunitiveZoneEnter& request) {
    player.world.subjugation.Admit(player, request.punitiveId);
}

const Requests bossRequests = {
    {Stage::Zone, TellOfBosses},
    {Stage::Zone, EnterHiddenBoss, RefusedBy<SC_HiddenBossZoneEnter>()},
    {Stage::Zone, EnterSubjugation, RefusedBy<SC_PunitiveZoneEnter>()},
};

}
}
