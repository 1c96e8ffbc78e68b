#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/data/Row.h"
#include "client/features/crafting/CraftStock.h"

namespace vanta {

// A material of the chosen recipe, and which of the items that will do for it the player wants to use.
struct CraftMaterial {
    // Never null.
    Row<CraftingMaterial> line;
    // 0 is the main one, the others are substitutes.
    int choice = 0;

    LoaderCraftingMaterial::Pair Items() const { return LoaderCraftingMaterial::PairsOf(*line)[choice]; }
    int ItemId() const { return Items().ItemId(); }
    // Only the main one has to be enchanted.
    int EnchantLevel() const { return choice == 0 ? line->EnchantValue : 0; }
    int64_t CountFor(int crafts) const { return int64_t{line->MaterialIdCount} * crafts; }
    CraftStock::Amount Held(const CraftStock& stock) const { return stock.Of(Items(), EnchantLevel()); }

    bool HasSubstitutes() const { return line->ChangeMaterialId101 > 0; }
    bool IsTradable() const;
};

// In a text: whether the player has enough.
std::string_view HeldColor(bool isEnough);
// "<colour>5(+3)</colour> / 8": in the bag, in the warehouse, and how many are needed.
std::string HeldText(CraftStock::Amount held, int64_t needed);

}
