/*
 * Answers by presence alone whether an item is exempt from loss: it is enough that a row names the
 * item, whatever its other cells hold.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Item.h"

namespace vanta {

// The items that a character keeps when it dies.
class LoaderItemNotLossData : public BaseLoader {
public:
    Row<ItemNotLossData> GetItemNotLossData(int id) const { return _byId[id]; }
    bool IsItemNotLossData(int itemId) const { return _byItem.Has(itemId); }

private:
    void ReadStream() override;
    void Check() const override;

    RowMap<int, ItemNotLossData> _byId;
    RowMap<int, ItemNotLossData> _byItem;
};

}
