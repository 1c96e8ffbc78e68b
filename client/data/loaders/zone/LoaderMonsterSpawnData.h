/*
 * Keeps the monster spawn table under three keys: the row's id, its spawn group and its zone.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Spawn.h"

namespace vanta {

class LoaderMonsterSpawnData : public BaseLoader {
public:
    Row<MonsterSpawnData> GetMonsterSpawnData(int id) const { return _byId[id]; }
    Row<MonsterSpawnData> GetMonsterSpawnDataBySpawnGroupId(int spawnGroupId) const { return _byGroup[spawnGroupId]; }
    // Those that do not wait for a time of the day.
    const RowList<MonsterSpawnData>& GetDefaultSpawnList(int zoneId) const { return _defaultsByZone[zoneId]; }

private:
    void ReadStream() override;
    void AddByCondition(const MonsterSpawnData& row);
    void Connect() override;

    RowMap<int, MonsterSpawnData> _byId;
    RowMap<int, MonsterSpawnData> _byGroup;
    // Holds the NormalSpawn and ProbSpawn rows only; a row with another condition is still found
    // by id.
    RowGroups<int, MonsterSpawnData> _defaultsByZone;
};

}
