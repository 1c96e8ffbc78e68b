/*
 * Turns the numbered id and enchant columns of each row into two parallel lists, stored under the
 * row's Id. Check then reports sets without members and, through CheckRepeats, ids that occur more
 * than once in a set.
 */
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"

#include "client/data/Columns.h"

namespace vanta {

void LoaderCollectionItemData::ReadStream() {
    auto ids = NumberedColumns<int32_t, CollectionItemData>("CollectionItemId{0}");
    // Read with the same index as the ids, so the record needs at least as many enchant columns as
    // id columns.
    auto enchants = NumberedColumns<int32_t, CollectionItemData>("CollectionItemEnchant{0}");
    _rows = GetDataObjects<CollectionItemData>();
    _sets.Reserve(_rows.Size());
    for (const CollectionItemData& row : _rows) {
        CollectionItem set{row.Id};
        set.collectionItemList.reserve(ids.size());
        set.collectionItemEnchantList.reserve(ids.size());
        for (size_t i = 0; i < ids.size(); ++i) {
            // An empty slot is dropped from both lists together, which keeps them aligned: ids 7,
            // 0, 9 with enchants 1, 2, 3 become 7, 9 and 1, 3.
            if (ids[i](row) == 0) continue;
            set.collectionItemList.push_back(ids[i](row));
            set.collectionItemEnchantList.push_back(enchants[i](row));
        }
        AddUnique(_sets, row.Id, row, std::move(set));
    }
}

void LoaderCollectionItemData::Check() const {
    for (const CollectionItemData& row : _rows) {
        const CollectionItem& set = _sets[row.Id];
        if (set.collectionItemList.empty()) {
            Report(row, "CollectionItemData - CollectionItemEnhant의 정보가 없음 Id:{0}", row.Id);
        }
        CheckRepeats(row, set);
    }
}

void LoaderCollectionItemData::CheckRepeats(const CollectionItemData& row, const CollectionItem& set) const {
    const auto& [id, items, enchants] = set;
    for (size_t slot = 0; slot < items.size(); ++slot) {
        bool sameItem = false, sameEnchant = false;
        // Compares with earlier slots only, so the first occurrence is not reported. Items 7, 7
        // with enchants 1, 2 give the first report below; with enchants 1, 1 they give both.
        for (size_t earlier = 0; earlier < slot; ++earlier) {
            if (items[earlier] != items[slot]) continue;
            sameItem = true;
            sameEnchant = sameEnchant || enchants[earlier] == enchants[slot];
        }
        if (sameItem) {
            Report(row, "콜렉션이 중복된 ItemId가 존재합니다 collectionId : {0}, ItemId : {1}", id, items[slot]);
        }
        if (sameEnchant) Report(row, "CollectionItemData - 중복된 CollectionItemId, CollectionItemEnchant : {0}", id);
    }
}

}
