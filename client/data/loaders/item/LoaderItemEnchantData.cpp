/*
 * Answers what an enchant level costs, which stats it gives, its bless rates and what a failure
 * returns. Reading files each row twice, by Id and by group and level, and then builds the fail
 * item lists. Most questions find a row by group and level first; the check afterwards tests the
 * links to stats, items and fail groups.
 */
#include "client/data/loaders/item/LoaderItemEnchantData.h"

#include <algorithm>

#include "client/data/Columns.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

Row<StatOptions> LoaderItemEnchantData::GetItemEnchantStatList(int enchantId) const {
    Row<ItemEnchantData> row = _byId[enchantId];
    return row ? Get<LoaderStatGroupData>().GetStatListByGroupId(row->StatGroupId) : nullptr;
}

Row<StatOptions> LoaderItemEnchantData::GetItemEnchantStatList(int enchantGroupId, int enchantLevel) const {
    Row<ItemEnchantData> row = GetItemEnchantData(enchantGroupId, enchantLevel);
    // Goes on through the row's Id, so the overload above decides which row supplies the stats.
    return row ? GetItemEnchantStatList(row->Id) : nullptr;
}

Row<std::vector<ItemIdCount>> LoaderItemEnchantData::GetFailItemList(int failItemGroupId) const {
    const FailItems* group = _failItems.Find(failItemGroupId);
    return group ? &group->items : nullptr;
}

int64_t LoaderItemEnchantData::GetTotalEnchantNeedGold(int enchantGroupId, int startEnchantLevel,
                                                       int endEnchantLevel) const {
    // The two levels may be given in either order.
    auto [lower, higher] = std::minmax(startEnchantLevel, endEnchantLevel);
    int64_t gold = 0;
    for (const auto& [level, row] : _groups[enchantGroupId].levels) {
        // The starting level is left out and the final one counted: from 3 to 5 adds the gold of
        // levels 4 and 5, and equal levels give 0.
        if (lower < level && level <= higher) gold += row->EnchantNeedGold;
    }
    return gold;
}

std::vector<int> LoaderItemEnchantData::GetBlessEnchantRateList(int enchantGroupId, int level) const {
    Row<ItemEnchantData> row = GetBlessData(enchantGroupId, level);
    if (!row) return {};
    std::vector<int> rates = {row->BlessEnchant1Rate, row->BlessEnchant2Rate, row->BlessEnchant3Rate};
    // BlessEnchant tells how many of the three rates apply: 2 keeps the first two. The clamp stops
    // a negative number from becoming a huge size and a larger one from adding zeros.
    rates.resize(std::clamp(row->BlessEnchant, 0, 3));
    return rates;
}

int LoaderItemEnchantData::GetBlessKeepRate(int enchantGroupId, int level) const {
    return CellOf(GetBlessData(enchantGroupId, level), &ItemEnchantData::BlessKeepRate);
}

void LoaderItemEnchantData::ReadStream() {
    for (const ItemEnchantData& row : GetDataObjects<ItemEnchantData>()) {
        // The first row with an Id stays; GetBlessData depends on this.
        _byId.TryAdd(row.Id, &row);
        Group& group = _groups.GetOrAdd(row.EnchantGroupId);
        AddUnique(group.levels, row.Level, row);
        group.maxLevel = std::max(group.maxLevel, row.Level);
        // The highest level marked safe, even if a level below it is not marked.
        if (row.SafetyEnchant) group.maxSafetyLevel = std::max(group.maxSafetyLevel, row.Level);
    }
    ReadFailItems();
}

void LoaderItemEnchantData::ReadFailItems() {
    auto ids = NumberedColumns<int32_t, FailItemGroup>("ItemId{0:D2}");
    auto counts = NumberedColumns<int32_t, FailItemGroup>("ItemId{0:D2}Stack");
    for (const FailItemGroup& row : GetDataObjects<FailItemGroup>()) {
        std::vector<ItemIdCount> items;
        for (size_t i = 0; i < ids.size(); ++i) {
            // Ids and counts are paired by position, ItemId03 with ItemId03Stack, so both column
            // sets must have the same numbering. Empty ids are dropped.
            if (ids[i](row) != 0) items.push_back({ids[i](row), counts[i](row)});
        }
        if (!_failItems.TryAdd(row.Id, {&row, std::move(items)})) {
            Report(row, "FailItemGroup 테이블에 중복 Id가 있습니다. Id:{0}", row.Id);
        }
    }
}

Row<ItemEnchantData> LoaderItemEnchantData::GetBlessData(int enchantGroupId, int level) const {
    Row<ItemEnchantData> row = GetItemEnchantData(enchantGroupId, level);
    // Only the row that its Id leads back to counts. If two rows share an Id, the later one yields
    // null, and so no bless rates.
    return row && _byId[row->Id] == row ? row : nullptr;
}

void LoaderItemEnchantData::Check() const {
    for (const auto& [groupId, group] : _groups) {
        for (const auto& [level, row] : group.levels) CheckLevel(*row);
    }
    for (const auto& [id, group] : _failItems) {
        for (const ItemIdCount& item : group.items) {
            if (Get<LoaderItemData>().GetItemData(item.itemId)) continue;
            Report(*group.row,
                   "LoaderItemEnchantData : 아이템 강화 실패 보상 아이템 정보가 없습니다. id:{0}, itemId:{1}", id,
                   item.itemId);
        }
    }
    for (const auto& [id, row] : _byId) {
        if (!LacksFailItems(*row)) continue;
        Report(*row, "FailItemGroup 테이블에 없는 FailedItemGroupId가 있습니다. id:{0}", row->FailedItemGroupId);
    }
}

void LoaderItemEnchantData::CheckLevel(const ItemEnchantData& row) const {
    if (!Get<LoaderStatGroupData>().GetStatListByGroupId(row.StatGroupId)) {
        Report(row, "LoaderItemEnchantData : 존재하지 않는 모듈타입 id:{0}, statGroupId:{1}", row.Id, row.StatGroupId);
    }
    if (LacksFailItems(row)) {
        Report(row,
               "LoaderItemEnchantData : FailItemGroup sheet에 없는 FailedItemGroupId 입니다. id:{0}, "
               "FailedItemGroupId:{1}",
               row.Id, row.FailedItemGroupId);
    }
}

bool LoaderItemEnchantData::LacksFailItems(const ItemEnchantData& row) const {
    // A group id of 0 means that failure returns no items, so it is not missing.
    return row.FailedItemGroupId != 0 && !_failItems.Has(row.FailedItemGroupId);
}

}
