/*
 * Takes the warehouse's items from StorageContents on each call, filters them and puts them in
 * slot order, so the grid keeps no list of its own that could grow stale.
 */
#include "client/features/storage/StorageScrollView.h"

#include <algorithm>

#include "client/features/storage/StorageContents.h"

namespace vanta {

REGISTER_KIND(StorageScrollView);

// The lock of what is stored cannot be changed.
StorageScrollView::StorageScrollView()
    : ItemScrollView(STORAGE_ITEM_SLOT_ATTR, {.posType = ItemDetailRequest::PosType::Center,
                                              .functions = ItemDetailRequest::All & ~ItemDetailRequest::Lockable}) {}

StorageScrollView::Items StorageScrollView::GetCurrentCategoryItems() const {
    Items items;
    for (const auto& [serial, item] : StorageContents::Instance().StorageItems()) {
        // Without a filter, every item passes.
        if (!customItemFilter || customItemFilter(*item)) items.push_back(item);
    }
    // Stable, so that items with the same slot keep the order of the map.
    std::ranges::stable_sort(items, {}, &InstanceItem::slotIndex);
    return items;
}

void StorageScrollView::UpdateItemList(const Items& items) {
    Items shown = GetCurrentCategoryItems();
    UpdateEntries(std::vector<ListData>(shown.begin(), shown.end()), items);
}

}
