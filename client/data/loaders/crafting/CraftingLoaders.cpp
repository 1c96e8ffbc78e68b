/*
 * Lists the crafting loaders, each with its JSON file and a read type; the two alchemy tables are
 * for the server only, the others are common. The loaders also depend on each other: collections
 * take their members from the collection item sets, and recipes are checked against the categories
 * and the materials.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/crafting/LoaderAlchemyAccumulateData.h"
#include "client/data/loaders/crafting/LoaderAlchemyData.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"
#include "client/data/loaders/crafting/LoaderCraftingCategory.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"
#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"

namespace vanta {

std::vector<LoaderKind> CraftingLoaders() {
    using enum eReadType;
    return {
        DataLoader<LoaderAlchemyAccumulateData>("AlchemyAccumulateData.json", serverOnly),
        DataLoader<LoaderAlchemyData>("AlchemyData.json", serverOnly),
        DataLoader<LoaderCollectionData>("CollectionData.json", common),
        DataLoader<LoaderCollectionItemData>("CollectionItemData.json", common),
        DataLoader<LoaderCraftingCategory>("CraftingCategory.json", common),
        DataLoader<LoaderCraftingData>("CraftingData.json", common),
        DataLoader<LoaderCraftingMaterial>("CraftingMaterial.json", common),
    };
}

}
