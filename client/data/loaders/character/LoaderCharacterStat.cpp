#include "client/data/loaders/character/LoaderCharacterStat.h"

#include "client/data/Columns.h"

namespace vanta {

void LoaderCharacterStat::ReadStream() {
    std::vector<std::pair<eStatType, Column<int32_t, CharacterLevelStat>>> columns;
    for (const auto& column : ColumnsOf<int32_t, CharacterLevelStat>()) {
        if (std::optional<eStatType> stat = FindEnum<eStatType>(column.name)) columns.emplace_back(*stat, column);
    }
    auto tryAdd = [&](int groupId, const CharacterLevelStat& row) {
        StatDic stats;
        stats.Reserve(columns.size());
        for (const auto& [stat, column] : columns) stats.Add(stat, column(row));
        return _stats.GetOrAdd(groupId).TryAdd(row.Level, std::move(stats));
    };

    int groupId = 0;
    for (const CharacterLevelStat& row : GetDataObjects<CharacterLevelStat>()) {
        bool opensGroup = row.CharacterStatGroupId != groupId;
        groupId = row.CharacterStatGroupId;
        if (opensGroup && !tryAdd(groupId, {})) Fail(row, "the rows of group {0} do not stand together", groupId);
        if (!tryAdd(groupId, row)) Fail(row, "group {0} has a level {1} already", groupId, row.Level);
    }
}

}
