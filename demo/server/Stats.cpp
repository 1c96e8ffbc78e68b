/*
 * Adds up an actor's stats from its tables, gear and buffs when constructed. Later changes to the
 * actor do not reach the object, so it has to be made anew. What main stats bring is added last,
 * because it depends on the sums of all the rest.
 */
#include "demo/server/Stats.h"

#include <algorithm>

#include "client/data/loaders/character/LoaderCharacterNpcStat.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/data/loaders/character/LoaderPcStatBalanceConfig.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "demo/server/Actor.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

constexpr float WholePercentage = 10'000;

}

Stats::Stats(const Actor& actor) {
    const CharacterBase& body = *actor.body;
    // Only player characters grow by this table, even if another body's group has a row for the
    // level.
    if (auto levelStats = Tables::Get<LoaderCharacterStat>().GetStatDic(body.CharacterStatGroupId, actor.profile.level);
        levelStats && body.CharacterBaseType == eCharacterBaseType::PC) {
        for (const auto& [type, value] : *levelStats) _sums.GetOrAdd(type) += value;
    }
    if (auto options = Tables::Get<LoaderCharacterNpcStat>().GetCharacterNpcStatList(body.Id)) Add(*options);

    const auto& groups = Tables::Get<LoaderStatGroupData>();
    for (const auto& [type, value] : actor.gear) _sums.GetOrAdd(type) += value;
    for (const Buff& buff : actor.buffs) {
        // Each stack counts in full: 300 at three stacks adds 900.
        if (auto options = groups.GetStatListByGroupId(buff.row->StatGroupId)) Add(*options, buff.stack);
    }
    AddGains(body.Id);
}

float Stats::Factor(eStatType type) const {
    // A sum of -2500 gives 0.75. At -10000 and below the factor stays at 0 rather than turning
    // negative.
    return std::max(0.0f, 1 + static_cast<float>(_sums[type]) / WholePercentage);
}

void Stats::Add(const StatOptions& options, int32_t times) {
    for (const StatOption& option : options) _sums.GetOrAdd(option.Data->StatType) += option.Value * times;
}

// What strength and the like are good for.
void Stats::AddGains(int32_t bodyId) {
    auto gains = Tables::Get<LoaderPcStatBalanceConfig>().GetStatBalanceConfigData(bodyId);
    if (!gains) return;
    for (const auto& [mainStat, options] : *gains) {
        auto points = static_cast<float>(_sums[mainStat]);
        for (const PcStatOption& option : options) {
            if (!option.Data) continue;
            // Only points beyond the start count: 30 points with a start of 10 and a value of 0.5
            // add 10. Fractions are cut off.
            float above = std::max(0.0f, points - static_cast<float>(option.StartValue));
            _sums.GetOrAdd(option.Data->StatType) += static_cast<int32_t>(above * option.Value);
        }
    }
}

}
