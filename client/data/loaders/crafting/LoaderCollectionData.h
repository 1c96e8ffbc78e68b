#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Collection.h"

namespace vanta {

class LoaderCollectionData : public BaseLoader {
public:
    Row<CollectionData> GetCollectionData(int collectionId) const { return _byId[collectionId]; }
    Sheet<CollectionData> GetTotalList() const { return _rows; }
    // Here Item includes EnchantFail.
    RowList<CollectionData> GetTypeTotalList(eCollectionType collectionType) const;
    std::vector<eCategoryType> GetTypeCategoryList(eCollectionType collectionType) const;
    // Those that require an item, of whichever of the two types, or a pet; each as often as it does so.
    const RowList<CollectionData>& GetCollectionDataList(eCollectionType collectionType, int materialId) const;

private:
    using Index = RowGroups<int, CollectionData>;

    void ReadStream() override;
    void Connect() override;
    void Check() const override;
    void CheckMembers(const CollectionData& collection) const;

    Sheet<CollectionData> _rows;
    RowMap<int, CollectionData> _byId;
    Index _byItem;
    Index _byPet;
};

}
