#pragma once

#include <cstdint>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Item.h"

namespace vanta {

// All stacks of one item in the bag, by their size.
class InventoryStackCountItem {
public:
    const int32_t itemId;
    // Null if the table lacks the id.
    const Row<ItemData> itemData;
    // The buff that using it gives, or null.
    const Row<SkillBuff> seData;

    explicit InventoryStackCountItem(int32_t itemId);

    int32_t seId() const { return CellOf(seData, &SkillBuff::Id); }
    int32_t seGroupId() const { return CellOf(seData, &SkillBuff::skillBuffGroupID); }
    int32_t seLevel() const { return CellOf(seData, &SkillBuff::skillBuffLevel); }

    // Adding one sorts them all by their present counts.
    void AddItemSerial(int64_t serial);
    void RemoveItemSerial(int64_t serial) { std::erase(_itemsSerial, serial); }

    // The stack that is used next: the smallest, but a locked one only if all are locked. 0 if there is none.
    int64_t GetSerial();
    int64_t CountSelect(bool isExceptionLocked) const;

private:
    // The largest first.
    std::vector<int64_t> _itemsSerial;
};

}
