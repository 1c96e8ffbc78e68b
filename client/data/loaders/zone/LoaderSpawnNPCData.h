/*
 * Gives the NPC placements in one area of a zone, read from a file for each zone.
 */
#pragma once

#include <vector>

#include "client/data/loaders/zone/ZoneFileLoader.h"
#include "client/data/records/Placement.h"

namespace vanta {

// Where the NPCs stand, for the maps.
class LoaderSpawnNPCData : public ZoneFileLoader {
public:
    LoaderSpawnNPCData() : ZoneFileLoader("/TeleportData/{0}_npc.csv") {}

    const RowList<SpawnNPCData>& GetNPCDatas(int zoneId, int area) const { return _byArea[zoneId][area]; }

private:
    void ReadZone(int zoneId, std::string_view bytes) override;

    // Owns the placements that _byArea points to, so its vectors must stay unchanged.
    OrderedMap<int, std::vector<SpawnNPCData>> _npcs;
    Lookup<int, RowGroups<int, SpawnNPCData>> _byArea;
};

}
