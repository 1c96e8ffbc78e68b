/*
 * Adds up a character's stats and works out what the main stats give to others. Raw additions are
 * kept apart from the totals, which are what readers get. An addition changes the raw sum and then
 * renews the total of that stat and, for a main stat, of those that gain from it. The gains come
 * from a table by character id, so a change of character renews every total.
 */
#include "client/combat/CharacterStat.h"

#include <algorithm>
#include <cmath>

#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderPcStatBalanceConfig.h"

namespace vanta {
namespace {

// Percentages are added up in ten-thousandths and divided only for the total: 2500 reads as 0.25.
constexpr double WholePercentage = 10'000;
constexpr eStatType MainStats[] = {eStatType::STR, eStatType::DEX, eStatType::INT,
                                   eStatType::CON, eStatType::WIS, eStatType::FOC};

size_t IndexOf(eStatType stat) {
    return static_cast<size_t>(stat);
}

const std::vector<PcStatOption>& GainsOf(int32_t characterId, eStatType mainStat) {
    return DataManager::Get<LoaderPcStatBalanceConfig>().GetStatBalanceConfigData(characterId, mainStat);
}

}

void CharacterStat::Reset(int32_t characterId) {
    _characterId = characterId;
    _added.fill(0);
    _totals.fill(0);
}

// Unlike Reset, this keeps what was added and only applies the new character's gains to it.
void CharacterStat::ChangeCharacter(int32_t characterId) {
    _characterId = characterId;
    for (eStatType stat : EnumValues<eStatType>()) UpdateTotal(stat);
}

float CharacterStat::GetStatValue(eStatType stat) const {
    return IndexOf(stat) < Count ? _totals[IndexOf(stat)] : 0;
}

void CharacterStat::AddStatValueTmp(eStatType stat, int64_t value) {
    bool isInstant = VantaCommon::IsStatInstanceHpMp(stat) && !VantaCommon::IsCalculationAs_Per(stat);
    if (IndexOf(stat) >= Count || isInstant) return;
    _added[IndexOf(stat)] += static_cast<double>(value);
    UpdateTotal(stat);
    if (!VantaCommon::IsPcStatBalance(stat)) return;
    // One level is enough, because UpdateTotal reads the raw sums of the main stats and never
    // their totals.
    for (const PcStatOption& gain : GainsOf(_characterId, stat)) {
        if (gain.Data) UpdateTotal(gain.Data->StatType);
    }
}

void CharacterStat::AddStats(Row<StatOptions> options, int64_t times) {
    if (!options) return;
    // A negative times takes the same options off again.
    for (const StatOption& option : *options) AddStatValueTmp(option.Data->StatType, times * option.Value);
}

void CharacterStat::SetForceValue(eStatType stat, float value) {
    if (IndexOf(stat) >= Count || !VantaCommon::IsCalculationAs_Per(stat) || !std::isfinite(value)) return;
    // Stored in the raw unit, so that a later UpdateTotal starts from the forced value.
    _added[IndexOf(stat)] = value * WholePercentage;
    _totals[IndexOf(stat)] = value;
}

// Always from the beginning: sums that are changed back and forth would drift.
void CharacterStat::UpdateTotal(eStatType stat) {
    double total = _added[IndexOf(stat)];
    for (eStatType mainStat : MainStats) {
        for (const PcStatOption& gain : GainsOf(_characterId, mainStat)) {
            if (!gain.Data || gain.Data->StatType != stat) continue;
            // Only the part above StartValue counts: 120 with a start of 100 and a gain of 2 adds
            // 40, while 90 adds nothing.
            total += std::max(_added[IndexOf(mainStat)] - gain.StartValue, 0.0) * gain.Value;
        }
    }
    _totals[IndexOf(stat)] =
        static_cast<float>(VantaCommon::IsCalculationAs_Per(stat) ? total / WholePercentage : total);
}

}
