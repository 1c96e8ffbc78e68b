/*
 * Keeps the serials of one item's stacks, largest first, and picks the stack to use next. Only
 * serials are stored, so counts and locks are read from the bag at each call. The order dates from
 * the last AddItemSerial: a count that changes later moves nothing.
 */
#include "client/features/inventory/InventoryStackCountItem.h"

#include <algorithm>
#include <functional>
#include <ranges>

#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/inventory/InventoryManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

Row<SkillBuff> BuffOf(Row<ItemData> item) {
    if (CellOf(item, &ItemData::LinkDataTable) != eLinkDataTable::StatusEffect) return nullptr;
    return DataManager::Get<LoaderSkillBuff>().GetSkillBuff(item->ItemFunction);
}

int64_t CountInBag(int64_t serial) {
    InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(serial);
    return item ? item->count : 0;
}

}

InventoryStackCountItem::InventoryStackCountItem(int32_t itemId)
    : itemId(itemId), itemData(DataManager::Get<LoaderItemData>().GetItemData(itemId)), seData(BuffOf(itemData)) {}

void InventoryStackCountItem::AddItemSerial(int64_t serial) {
    AddOnce(_itemsSerial, serial);
    // A serial that the bag lacks counts as 0 and goes to the end. Counts of 5, 20 and 5 become
    // 20, 5, 5, the equal ones in their former order.
    std::ranges::stable_sort(_itemsSerial, std::greater(), CountInBag);
}

int64_t InventoryStackCountItem::GetSerial() {
    // Must come first, since isFree below dereferences what GetItem returns.
    std::erase_if(_itemsSerial, [](int64_t serial) { return !InventoryManager::Instance().GetItem(serial); });
    auto fromSmallest = _itemsSerial | std::views::reverse;
    auto isFree = [](int64_t serial) { return !InventoryManager::Instance().GetItem(serial)->isLocked; };
    auto free = std::ranges::find_if(fromSmallest, isFree);
    if (free != fromSmallest.end()) return *free;
    // Whatever is left here is locked, and the last is the smallest.
    return _itemsSerial.empty() ? 0 : _itemsSerial.back();
}

int64_t InventoryStackCountItem::CountSelect(bool isExceptionLocked) const {
    return InventoryManager::Instance().GetItemStackCount(itemId, isExceptionLocked);
}

}
