#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Spawn.h"

namespace vanta {

struct SpawnerGroup {
    int32_t spawnGroupId = 0;
    RowList<SpawnerGroupData> spawnerGroupDataList;
    int64_t totalSpawnProbability = 0;
};

// Which spawners of the zones' files belong to which spawn group.
class LoaderSpawnerGroupData : public BaseLoader {
public:
    Row<SpawnerGroupData> GetSpawnerGroupData(int id) const { return _byId[id]; }
    // By the key of a spawner.
    Row<SpawnerGroupData> GetSpawnerGroupDataBySpawnId(int spawnId) const { return _bySpawner[spawnId]; }
    Row<SpawnerGroup> GetSpawnerGroup(int spawnGroupId) const { return _groups.Find(spawnGroupId); }

private:
    void ReadStream() override;
    void Connect() override;

    RowMap<int, SpawnerGroupData> _byId;
    RowMap<int, SpawnerGroupData> _bySpawner;
    OrderedMap<int, SpawnerGroup> _groups;
};

}
