// Special and daily dungeons: their lists, and the ways in.

#include "demo/server/Dungeons.h"

#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

// Each request makes a Dungeons object for its player, which does the work and lives no longer
// than the call. The lists are returned as replies; the ways in return nothing, so their table
// entries name the packet that carries a refusal.
SC_DungeonTimeLimitList ListTimes(Player& player, const CS_DungeonTimeLimitList&) {
    return {Result::Success, Dungeons(player).Times()};
}

void EnterSpecial(Player& player, const CS_DungeonTimeLimitEnter& request) {
    Dungeons(player).EnterSpecial(request.dungeonId);
}

SC_DailyDungeonList ListEntries(Player& player, const CS_DailyDungeonList&) {
    return {Dungeons(player).Entries()};
}

void EnterDaily(Player& player, const CS_EnterDailyDungeon& request) {
    Dungeons(player).EnterDaily(request.dungeonId);
}

// The client expects the new counts without asking.
void BuyEntry(Player& player, const CS_DailyDungeonBuyTicket& request) {
    Dungeons dungeons(player);
    dungeons.BuyEntry(request.dungeonId);
    // Reached only if BuyEntry has not thrown, so a refused purchase sends no success first.
    player.Send(SC_DailyDungeBuyTicket{Result::Success});
    dungeons.TellEntries();
}

const Requests dungeonRequests = {
    {Stage::Zone, ListTimes},
    {Stage::Zone, EnterSpecial, RefusedBy<SC_DungeonTimeLimitEnter>()},
    {Stage::Zone, ListEntries},
    {Stage::Zone, EnterDaily, RefusedBy<SC_EnterDailyDungeon>()},
    {Stage::Zone, BuyEntry, RefusedBy<SC_DailyDungeBuyTicket>()},
};

}
}
