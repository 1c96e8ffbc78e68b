#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/StatOption.h"
#include "client/data/records/ItemGrowth.h"
#include "client/protocol/Item.h"

namespace vanta {

// A row describes the level that an attempt leads to: an item's next attempt has the row of its level + 1.
class LoaderItemEnchantData : public BaseLoader {
public:
    const RowMap<int, ItemEnchantData>& GetItemEnchantGroupDataDic(int enchantGroupId) const {
        return _groups[enchantGroupId].levels;
    }
    Row<ItemEnchantData> GetItemEnchantData(int enchantGroupId, int level) const {
        return _groups[enchantGroupId].levels[level];
    }
    int GetItemEnchantMaxLevel(int enchantGroupId) const { return _groups[enchantGroupId].maxLevel; }
    // There may be unsafe ones below it.
    int GetMaxSafetyEnchantLevel(int enchantGroupId) const { return _groups[enchantGroupId].maxSafetyLevel; }

    // The whole bonus of that level: those of lower ones are not added.
    Row<StatOptions> GetItemEnchantStatList(int enchantId) const;
    Row<StatOptions> GetItemEnchantStatList(int enchantGroupId, int enchantLevel) const;
    Row<std::vector<ItemIdCount>> GetFailItemList(int failItemGroupId) const;

    // Of the levels above the lower one, up to the higher one.
    int64_t GetTotalEnchantNeedGold(int enchantGroupId, int startEnchantLevel, int endEnchantLevel) const;
    // For a rise by 1, 2 and 3 levels, as far as they can happen; in ten-thousandths of the chance of success.
    std::vector<int> GetBlessEnchantRateList(int enchantGroupId, int level) const;
    int GetBlessKeepRate(int enchantGroupId, int level) const;

private:
    struct Group {
        RowMap<int, ItemEnchantData> levels;
        int maxLevel = 0;
        int maxSafetyLevel = 0;
    };
    struct FailItems {
        Row<FailItemGroup> row;
        std::vector<ItemIdCount> items;
    };

    void ReadStream() override;
    void ReadFailItems();
    // Only one that is also the first of its id.
    Row<ItemEnchantData> GetBlessData(int enchantGroupId, int level) const;

    void Check() const override;
    void CheckLevel(const ItemEnchantData& row) const;
    bool LacksFailItems(const ItemEnchantData& row) const;

    RowMap<int, ItemEnchantData> _byId;
    Lookup<int, Group> _groups;
    OrderedMap<int, FailItems> _failItems;
};

}
