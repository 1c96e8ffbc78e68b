#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/records/Crafting.h"

namespace vanta {

// A recipe in a list.
struct InstanceCraftingData {
    // Never null.
    Row<CraftingData> craftingData;
    // When the list was made, the player had all that it takes.
    bool isCrafting = false;

    int64_t ListKey() const { return craftingData->Id; }
};

}
