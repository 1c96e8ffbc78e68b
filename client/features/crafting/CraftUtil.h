#pragma once

#include "client/data/records/Crafting.h"

namespace vanta::CraftUtil {

bool IsOpen(const CraftingData& recipe);

}
