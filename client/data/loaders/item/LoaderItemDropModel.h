/*
 * Finds drop models by index or by item type and rank. One pass over the rows fills both lookups.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Item.h"

namespace vanta {

class LoaderItemDropModel : public BaseLoader {
public:
    Row<ItemDropModel> GetItemDropModelData(int index) const { return _byIndex[index]; }
    // The first of that kind.
    Row<ItemDropModel> GetItemDropModelData(eItemType type, eItemRank rank) const { return _byKind[type][rank]; }

private:
    void ReadStream() override {
        for (const ItemDropModel& row : GetDataObjects<ItemDropModel>()) {
            AddUnique(_byIndex, row.Index, row);
            // A later row with the same type and rank is ignored without a report, so row order
            // decides the model.
            _byKind.GetOrAdd(row.ItemType).TryAdd(row.ItemRank, &row);
        }
    }

    RowMap<int, ItemDropModel> _byIndex;
    Lookup<eItemType, RowMap<eItemRank, ItemDropModel>> _byKind;
};

}
