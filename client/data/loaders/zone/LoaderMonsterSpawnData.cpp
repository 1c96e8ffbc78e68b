/*
 * Indexes the monster spawn rows by id and by spawn group, and lists those without a time
 * condition by zone.
 */
#include "client/data/loaders/zone/LoaderMonsterSpawnData.h"

#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"

namespace vanta {

void LoaderMonsterSpawnData::ReadStream() {
    _byId = KeyRows(GetDataObjects<MonsterSpawnData>(), &MonsterSpawnData::Id);
    for (const auto& [id, row] : _byId) {
        // A spawn group stands for one row, since LoaderSpawnData gets from a group to its monster
        // through this map.
        if (!_byGroup.TryAdd(row->SpawnGroupId, row)) {
            Report(*row, "MonsterSpawnData error - data.SpawnGroupId is duplicate, Id({0}),SpawnGroupId({1})", id,
                   row->SpawnGroupId);
        }
        AddByCondition(*row);
    }
}

void LoaderMonsterSpawnData::AddByCondition(const MonsterSpawnData& row) {
    using enum eConditionType;
    eConditionType condition = row.ConditionType;
    if (condition == NormalSpawn || condition == ProbSpawn) _defaultsByZone.GetOrAdd(row.ZoneId).push_back(&row);
    // Where the condition includes a time, the probability must be exactly MAX_RATIO. Rows with
    // other conditions may have a different one.
    if ((condition == OnTimeSpawn || condition == TimeProbSpawn) && row.RespawnProbability != VantaConst::MAX_RATIO) {
        Report(row,
               "MonsterSpawnData error - RespawnProbability is not {0}, "
               "Id({1}),ConditionType({2}),RespawnProbability({3})",
               VantaConst::MAX_RATIO, row.Id, condition, row.RespawnProbability);
    }
}

// The check needs the rows of LoaderCharacterBase, so it is kept apart from ReadStream, which uses
// this table alone.
void LoaderMonsterSpawnData::Connect() {
    for (const auto& [id, row] : _byId) {
        if (Get<LoaderCharacterBase>().GetCharacterBaseData(row->CharacterBaseId)) continue;
        Report(*row, "MonsterSpawnData error - not found CharacterBaseId, Id({0}),CharacterBaseId({1})", id,
               row->CharacterBaseId);
    }
}

}
