#pragma once

#include <string>

#include "client/data/records/Crafting.h"

namespace vanta {

struct SC_ItemCraft;

}

namespace vanta::CraftUtil {

bool IsOpen(const CraftingData& recipe);

// What its failures have left. Empty if there is nothing.
std::string ToFailText(const CraftingData& recipe, const SC_ItemCraft& reply);
// In messages, for a player who cannot see the results in their window.
void TellOutcome(const SC_ItemCraft& reply);

}
