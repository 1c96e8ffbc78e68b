/*
 * Stores the NPC placements of each zone and groups them by area, the groups pointing at the
 * stored rows.
 */
#include "client/data/loaders/zone/LoaderSpawnNPCData.h"

#include "client/data/ClassToCSV.h"

namespace vanta {

void LoaderSpawnNPCData::ReadZone(int zoneId, std::string_view bytes) {
    Sheet<SpawnNPCData> npcs(_npcs.Add(zoneId, ClassToCSV::ReadString<SpawnNPCData>(bytes)));
    _byArea.Add(zoneId, GroupRows(npcs, &SpawnNPCData::area));
}

}
