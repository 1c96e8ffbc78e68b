/*
 * Keys the rows of the item table by ItemId when it is read, and finds them by that id.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Item.h"

namespace vanta {

class LoaderItemData : public BaseLoader {
public:
    Row<ItemData> GetItemData(int id) const { return _items[id]; }

private:
    void ReadStream() override { _items = KeyRows(GetDataObjects<ItemData>(), &ItemData::ItemId); }

    RowMap<int, ItemData> _items;
};

}
