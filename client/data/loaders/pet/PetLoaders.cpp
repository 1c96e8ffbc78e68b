/*
 * Builds the table of the pet loaders. Each entry ties a loader type to the name of its JSON file
 * and to a read type, which is `common` for all of them.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/pet/LoaderPetLevelData.h"
#include "client/data/loaders/pet/LoaderPetMixData.h"
#include "client/data/loaders/pet/LoaderPetMixdrawData.h"
#include "client/data/loaders/pet/LoaderPetRedrawData.h"
#include "client/data/loaders/pet/LoaderPetRewardGroupData.h"
#include "client/data/loaders/pet/LoaderPetRewardListData.h"
#include "client/data/loaders/pet/LoaderPetSpecialdrawData.h"

namespace vanta {

std::vector<LoaderKind> PetLoaders() {
    using enum eReadType;
    // A new pet loader needs its include above and an entry here, or this list does not carry it.
    // The vector is built anew on each call.
    return {
        DataLoader<LoaderPetData>("PetData.json", common),
        DataLoader<LoaderPetLevelData>("PetLevelData.json", common),
        DataLoader<LoaderPetMixData>("PetMixData.json", common),
        DataLoader<LoaderPetMixdrawData>("PetMixdrawData.json", common),
        DataLoader<LoaderPetRedrawData>("PetRedrawData.json", common),
        DataLoader<LoaderPetRewardGroupData>("PetRewardGroupData.json", common),
        DataLoader<LoaderPetRewardListData>("PetRewardListData.json", common),
        DataLoader<LoaderPetSpecialdrawData>("PetSpecialdrawData.json", common),
    };
}

}
