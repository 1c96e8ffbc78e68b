/*
 * Keeps the spawners of each zone, with separate access to those of NPCs and of events. Connect
 * still changes the spawners after reading, so they are complete only once it has run.
 */
#pragma once

#include <vector>

#include "client/data/SpawnData.h"
#include "client/data/loaders/zone/ZoneFileLoader.h"

namespace vanta {

// A spawner that the table of spawner groups names takes its monster and its times from the tables.
class LoaderSpawnData : public ZoneFileLoader {
public:
    LoaderSpawnData() : ZoneFileLoader("/SpawnData/{0}_spawn.csv") {}

    const std::vector<SpawnData>& GetSpawnData(int zoneId) const { return _spawners[zoneId]; }
    const RowList<SpawnData>& GetNpcSpawnData(int zoneId) const { return _npcs[zoneId]; }
    const RowMap<int, SpawnData>& GetEventSpawnData(int zoneId) const { return _events[zoneId]; }
    Row<SpawnData> GetEventSpawnData(int zoneId, int spawnerKey) const { return _events[zoneId][spawnerKey]; }

private:
    void ReadZone(int zoneId, std::string_view bytes) override;
    void Connect() override;
    void Complete(int zoneId, SpawnData& spawner) const;

    // Owns the spawners; _npcs and _events hold pointers into these vectors.
    Lookup<int, std::vector<SpawnData>> _spawners;
    RowGroups<int, SpawnData> _npcs;
    // By zone, then by spawnerKey, so two zones may use the same key.
    Lookup<int, RowMap<int, SpawnData>> _events;
};

}
