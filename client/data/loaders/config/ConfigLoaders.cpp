/*
 * Lists the config loaders, pairing each with the JSON file it reads and a read type: the cheat
 * box is for the client only, the others are common.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/config/LoaderCheatboxUIData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/config/LoaderTestData.h"

namespace vanta {

std::vector<LoaderKind> ConfigLoaders() {
    using enum eReadType;
    return {
        DataLoader<LoaderCheatboxUIData>("CheatboxUIData.json", clientOnly),
        DataLoader<LoaderConstantConfig>("ConstantConfig.json", common),
        DataLoader<LoaderTestData>("TestData.json", common),
    };
}

}
