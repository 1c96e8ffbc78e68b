#include "client/features/crafting/CraftUtil.h"

#include "client/core/util/ServerTime.h"
#include "client/data/loaders/crafting/LoaderCraftingData.h"

namespace vanta {

bool CraftUtil::IsOpen(const CraftingData& recipe) {
    return !LoaderCraftingData::IsOver(recipe, TroskUtil::ServerTime());
}

}
