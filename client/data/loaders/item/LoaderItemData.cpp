/*
 * Holds the item rows and answers questions about them by id, by currency type and by the class
 * that may use them. Reading keeps the sheet for scans in row order and builds the id and currency
 * lookups from it. Class questions go from the item to its use-class id and from there to the
 * use-class loader.
 */
#include "client/data/loaders/item/LoaderItemData.h"

#include "client/data/loaders/character/LoaderUseClassData.h"
#include "engine/base/Lists.h"

namespace vanta {

eItemType LoaderItemData::GetCurrencyTypeById(int itemId) const {
    // The lookup runs from type to id, so the reverse question needs a scan; an id that is no
    // currency gives None.
    for (auto [type, id] : _currencyItemIds) {
        if (id == itemId) return type;
    }
    return eItemType::None;
}

bool LoaderItemData::IsEnableUse(int itemId, eCharacterClass characterClass) const {
    return Get<LoaderUseClassData>().IsEnableUse(GetItemClassType(itemId), characterClass);
}

std::vector<eItemType> LoaderItemData::GetItemTypeList() const {
    return Distinct(_rows, &ItemData::ItemType);
}

std::vector<eCharacterClass> LoaderItemData::GetCharacterClassList() const {
    return Distinct(_rows, [](const ItemData& item) { return eCharacterClass{item.ClassType}; });
}

RowList<ItemData> LoaderItemData::GetCheatMorphCardItems() const {
    return _rows.Where(&ItemData::ItemType, eItemType::TurnIntoCard);
}

RowList<ItemData> LoaderItemData::GetCheatPetCardItems() const {
    return _rows.Where(&ItemData::ItemType, eItemType::PetCallStone);
}

RowList<ItemData> LoaderItemData::GetCheatSkillbook(eCharacterClass classType) const {
    return _rows.Where([&](const ItemData& item) {
        return item.ItemType == eItemType::SkillBook && IsEnableUse(item.ItemId, classType);
    });
}

RowList<ItemData> LoaderItemData::GetCheatEquips(eCharacterClass classType, eItemRank itemRank) const {
    return _rows.Where(
        [&](const ItemData& item) { return item.ItemRank == itemRank && IsEquipmentOf(item, classType); });
}

RowList<ItemData> LoaderItemData::GetDiffModelItems(eCharacterClass classType) const {
    RowMap<int, ItemData> byModel;
    for (const ItemData& item : _rows) {
        // Set replaces an earlier entry: models 5, 7, 5 leave two items, with the third row
        // standing for model 5. Model 0 is left out.
        if (item.EquipModelId != 0 && IsEquipmentOf(item, classType)) byModel.Set(item.EquipModelId, &item);
    }
    return byModel.Values();
}

void LoaderItemData::ReadStream() {
    _rows = GetDataObjects<ItemData>();
    _byId.Reserve(_rows.Size());
    for (const ItemData& item : _rows) {
        AddUnique(_byId, item.ItemId, item);
        // The first item of a currency type keeps the place, and a later one is only reported.
        if (item.ItemCategory == eItemCategory::Currency && !_currencyItemIds.TryAdd(item.ItemType, item.ItemId)) {
            Report(item, "Duplicated currency item => itemId({0}) itemType({1})", item.ItemId, item.ItemType);
        }
    }
}

bool LoaderItemData::IsEquipmentOf(const ItemData& item, eCharacterClass classType) const {
    // The slot is tested first, so items that cannot be worn never reach the class lookup.
    return item.EquipSlotType != eEquipSlotType::None && IsEnableUse(item.ItemId, classType);
}

}
