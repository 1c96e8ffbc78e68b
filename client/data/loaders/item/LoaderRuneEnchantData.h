/*
 * Indexes the rune enchant rows by group and level and keeps the highest level of a group beside
 * them. One pass over the table fills both.
 */
#pragma once

#include <algorithm>

#include "client/data/BaseLoader.h"
#include "client/data/records/ItemGrowth.h"

namespace vanta {

class LoaderRuneEnchantData : public BaseLoader {
public:
    Row<RuneEnchantData> GetRuneEnchantData(int enchantGroupId, int level) const {
        return _groups[enchantGroupId][level];
    }
    int GetRuneEnchantMaxLevel(int enchantGroupId) const { return _maxLevels[enchantGroupId]; }

private:
    void ReadStream() override {
        for (const RuneEnchantData& row : GetDataObjects<RuneEnchantData>()) {
            AddUnique(_groups.GetOrAdd(row.EnchantGroupId), row.Level, row);
            /* Levels 1, 3, 2 leave 3, so the rows of a group need no order. */
            _maxLevels.Set(row.EnchantGroupId, std::max(_maxLevels[row.EnchantGroupId], row.Level));
        }
    }

    Lookup<int, RowMap<int, RuneEnchantData>> _groups;
    Lookup<int, int> _maxLevels;
};

}
