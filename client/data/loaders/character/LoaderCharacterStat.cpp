/*
 * Reads the stats of each group by level, and turns a row into a dictionary of stats on request.
 * Only columns whose name is also a name in eStatType take part.
 */
#include "client/data/loaders/character/LoaderCharacterStat.h"

#include "client/data/Columns.h"

namespace vanta {
namespace {

using StatColumn = std::pair<eStatType, Column<int32_t, CharacterLevelStat>>;

// Those that are named like a stat.
const std::vector<StatColumn>& StatColumns() {
    // Built on the first call and kept, as matching names against the enum for each lookup would
    // be wasted work.
    static const std::vector<StatColumn> columns = [] {
        std::vector<StatColumn> found;
        for (const auto& column : ColumnsOf<int32_t, CharacterLevelStat>()) {
            if (std::optional<eStatType> stat = FindEnum<eStatType>(column.name)) found.emplace_back(*stat, column);
        }
        return found;
    }();
    return columns;
}

}

std::optional<LoaderCharacterStat::StatDic> LoaderCharacterStat::GetStatDic(int groupId, int level) const {
    Row<CharacterLevelStat> row = _levels[groupId][level];
    if (!row) return std::nullopt;
    StatDic stats;
    stats.Reserve(StatColumns().size());
    for (const auto& [stat, column] : StatColumns()) stats.Add(stat, column(*row));
    return stats;
}

void LoaderCharacterStat::ReadStream() {
    // Static because the maps keep its address as the level 0 of the groups.
    static const CharacterLevelStat none;
    int groupId = 0;
    for (const CharacterLevelStat& row : GetDataObjects<CharacterLevelStat>()) {
        bool opensGroup = row.CharacterStatGroupId != groupId;
        groupId = row.CharacterStatGroupId;
        RowMap<int, CharacterLevelStat>& levels = _levels.GetOrAdd(groupId);
        // Level 0 goes in when a group opens. With groups 1, 1, 2, 1 the fourth row opens group 1
        // again, finds level 0 taken and fails.
        if (opensGroup && !levels.TryAdd(0, &none)) Fail(row, "the rows of group {0} do not stand together", groupId);
        if (!levels.TryAdd(row.Level, &row)) Fail(row, "group {0} has a level {1} already", groupId, row.Level);
    }
}

}
