// What is in the bag, by kind.

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/shop/LoaderShopItemAutoSellGroup.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/features/inventory/InventoryManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// How a row of ShopItemAutoSellGroup chooses items.
enum AutoSellType { ByCategory = 1, ByStuffGroup = 2, ByViewType = 3 };

// Reads itemData() without a check, so the caller must pass an item that has a row. The rank
// counts for ByCategory and ByViewType but not for ByStuffGroup, where being listed in the group
// is enough. A row with AutoSellType 1, AutoSellValue 3 and ItemRank 2 takes the items of category
// 3 and rank 2; an unknown AutoSellType takes nothing.
bool IsOfAutoSellGroup(const InstanceItem& item, const ShopItemAutoSellGroup& group) {
    bool hasRank = static_cast<int>(item.itemData()->ItemRank) == group.ItemRank;
    switch (group.AutoSellType) {
        case ByCategory:
            return hasRank && static_cast<int>(item.itemData()->ItemCategory) == group.AutoSellValue;
        case ByStuffGroup:
            return static_cast<bool>(
                FindRow(DataManager::Get<LoaderShopItemAutoSellGroup>().GetStuffGroupData(group.AutoSellValue),
                        &StuffGroup::ItemID, item.itemId));
        case ByViewType:
            return hasRank &&
                   Contains(DataManager::Get<LoaderItemConfigData>().GetItemListByItemViewType(group.AutoSellValue),
                            item.itemId);
        default:
            return false;
    }
}

}

// Gives null for a serial that is not in the backpack. The use and box methods rely on this to
// find out whether an item they were handed earlier is still there.
InventoryManager::ItemPtr InventoryManager::GetItem(int64_t serial) const {
    const ItemPtr* item = _backpack.Find(serial);
    return item ? *item : nullptr;
}

InventoryManager::Items InventoryManager::GetItemsByItemID(int itemId) const {
    return GetItems([itemId](const InstanceItem& item) { return item.itemId == itemId; });
}

// An item without a group has GroupDelay 0, so asking for group 0 would gather all of those.
// UpdateItemCountAndCooldown tests for 0 before it calls this.
InventoryManager::Items InventoryManager::GetItemsByCooldownGroupID(int groupId) const {
    return GetItems(
        [groupId](const InstanceItem& item) { return CellOf(item.itemData(), &ItemData::GroupDelay) == groupId; });
}

InventoryManager::Items InventoryManager::GetItemsByType(eItemType itemType) const {
    return GetItems(
        [itemType](const InstanceItem& item) { return CellOf(item.itemData(), &ItemData::ItemType) == itemType; });
}

InventoryManager::Items InventoryManager::GetAllEquipedItem(bool allSets) const {
    return GetItems(
        [allSets](const InstanceItem& item) { return allSets ? item.IsEquipedSetItem() : item.IsEquipedItem(); });
}

std::vector<int32_t> InventoryManager::GetAllEquipedItemIds(bool allSets) const {
    std::vector<int32_t> ids;
    for (const ItemPtr& item : GetAllEquipedItem(allSets)) ids.push_back(item->itemId);
    return ids;
}

std::vector<int64_t> InventoryManager::GetAllEquipedItemSerials(bool allSets) const {
    std::vector<int64_t> serials;
    for (const ItemPtr& item : GetAllEquipedItem(allSets)) serials.push_back(item->serial);
    return serials;
}

// The slot is read for the set in _equipSet, so the same item can give another answer once that
// member changes.
InventoryManager::Items InventoryManager::GetEquipedItem(eEquipSlotType slot) const {
    return GetItems([this, slot](const InstanceItem& item) { return item.EquipSlotType(_equipSet) == slot; });
}

InventoryManager::Items InventoryManager::GetEquipedItem(eEquipSlotType slot, eEquipSlotLR side) const {
    return GetItems([this, slot, side](const InstanceItem& item) {
        return item.EquipSlotType(_equipSet) == slot && item.EquipSlotLR(_equipSet) == side;
    });
}

InventoryManager::Items InventoryManager::GetTradeItemList() const {
    return GetItems([](const InstanceItem& item) {
        return !item.isLocked && !item.IsEquipedSetItem() &&
               DataManager::Get<LoaderTradeData>().GetTradeData(item.itemId);
    });
}

// Gives one item for each item ID, the first that passes in the order of the backpack.
InventoryManager::Items InventoryManager::GetAllItemByItemID(bool onlyAutoStore) const {
    Items chosen;
    for (const auto& [serial, item] : _backpack) {
        bool isStored = !onlyAutoStore || CellOf(item->itemData(), &ItemData::StorageAuto);
        // Looks among the chosen items and not in the whole bag, so a skipped item does not stand
        // in the way of its twin. If serial 5 is equipped and serial 9 has the same item ID but is
        // not, 9 is still chosen.
        bool isKnown = std::ranges::any_of(chosen, [&](const ItemPtr& other) { return other->itemId == item->itemId; });
        if (isStored && !isKnown && !item->IsEquipedSetItem()) chosen.push_back(item);
    }
    return chosen;
}

