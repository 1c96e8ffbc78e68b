#pragma once

#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "client/data/loaders/crafting/LoaderCraftingMaterial.h"
#include "client/protocol/Item.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct CraftingData;

// What the player has for crafting, in the bag and in the warehouse. What is locked or worn does not count, and
// equipment counts only at the enchant level that is asked for.
class CraftStock {
public:
    struct Amount {
        int64_t bag = 0;
        int64_t warehouse = 0;

        int64_t Total() const { return bag + warehouse; }
    };

    // Entries replace those of the same serial.
    void TakeWarehouse(const std::vector<WarehouseItemPacket>& items);
    // As it is now.
    void CountBag();

    Amount Of(int itemId, int enchantLevel) const;
    // Of both together.
    Amount Of(const LoaderCraftingMaterial::Pair& items, int enchantLevel) const;
    // It has the main materials for one craft, and the player has the gold.
    bool SufficesFor(const CraftingData& recipe) const;

private:
    // An item's id, and its enchant level if that matters.
    using Kind = std::pair<int, int>;
    static Kind KindOf(int itemId, int enchantLevel);

    OrderedMap<int64_t, WarehouseItemPacket> _warehouseItemDic;
    std::map<Kind, int64_t> _bag;
    std::map<Kind, int64_t> _warehouse;
};

}
