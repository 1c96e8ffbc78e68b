/*
 * Holds the ids that a collection requires and their enchant levels as two lists matched by index.
 * The list queries return references rather than copies, and GetCollectionItem is the one to use
 * for testing whether a set exists.
 */
#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Collection.h"

namespace vanta {

// The items or pets of a collection, and the enchant level that each must have.
struct CollectionItem {
    int32_t id = 0;
    std::vector<int> collectionItemList;
    std::vector<int> collectionItemEnchantList;
};

class LoaderCollectionItemData : public BaseLoader {
public:
    Row<CollectionItem> GetCollectionItem(int id) const { return _sets.Find(id); }
    const std::vector<int>& GetCollectionItemList(int id) const { return _sets[id].collectionItemList; }
    const std::vector<int>& GetCollectionItemEnchantList(int id) const { return _sets[id].collectionItemEnchantList; }

private:
    void ReadStream() override;
    void Check() const override;
    void CheckRepeats(const CollectionItemData& row, const CollectionItem& set) const;

    // Kept beside the sets so that Check can report against the source row.
    Sheet<CollectionItemData> _rows;
    Lookup<int, CollectionItem> _sets;
};

}