// Maps the serial of each item that may be sold to its whole count. Without a group the map stays
// empty.
OrderedMap<int64_t, int64_t> InventoryManager::GetSellItemByCategoryAndRank(Row<ShopItemAutoSellGroup> group) const {
    OrderedMap<int64_t, int64_t> counts;
    for (const auto& [serial, item] : _backpack) {
        bool canBeSold =
            CellOf(item->itemData(), &ItemData::ItemSell) >= 1 && !item->isLocked && !item->IsEquipedSetItem();
        // The order matters: group must be tested before it is dereferenced, and canBeSold, which
        // needs an ItemSell of at least 1, comes before the helper that reads the item's row
        // unchecked.
        if (group && canBeSold && IsOfAutoSellGroup(*item, *group)) counts.Set(serial, item->count);
    }
    return counts;
}

// The bag is searched just once, when the entry is made; a later call returns the entry as it
// stands by then. An entry is added even if the bag holds no such item. The result is a reference
// into _quickslotStackItems, so changes made through it stay.
InventoryStackCountItem& InventoryManager::GetOrCreateStackcountItemData(int itemId) {
    if (InventoryStackCountItem* known = _quickslotStackItems.Find(itemId)) return *known;
    InventoryStackCountItem& stacks = _quickslotStackItems.Add(itemId, InventoryStackCountItem(itemId));
    for (const ItemPtr& item : GetItemsByItemID(itemId)) stacks.AddItemSerial(item->serial);
    return stacks;
}

// The entry chooses the serial and GetItem looks it up again, so a serial that is no longer in the
// bag gives null.
InventoryManager::ItemPtr InventoryManager::GetNextToUse(int itemId) {
    return GetItem(GetOrCreateStackcountItemData(itemId).GetSerial());
}

InventoryManager::ItemPtr InventoryManager::GetNextToUse(eItemType itemType) {
    Items items = GetItemsByType(itemType);
    if (items.empty()) return nullptr;
    // Takes the first unlocked item, or the first locked one if all are locked. Just its item ID
    // goes on, so the stack returned in the end is the one the stack entry chooses and may be
    // another than this.
    const ItemPtr* free = FindBy(items, false, [](const ItemPtr& item) { return item->isLocked; });
    return GetNextToUse((free ? *free : items.front())->itemId);
}

// With isExceptionLocked the locked stacks are left out: an open stack of 5 and a locked one of 3
// give 8 without it and 5 with it.
int64_t InventoryManager::GetItemStackCount(int itemId, bool isExceptionLocked) const {
    int64_t sum = 0;
    for (const auto& [serial, item] : _backpack) {
        if (item->itemId != itemId || (isExceptionLocked && item->isLocked)) continue;
        sum = ItemUtil::AddCounts(sum, item->count);
    }
    return sum;
}

int64_t InventoryManager::GetItemStackCountOfLevel(int itemId, int enchantLevel) const {
    // A temporary item, never put into the bag, made to ask whether this ID has a row and is
    // equipment.
    InstanceItem kind(itemId, 1);
    if (!kind.itemData()) return 0;
    if (!kind.IsEquipment()) return GetItemStackCount(itemId);
    // Equipment is counted by entries and not by their count: two swords of level 3 and one of
    // level 5 give 2 for level 3. For other items the level plays no part.
    return std::ssize(GetItems([itemId, enchantLevel](const InstanceItem& item) {
        return item.itemId == itemId && item.enchantLevel == enchantLevel;
    }));
}

// Without a manager the answer is false, even for a count of 0. Locked stacks count as well.
bool InventoryManager::HasEnoughCount(int itemId, int64_t count) {
    return Existing() && Existing()->GetItemStackCount(itemId) >= count;
}

int64_t InventoryManager::GetBalance(int itemId) const {
    Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    // Currency is looked up by its ItemType and not summed from stacks in the backpack. An ID
    // without a row falls through to the stack count.
    if (item && item->ItemCategory == eItemCategory::Currency) return ItemUtil::GetCurrency(item->ItemType);
    return GetItemStackCount(itemId);
}

void InventoryManager::ClearInstanceTarget() {
    for (const auto& [serial, item] : _backpack) item->ClearInstanceTarget();
}

void InventoryManager::DisableNewItemAll() {
    for (const auto& [serial, item] : _backpack) item->newItem = false;
}

void InventoryManager::DisableCheckItemAll() {
    for (const auto& [serial, item] : _backpack) item->checkTarget = false;
}

}
