/*
 * Finds the balance rule for an attacker's class against a defender's, and applies it only if both
 * levels fit. The pair is directional: swapping the classes looks up another rule.
 */
#include "client/data/loaders/character/LoaderClassPvpBalanceConfig.h"

namespace vanta {

Row<ClassPvpBalanceConfig> LoaderClassPvpBalanceConfig::GetPvpBalanceData(eCharacterClass attackerClass,
                                                                          int attackerLevel,
                                                                          eCharacterClass defenderClass,
                                                                          int defenderLevel) const {
    // Both ends are included, so {10, 20} holds 10 and 20. Reading two elements relies on
    // ReadStream, which skips rows whose ranges have any other size.
    auto holds = [](const std::vector<int32_t>& range, int level) { return range[0] <= level && level <= range[1]; };
    Row<ClassPvpBalanceConfig> row = _rules[static_cast<int>(attackerClass)][static_cast<int>(defenderClass)];
    return row && holds(row->SelfLevelRange, attackerLevel) && holds(row->TargetLevelRange, defenderLevel) ? row
                                                                                                           : nullptr;
}

void LoaderClassPvpBalanceConfig::ReadStream() {
    for (const ClassPvpBalanceConfig& row : GetDataObjects<ClassPvpBalanceConfig>()) {
        if (row.SelfLevelRange.size() != 2 || row.TargetLevelRange.size() != 2) continue;
        // TryAdd leaves an earlier rule for the same pair in place.
        _rules.GetOrAdd(row.SelfClassId).TryAdd(row.TargetClassId, &row);
    }
}

}
