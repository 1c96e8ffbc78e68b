/*
 * Serves collections by id, by type and by the items or pets that they require. ReadStream keeps
 * and keys the rows; Connect then joins each to its set in LoaderCollectionItemData, so those sets
 * must have been read by then. Item and EnchantFail collections share one index, and Pet
 * collections have their own.
 */
#include "client/data/loaders/crafting/LoaderCollectionData.h"

#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// Sets of both types hold item ids, so they share _byItem and are checked against the item table.
bool IsOfItems(eCollectionType type) {
    return type == eCollectionType::Item || type == eCollectionType::EnchantFail;
}

}

RowList<CollectionData> LoaderCollectionData::GetTypeTotalList(eCollectionType collectionType) const {
    if (collectionType != eCollectionType::Item) return _rows.Where(&CollectionData::CollectionType, collectionType);
    // Compares by the order of the enum, so a new type declared before Pet would also be listed
    // under Item.
    return _rows.Where([](const CollectionData& row) { return row.CollectionType < eCollectionType::Pet; });
}

std::vector<eCategoryType> LoaderCollectionData::GetTypeCategoryList(eCollectionType collectionType) const {
    return Distinct(GetTypeTotalList(collectionType), &CollectionData::CategoryType);
}

const RowList<CollectionData>& LoaderCollectionData::GetCollectionDataList(eCollectionType collectionType,
                                                                           int materialId) const {
    // Lets a type without an index get a reference to an empty list.
    static const RowList<CollectionData> none;
    // The type has to pick the index, as item and pet ids are both plain ints and could coincide.
    if (IsOfItems(collectionType)) return _byItem[materialId];
    return collectionType == eCollectionType::Pet ? _byPet[materialId] : none;
}

void LoaderCollectionData::ReadStream() {
    _rows = GetDataObjects<CollectionData>();
    _byId = KeyRows(_rows, &CollectionData::Id);
}

void LoaderCollectionData::Connect() {
    const auto& sets = Get<LoaderCollectionItemData>();
    for (const CollectionData& row : _rows) {
        bool isOfPets = row.CollectionType == eCollectionType::Pet;
        if (!isOfPets && !IsOfItems(row.CollectionType)) continue;
        Index& index = isOfPets ? _byPet : _byItem;
        // The row is added once for each mention: a set of 5, 5 and 9 puts it twice under 5 and
        // once under 9.
        for (int id : sets.GetCollectionItemList(row.CollectionItemDataId)) index.GetOrAdd(id).push_back(&row);
    }
}

void LoaderCollectionData::Check() const {
    for (const CollectionData& row : _rows) {
        // A row gets at most one report here, as its item set is looked up only if its stat group
        // exists.
        if (!Get<LoaderStatGroupData>().GetStatListByGroupId(row.StatGroupId)) {
            Report(row, "CollectionData - StatGroup(StatGroupId) 값이 존재하지 않음. Id:{0}, StatGroupId[{1}]", row.Id,
                   row.StatGroupId);
        } else if (!Get<LoaderCollectionItemData>().GetCollectionItem(row.CollectionItemDataId)) {
            Report(row,
                   "CollectionData - CollectionItemDataId에 해당하는 CollectionItemData가 존재하지 않음. Id:{0}, "
                   "CollectionItemDataId[{1}]",
                   row.Id, row.CollectionItemDataId);
        }
    }
    for (const Index* index : {&_byItem, &_byPet}) {
        for (const auto& [id, collections] : *index) {
            for (Row<CollectionData> collection : collections) CheckMembers(*collection);
        }
    }
}

void LoaderCollectionData::CheckMembers(const CollectionData& collection) const {
    const auto& items = Get<LoaderItemData>();
    const auto& pets = Get<LoaderPetData>();
    bool isOfItems = IsOfItems(collection.CollectionType);
    for (int id : Get<LoaderCollectionItemData>().GetCollectionItemList(collection.CollectionItemDataId)) {
        // The same number means an item or a pet depending on the collection's type, so just the
        // matching table is asked.
        if (isOfItems ? !items.GetItemData(id) : !pets.GetPetData(id)) {
            Report(collection,
                   "CollectionData - CollectionItemId 데이터가 유효하지 않음 Id:{0}, CollectionType:{1}, ItemId:{2}",
                   collection.Id, collection.CollectionType, id);
        }
    }
}

}
