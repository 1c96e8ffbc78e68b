/*
 * Builds the list of loaders for the zones, pairing each class with its file name and with who
 * reads it: the server, the client or both. Four of them, for lattices, spawners, NPC placements
 * and teleport points, derive from ZoneFileLoader and form a path for each zone themselves. These
 * depend on the rows of LoaderZoneSettingData.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/zone/LoaderAreaLatticeData.h"
#include "client/data/loaders/zone/LoaderInvastionEventData.h"
#include "client/data/loaders/zone/LoaderMonsterSpawnData.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/data/loaders/zone/LoaderNpcNaviData.h"
#include "client/data/loaders/zone/LoaderPicking.h"
#include "client/data/loaders/zone/LoaderSpawnData.h"
#include "client/data/loaders/zone/LoaderSpawnNPCData.h"
#include "client/data/loaders/zone/LoaderSpawnerGroupData.h"
#include "client/data/loaders/zone/LoaderSummonData.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderWaveMonster.h"
#include "client/data/loaders/zone/LoaderZoneDropEvent.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"

namespace vanta {

std::vector<LoaderKind> ZoneLoaders() {
    using enum eReadType;
    // A loader must be read wherever another one asks it for rows. LoaderSpawnData can use
    // LoaderSpawnerGroupData because both are serverOnly; were it common, the other would have to
    // be too. LoaderZoneSettingData is common, as zone files are read on both sides.
    return {
        DataLoader<LoaderInvastionEventData>("InvasionEventData.json", serverOnly),
        DataLoader<LoaderMonsterSpawnData>("MonsterSpawnData.json", common),
        DataLoader<LoaderNpcData>("NpcData.json", common),
        DataLoader<LoaderNpcNaviData>("NpcNaviData.json", clientOnly),
        DataLoader<LoaderPicking>("Picking.json", clientOnly),
        DataLoader<LoaderSpawnerGroupData>("SpawnerGroupData.json", serverOnly),
        DataLoader<LoaderSummonData>("SummonData.json", serverOnly),
        DataLoader<LoaderTeleportLinkData>("TeleportLinkData.json", common),
        DataLoader<LoaderWaveMonster>("WaveMonster.json", serverOnly),
        DataLoader<LoaderZoneDropEvent>("ZoneDropEvent.json", serverOnly),
        DataLoader<LoaderZoneSettingData>("ZoneSettingData.json", common, 0),
        DataLoader<LoaderAreaLatticeData>("", serverOnly),
        DataLoader<LoaderSpawnData>("", serverOnly),
        DataLoader<LoaderSpawnNPCData>("", clientOnly),
        DataLoader<LoaderTeleportData>("", common),
    };
}

}
