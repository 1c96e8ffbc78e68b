#pragma once

#include <cstdint>
#include <vector>

#include "client/core/item/InstanceItem.h"
#include "client/data/Row.h"
#include "client/data/records/Item.h"

namespace vanta {

// An entry of a cart: so many of one item, at most a stack.
struct BriefItem {
    // The row of the shop that sells it, or 0.
    int uid = 0;
    int itemId = 0;
    int count = 0;
    // 0 for what is bought.
    int64_t serial = 0;
    int enchantLevel = 0;
    bool locked = false;
    // How many are bought at once; 1 elsewhere.
    int packetCount = 1;
    // Of a packet that is bought, of one item that is sold, and of the whole entry for the warehouse.
    int productCost = 0;
    int productUseCount = 0;
    // Null if the table lacks the item.
    Row<ItemData> itemData;
    std::vector<int32_t> optionStatList;
    int renewedId = 0;

    BriefItem(int uid, int itemId, int count, int productCost, int packetCount = 1);
    // So many of an item that the player has.
    BriefItem(const InstanceItem& item, int count, int productCost);

    // Nothing can be added to it.
    bool IsMaxStack() const;
};

// What a card shows of an entry.
class InstanceShopItem : public InstanceItem {
public:
    // TODO(NpcShopContents): an offer of a shop also knows its row there, and how many have been bought.
    explicit InstanceShopItem(const BriefItem& entry);
};

}
