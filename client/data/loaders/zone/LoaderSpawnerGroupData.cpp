/*
 * Assigns spawners to spawn groups and sums up the probabilities of each group while reading.
 * Connect then checks that the monster spawn table knows each group.
 */
#include "client/data/loaders/zone/LoaderSpawnerGroupData.h"

#include "client/data/loaders/zone/LoaderMonsterSpawnData.h"

namespace vanta {

void LoaderSpawnerGroupData::ReadStream() {
    _byId = KeyRows(GetDataObjects<SpawnerGroupData>(), &SpawnerGroupData::Id);
    for (const auto& [id, row] : _byId) {
        // A spawner belongs to one group at most, since LoaderSpawnData looks for its group by
        // this key.
        if (!_bySpawner.TryAdd(row->SpawnId, row)) {
            Report(*row, "SpawnerGroupData error - data.SpawnId is duplicate, Id({0}),SpawnId({1})", id, row->SpawnId);
        }
        SpawnerGroup& group = _groups.GetOrAdd(row->SpawnGroupId);
        group.spawnGroupId = row->SpawnGroupId;
        group.spawnerGroupDataList.push_back(row);
        // Rows with 3000 and 7000 in one group make a total of 10000.
        group.totalSpawnProbability += row->SpawnProbability;
    }
}

void LoaderSpawnerGroupData::Connect() {
    for (const auto& [id, row] : _byId) {
        if (Get<LoaderMonsterSpawnData>().GetMonsterSpawnDataBySpawnGroupId(row->SpawnGroupId)) continue;
        Report(*row, "SpawnGroupData error - not found SpawnGroupId in MonserSpawnData, Id({0}),SpawnGroupId({1})", id,
               row->SpawnGroupId);
    }
}

}
