/*
 * Keeps the item group delay rows under their Id, by which a caller fetches the one of a group.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Item.h"

namespace vanta {

class LoaderItemGroupDelayData : public BaseLoader {
public:
    Row<ItemGroupDelayData> GetItemGroupDelayData(int groupId) const { return _byId[groupId]; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<ItemGroupDelayData>(), &ItemGroupDelayData::Id); }

    RowMap<int, ItemGroupDelayData> _byId;
};

}
