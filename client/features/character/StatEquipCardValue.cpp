/*
 * Builds the sorted lines of a character's stat list. The scroll type decides the source: a main
 * stat gives the stats it raises and its elixir, the elixir type gives the elixir lines, and a
 * category gives merged or single stats. A stat line holds the simulated value against the current
 * one, an elixir line its count against a limit. The constructors determine whether a line suits
 * the player's class, and the sorting relies on that result.
 */
#include "client/features/character/StatEquipCardValue.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <string_view>
#include <tuple>
#include <utility>

#include "client/core/Neighbours.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderPcStatBalanceConfig.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/presentation/LoaderUiStatInfoData.h"
#include "client/features/character/StatEquipStruct.h"
#include "client/player/PlayerInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {
namespace {

using Lines = std::vector<StatEquipCardValue>;

const LoaderUiStatInfoData& StatTable() {
    return DataManager::Get<LoaderUiStatInfoData>();
}

// Without a row of its own a line is for everybody.
template <class T>
bool IsForMyClass(Row<T> row) {
    return !row || DataManager::Get<LoaderUseClassData>().IsEnableUse(row->MainStatCharacter,
                                                                      GamePlayer::Get().CharacterClass());
}

// What the line shows of these stats.
float Merge(const StatMergeInfoData& line, const CharacterStat& stats) {
    // The order of the three loops matters: sums first, then shares on top, then factors. Stats of
    // 100 and 50 with a share of 0.2 and a factor of 0.5 give 150, 180 and 90. Shares compound:
    // two of 0.1 turn 100 into 110 and then 121. Without a stat to add the result stays 0.
    float value = 0;
    for (eStatType stat : line.addStatList) value += stats.GetStatValue(stat);
    for (eStatType stat : line.perStatList) value += value * stats.GetStatValue(stat);
    for (eStatType stat : line.applyStatList) value *= stats.GetStatValue(stat);
    return value;
}

void AddElixir(Lines& lines, eUiElixirCategory category, int32_t count, std::string_view limit) {
    // A category that the table lacks gets no line.
    if (!StatTable().GetElixirUIData(category)) return;
    // The name in `limit` picks the constant whose Value1 is the upper bound.
    int32_t most = DataManager::Get<LoaderConstantConfig>().Expect(limit).Value1;
    lines.emplace_back(category, static_cast<float>(count), static_cast<float>(most));
}

void AddElixirOfStat(Lines& lines, eStatType mainStat) {
    AddElixir(lines, StatEquipStruct::GetStatElixirType(mainStat), PlayerInfo::Instance().GetElixirStat(mainStat),
              "FixElixirUseMaxStat");
}

void AddAllElixirs(Lines& lines) {
    const PlayerInfo& info = PlayerInfo::Instance();
    AddElixir(lines, eUiElixirCategory::NormalElixir, info.ElixirPoint(), "ElixirUseMaxCount");
    for (eStatType stat : EnumValues<eStatType>()) {
        // Stats without an elixir of their own are passed over. The order in which lines are added
        // here is not final, as GetStatOptionList sorts them.
        if (StatEquipStruct::GetStatElixirType(stat) != eUiElixirCategory::none) AddElixirOfStat(lines, stat);
    }
    AddElixir(lines, eUiElixirCategory::StatLimitExceedElixir, info.ExceedElixirCount(), "LimitElixirUseMaxCount");
}

}

// Each constructor sets one of mergeId, stat and elixir, which tells what the line stands for. The
// class is checked here once, and Set does not repeat it, so a change of class needs new lines.
StatEquipCardValue::StatEquipCardValue(int32_t mergeId, float value, float max)
    : mergeId(mergeId), value(value), max(max), validClassStat(IsForMyClass(StatTable().GetUIStatMergeInfo(mergeId))) {}

StatEquipCardValue::StatEquipCardValue(eStatType stat, float value, float max)
    : stat(stat), value(value), max(max), validClassStat(IsForMyClass(StatTable().GetUIStatInfo(stat))) {}

StatEquipCardValue::StatEquipCardValue(eUiElixirCategory elixir, float value, float max)
    : elixir(elixir), value(value), max(max), validClassStat(IsForMyClass(StatTable().GetElixirUIData(elixir))) {}

// True if either number has changed. Both exchanges must run: if that of max stood to the right of
// ||, a changed value would skip it and leave the old max.
bool StatEquipCardValue::Set(float newValue, float newMax) {
    bool isSameValue = std::exchange(value, newValue) == newValue;
    return std::exchange(max, newMax) != newMax || !isSameValue;
}

bool CompareClassStatValue(const StatEquipCardValue& lhs, const StatEquipCardValue& rhs) {
    // A stat that the table does not place comes after the others.
    auto place = [](const StatEquipCardValue& line) {
        Row<UiStatInfoData> row = StatTable().GetUIStatInfo(line.stat);
        int32_t id = row ? row->UistatCategoryID : std::numeric_limits<int32_t>::max();
        // Compared from left to right. False sorts before true, so the negation puts lines for the
        // player's class first; the later fields only decide among equals.
        return std::tuple(!line.validClassStat, line.mergeId, line.elixir, id);
    };
    return place(lhs) < place(rhs);
}

std::vector<StatEquipCardValue> GetStatOptionList(StatScrollType type, const CharacterStat& simulated,
                                                  bool useMergeInfo) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Without a character there is nothing to compare with, and the list is empty.
    if (!pc) return {};
    const CharacterStat& current = pc->CharacterStatus.StatTotal;
    Lines lines;
    auto addStat = [&](eStatType stat) {
        // The simulated value goes into value and the current one into max, so max is no upper
        // bound here: 120 against 100 means a gain of 20.
        lines.emplace_back(stat, simulated.GetStatValue(stat), current.GetStatValue(stat));
    };

    eUiStatCategory category = StatEquipStruct::ConvertStatCategory(type);
    // A main stat takes precedence over a category, and useMergeInfo has no effect on it.
    if (eStatType mainStat = StatEquipStruct::ConvertStat(type); mainStat != eStatType::None) {
        const std::vector<PcStatOption>& gains =
            DataManager::Get<LoaderPcStatBalanceConfig>().GetStatBalanceConfigData(pc->CharacterData->Id, mainStat);
        // Without gains the elixir line is left out too.
        if (gains.empty()) return {};
        for (const PcStatOption& gain : gains) {
            if (gain.Data) addStat(gain.Data->StatType);
        }
        AddElixirOfStat(lines, mainStat);
    } else if (type == StatScrollType::ELIXIR) {
        AddAllElixirs(lines);
    } else if (category != eUiStatCategory::none && useMergeInfo) {
        for (const StatMergeInfoData& merged : StatTable().GetStatMergeInfoData(category)) {
            StatEquipCardValue line(merged.Id, Merge(merged, simulated), Merge(merged, current));
            // Merged lines for other classes are dropped here, while single stats below are kept
            // and sorted to the end.
            if (line.validClassStat) lines.push_back(line);
        }
    } else if (category != eUiStatCategory::none) {
        for (const StatInfoData& single : StatTable().GetStatInfoData(category)) addStat(single.StatType);
    }
    // Stable, so lines that compare equal keep the order in which they were added.
    std::ranges::stable_sort(lines, CompareClassStatValue);
    return lines;
}

}
