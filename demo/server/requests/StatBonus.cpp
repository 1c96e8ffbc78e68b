// The points that players give to the main stats of their characters.

#include "client/protocol/StatBonus.h"

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "demo/server/MyInfo.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// Moves free points of a character into its main stats, one stat after another, and answers with
// the totals from MyInfoOf. Each stat is checked against the points that the earlier ones left. A
// stat, an amount or a limit that does not fit throws a refusal before that stat changes.
void GivePoints(GrowthRecord& growth, eStatType stat, int32_t points) {
    if (!VantaCommon::IsPcStatBalance(stat)) throw Refusal(Result::InvaildStatKey);
    if (points < 1) throw Refusal(Result::InvaildStatValue);
    if (points > growth.points) throw Refusal(Result::NotEnoughStatPoint);
    int32_t& given = growth.given.GetOrAdd(stat);
    int32_t most = Tables::Get<LoaderConstantConfig>().Expect("StatInvestLimit").Value1 + growth.limitElixirs;
    // Points from elixirs do not count towards the limit. With a limit of 50 and 40 given, 10 of
    // them by elixirs, 30 count and 20 more may follow.
    if (points > most - (given - growth.statElixirs.GetOrAdd(stat))) throw Refusal(Result::FailedBonusStatLimit);
    growth.points -= points;
    given += points;
}

SC_StatBonus GiveStatBonus(Player& player, const CS_StatBonus& request) {
    for (const auto& [stat, points] : request.bonusStatDic) GivePoints(player.Hero().growth, stat, points);
    MyActorDetailInfoPacket info = MyInfoOf(player);
    return {Result::Success,      info.bonusStatPoint, info.bonusStr,  info.bonusDex,
            info.bonusInt,        info.bonusCon,       info.bonusWis,  info.bonusFoc,
            info.elixirStatPoint, info.elixirStr,      info.elixirDex, info.elixirInt,
            info.elixirCon,       info.elixirWis,      info.elixirFoc, info.elixirStatLimit};
}

const Requests statBonusRequests = {{Stage::Zone, GiveStatBonus}};

}
}
