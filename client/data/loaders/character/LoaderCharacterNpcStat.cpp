/*
 * Turns each row of NPC stats into a list of stat options, and lets a character find its list by
 * its own id. ReadStream only keys the rows; Connect does the rest, since it needs the rows of the
 * stat and character base loaders.
 */
#include "client/data/loaders/character/LoaderCharacterNpcStat.h"

#include "client/data/Columns.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderStatData.h"

namespace vanta {

void LoaderCharacterNpcStat::ReadStream() {
    _byId = KeyRows(GetDataObjects<CharacterNpcStat>(), &CharacterNpcStat::Id);
}

void LoaderCharacterNpcStat::Connect() {
    // Which columns are stats is the same for every row, so the names are resolved once, ahead of
    // the loop over the rows.
    std::vector<std::pair<Row<StatData>, Column<int32_t, CharacterNpcStat>>> columns;
    for (const auto& column : ColumnsOf<int32_t, CharacterNpcStat>()) {
        if (Row<StatData> stat = Get<LoaderStatData>().GetStatDataByName(column.name)) {
            columns.emplace_back(stat, column);
        }
    }
    for (const auto& [id, row] : _byId) {
        StatOptions& options = _options.Add(id, {});
        options.reserve(columns.size());
        for (const auto& [stat, column] : columns) options.push_back({stat, column(*row)});
    }

    // Characters with the same stat group share one list: the map holds pointers into _options,
    // which is therefore complete before this loop.
    for (const CharacterBase& body : Get<LoaderCharacterBase>().GetCharacterBaseDataList()) {
        if (body.CharacterBaseType == eCharacterBaseType::PC) continue;
        if (const StatOptions* options = _options.Find(body.CharacterStatGroupId)) {
            _optionsByBody.Add(body.Id, options);
        } else {
            Report(body,
                   "LoaderCharacterNpcStat CharacterBase 테이블에서 npc의 스텟 값을 참조하기 위한 StatGroupId 가 "
                   "유효하지 않습니다. CharacterBase.Id:{0}, CharacterNpcStat:{1}",
                   body.Id, body.CharacterStatGroupId);
        }
    }
}

}
