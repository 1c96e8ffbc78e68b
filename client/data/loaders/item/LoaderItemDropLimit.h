/*
 * Finds the drop limit of an item; rows are keyed by LimitItemData, the item's id, and not by
 * their own Id.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Item.h"

namespace vanta {

class LoaderItemDropLimit : public BaseLoader {
public:
    Row<ItemDropLimit> GetLimitItemData(int itemId) const { return _byItem[itemId]; }

private:
    void ReadStream() override { _byItem = KeyRows(GetDataObjects<ItemDropLimit>(), &ItemDropLimit::LimitItemData); }
    void Check() const override;

    RowMap<int, ItemDropLimit> _byItem;
};

}
