// What a player remembers of its fights with others, and what it does about them afterwards.

#include "client/protocol/Pvp.h"

#include <algorithm>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/Pvp.h"
#include "demo/server/Requests.h"
#include "demo/server/Spawning.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"

namespace vanta::demo {
namespace {

// In units. Whoever takes revenge appears so near.
constexpr float Ambush = 6;

// Durations and costs of the reactions are both read this way, by the name of their row.
int32_t Constant(std::string_view name) {
    return Tables::Get<LoaderConstantConfig>().Expect(name).Value1;
}

SC_PvpHistoryList ListBattles(Player& player, const CS_PvpHistoryList&) {
    SC_PvpHistoryList reply;
    // Only the summaries are sent. The fighters and drops of one battle come by ShowBattle, on
    // request.
    for (const BattleRecord& battle : player.Hero().pvp.battles) reply.historyList.push_back(battle.summary);
    return reply;
}

SC_PvpHistoryDetail ShowBattle(Player& player, const CS_PvpHistoryDetail& request) {
    const BattleRecord& battle = FindBattle(player.Hero(), request.historySerial);
    return {battle.fighters, battle.drops};
}

// Which the player can still react to, if it was such a one.
BattleRecord& FindForReaction(Player& player, int64_t serial, eBattleResult part, int32_t seconds) {
    // A reference into the player's record, through which React later lowers the count.
    BattleRecord& battle = FindBattle(player.Hero(), serial);
    // The part is the player's own result: taunting needs a battle that it has won, revenge one
    // that it has lost.
    if (battle.summary.battleResult != part) throw Refusal(Result::Pvp_NotReactionable);
    if (battle.summary.reactionCount == 0) throw Refusal(Result::Pvp_NotEnoughReactionCount);
    // The end of the time is excluded. With 60 seconds, a reaction after 59 passes and one after
    // 60 is refused.
    if (player.world.now >= battle.summary.BattleEndTime + TimeSpan::FromSeconds(seconds)) {
        throw Refusal(Result::Pvp_OverReactionTime);
    }
    return battle;
}

void React(Player& player, BattleRecord& battle, eItemType currency, int32_t cost) {
    // The count falls only once the cost is paid, so a player who cannot pay keeps the reaction.
    if (!Goods(player).Pay(currency, cost)) throw Refusal(Result::Pvp_NotEnoughReactionCost);
    --battle.summary.reactionCount;
}

void TauntLoser(Player& player, const CS_PvpHistoryTaunt& request) {
    BattleRecord& battle =
        FindForReaction(player, request.historySerial, eBattleResult::Win, Constant("PVPTauntActiveTime"));
    React(player, battle, eItemType::Gold, Constant("PVPTauntCost"));
    Taunt(player.world, player.Hero(), battle);
}

// Beside the killer, wherever that one is.
void TakeRevenge(Player& player, const CS_PvpHistoryRevenge& request) {
    BattleRecord& battle =
        FindForReaction(player, request.historySerial, eBattleResult::Lose, Constant("PVPRevengeActiveTime"));
    if (!player.IsPlaying() || player.Body().IsDead()) throw Refusal(Result::InvaildActorState);
    const Player* killer = FindPlayerOf(player.world, battle.otherCharId);
    // Covers a killer who is offline, on the way between zones or dead. Only after this can its
    // zone and body be used.
    if (!killer || !killer->IsPlaying() || killer->Body().IsDead()) {
        throw Refusal(Result::Pvp_NotFoundTargetForReaction);
    }
    Zone& zone = killer->CurrentZone();
    // Only instance 0 can be entered in this way, and the killer must not stand under protection
    // there.
    if (IsProtected(zone, killer->Body()) || killer->place.instance != 0) throw Refusal(Result::Pvp_NotChasableArea);
    Tutorial(player).CheckWay(zone.data.Id);
    // Paid after all the checks above, so a refusal by one of them costs neither diamonds nor the
    // reaction.
    React(player, battle, eItemType::Dia, Constant("PVPRevengeCost"));
    player.Send(SC_PvpHistoryRevenge{Result::Success});
    // The spot is drawn around the killer's present position. It may have no ground, so
    // FindGroundBeside gets both points to find a place to stand.
    Vector2 target = killer->Body().position;
    Vector2 spot = AnyPlaceAround(target, Ambush, player.world.random);
    Transport(player, {zone.data.Id, zone.FindGroundBeside(target, spot)});
}

const Requests pvpRequests = {
    {Stage::Zone, ListBattles},
    {Stage::Zone, ShowBattle},
    {Stage::Zone, TauntLoser, RefusedBy<SC_PvpHistoryTaunt>()},
    {Stage::Zone, TakeRevenge, RefusedBy<SC_PvpHistoryRevenge>()},
};

}
}
