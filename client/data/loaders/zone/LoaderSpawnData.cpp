/*
 * Reads each zone's spawners from its file, then completes them from the tables in Connect. The
 * way there leads from the spawner's key to its spawner group, and from the SpawnGroupId to the
 * monster spawn row.
 */
#include "client/data/loaders/zone/LoaderSpawnData.h"

#include "client/data/ClassToCSV.h"
#include "client/data/loaders/zone/LoaderMonsterSpawnData.h"
#include "client/data/loaders/zone/LoaderSpawnerGroupData.h"

namespace vanta {

void LoaderSpawnData::ReadZone(int zoneId, std::string_view bytes) {
    // The lists point into the vector just stored, so they also show what Connect changes later.
    // That vector must not grow or move afterwards.
    for (const SpawnData& spawner : _spawners.Add(zoneId, ClassToCSV::ReadString<SpawnData>(bytes))) {
        if (spawner.spawnerType == eSpawnerType::NPC) _npcs.GetOrAdd(zoneId).push_back(&spawner);
        if (spawner.spawnerType == eSpawnerType::Event &&
            !_events.GetOrAdd(zoneId).TryAdd(spawner.spawnerKey, &spawner)) {
            PrintLogError(Format("LoaderSpawnData() eventSpawnKey duplicate!! zoneId : {0},spawnerKey : {1}", zoneId,
                                 spawner.spawnerKey));
        }
    }
}

void LoaderSpawnData::Connect() {
    for (auto& [zoneId, spawners] : _spawners) {
        for (SpawnData& spawner : spawners) {
            if (spawner.spawnerKey != 0) Complete(zoneId, spawner);
        }
    }
}

void LoaderSpawnData::Complete(int zoneId, SpawnData& spawner) const {
    Row<SpawnerGroupData> group = Get<LoaderSpawnerGroupData>().GetSpawnerGroupDataBySpawnId(spawner.spawnerKey);
    // Not being in the table is no error: the spawner keeps what its file says. Only a group
    // without a monster row is reported.
    if (!group) return;
    Row<MonsterSpawnData> row = Get<LoaderMonsterSpawnData>().GetMonsterSpawnDataBySpawnGroupId(group->SpawnGroupId);
    if (!row) {
        return Report(*group, "MonsterSpawnData is NULL - zoneId({0})SpawnGroupId({1})", zoneId, group->SpawnGroupId);
    }
    spawner.SetTableOption(*row);
}

}
