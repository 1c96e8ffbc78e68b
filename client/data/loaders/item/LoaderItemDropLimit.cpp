/*
 * Reports drop limits whose item id is unknown, using the map key as the id to look up.
 */
#include "client/data/loaders/item/LoaderItemDropLimit.h"

#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

void LoaderItemDropLimit::Check() const {
    for (const auto& [itemId, row] : _byItem) {
        if (Get<LoaderItemData>().GetItemData(itemId)) continue;
        Report(*row, "ItemDropLimit 잘못된 item Id 값 입니다. ItemDropLimit Id:{0}, limitItemId:{1}", row->Id, itemId);
    }
}

}
