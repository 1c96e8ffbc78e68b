/*
 * Indexes the rows by their own id and by item, and reports those whose item LoaderItemData lacks.
 */
#include "client/data/loaders/item/LoaderItemNotLossData.h"

#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

void LoaderItemNotLossData::ReadStream() {
    Sheet<ItemNotLossData> rows = GetDataObjects<ItemNotLossData>();
    _byId = KeyRows(rows, &ItemNotLossData::Id);
    _byItem = FirstRows(rows, &ItemNotLossData::ItemId);
}

void LoaderItemNotLossData::Check() const {
    // Goes through _byId, as _byItem would pass over rows that share an item.
    for (const auto& [id, row] : _byId) {
        if (!Get<LoaderItemData>().GetItemData(row->ItemId)) {
            Report(*row, "LoaderItemNotLossData. 없는 itemId 입니다. id:{0}, itemId:{1}", id, row->ItemId);
        }
    }
}

}
