/*
 * Tallies what can go into a craft by kind, with one map for the bag and one for the warehouse.
 * TakeWarehouse merges entries by serial and then rebuilds its tally, while CountBag reads the
 * whole backpack anew. The Of lookups see only these tallies, so CountBag has to run after the bag
 * changes and before anything is asked. SufficesFor relies on them too, but reads the gold
 * directly.
 */
#include "client/features/crafting/CraftStock.h"

#include <algorithm>

#include "client/core/CurrencyHelper.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/records/Crafting.h"
#include "client/features/inventory/InventoryManager.h"

namespace vanta {
namespace {

// Looks up without inserting, so a kind that is not there is simply 0.
int64_t CountOf(const auto& counts, const auto& kind) {
    auto found = counts.find(kind);
    return found != counts.end() ? found->second : 0;
}

}

void CraftStock::TakeWarehouse(const std::vector<WarehouseItemPacket>& items) {
    for (const WarehouseItemPacket& item : items) _warehouseItemDic.Set(item.serial, item);
    // Summed up afresh, because an entry may have replaced an older one. If serial 7 goes from 10
    // to 4, adding would give 14.
    _warehouse.clear();
    for (const auto& [serial, item] : _warehouseItemDic)
        _warehouse[KindOf(item.itemId, item.enchantLevel)] += item.count;
}

void CraftStock::CountBag() {
    _bag.clear();
    for (const auto& [serial, item] : InventoryManager::Instance().Backpack()) {
        if (item->isLocked || item->IsEquipedSetItem()) continue;
        _bag[KindOf(item->itemId, item->enchantLevel)] += item->count;
    }
}

CraftStock::Amount CraftStock::Of(int itemId, int enchantLevel) const {
    // An id of 0 or less is no item, so an unused half of a pair adds nothing.
    if (itemId <= 0) return {};
    Kind kind = KindOf(itemId, enchantLevel);
    return {CountOf(_bag, kind), CountOf(_warehouse, kind)};
}

CraftStock::Amount CraftStock::Of(const LoaderCraftingMaterial::Pair& items, int enchantLevel) const {
    Amount first = Of(items.first, enchantLevel);
    Amount second = Of(items.second, enchantLevel);
    return {first.bag + second.bag, first.warehouse + second.warehouse};
}

bool CraftStock::SufficesFor(const CraftingData& recipe) const {
    if (CurrencyHelper::Currency().Gold < recipe.CraftingNeedGold) return false;
    const auto& lines = DataManager::Get<LoaderCraftingMaterial>().GetMaterialItemList(recipe.MaterialGroupId);
    return std::ranges::all_of(lines, [this](Row<CraftingMaterial> line) {
        auto items = LoaderCraftingMaterial::PairsOf(*line).front();
        return Of(items, line->EnchantValue).Total() >= line->MaterialIdCount;
    });
}

CraftStock::Kind CraftStock::KindOf(int itemId, int enchantLevel) {
    Row<ItemData> row = DataManager::Get<LoaderItemData>().GetItemData(itemId);
    // Anything but equipment is filed under level 0, as is an unknown id. Both tallies and lookups
    // go through here, so their keys agree.
    return {itemId, row && VantaCommon::IsEquipment(row->ItemCategory) ? enchantLevel : 0};
}

}
