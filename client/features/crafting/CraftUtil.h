#pragma once

#include "client/data/records/Crafting.h"

namespace vanta::CraftUtil {

bool IsOpen(const CraftingData& recipe);
// The server counts how often it is used.
bool IsCounted(const CraftingData& recipe);

}
