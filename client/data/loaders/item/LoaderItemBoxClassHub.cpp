/*
 * Reads the box hub rows, gathering the RewardConfirmId column of each class group into one lookup
 * per hub.
 */
#include "client/data/loaders/item/LoaderItemBoxClassHub.h"

#include "client/data/ClassGroupColumns.h"
#include "client/data/records/Item.h"

namespace vanta {

void LoaderItemBoxClassHub::ReadStream() {
    for (const ItemBoxClassHub& row : GetDataObjects<ItemBoxClassHub>()) {
        AddUnique(_hubs, row.Id, row, {row.Id, ValuesByClassGroup(row, "RewardConfirmId"), row.NoneInvenBox});
    }
}

}
