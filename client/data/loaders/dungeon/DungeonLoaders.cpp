/*
 * Lists the dungeon loaders, pairing each with its JSON file and the read type that it is
 * registered under. The two arena tables are serverOnly, while the dungeon, hidden boss and
 * punitive tables are common. A new loader of this kind needs an entry here.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/dungeon/LoaderArenaRoundRule.h"
#include "client/data/loaders/dungeon/LoaderArenaWaitRoom.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/dungeon/LoaderHiddenBossData.h"
#include "client/data/loaders/dungeon/LoaderPunitiveData.h"

namespace vanta {

std::vector<LoaderKind> DungeonLoaders() {
    using enum eReadType;
    return {
        DataLoader<LoaderArenaRoundRule>("ArenaRoundRule.json", serverOnly),
        DataLoader<LoaderArenaWaitRoom>("ArenaWaitRoom.json", serverOnly),
        DataLoader<LoaderDungeonData>("DungeonData.json", common),
        DataLoader<LoaderHiddenBossData>("HiddenBossData.json", common),
        DataLoader<LoaderPunitiveData>("PunitiveData.json", common),
    };
}

}
