/*
 * Loads the equip model table and answers which model id a class group has for an equip model. A
 * query by character class is first turned into its class group through LoaderUseClassData and
 * then takes the same path as a query by group.
 */
#include "client/data/loaders/item/LoaderItemEquipModelData.h"

#include "client/data/loaders/character/LoaderUseClassData.h"

namespace vanta {

Row<ItemEquipModelData> LoaderItemEquipModelData::GetItemEquipModelData(int equipModelId) const {
    return CellOf(GetItemEquipModelIDs(equipModelId), &ClassModelID::Data);
}

int LoaderItemEquipModelData::GetItemEquipModelID(int equipModelId, eClassGroup classGroup) const {
    Row<ClassModelID> models = GetItemEquipModelIDs(equipModelId);
    // Without an entry for the equip model the answer is 0.
    return models ? models->GetModelID(classGroup) : 0;
}

int LoaderItemEquipModelData::GetItemEquipModelID(int equipModelId, eCharacterClass characterClass) const {
    return GetItemEquipModelID(equipModelId, Get<LoaderUseClassData>().GetClassGroup(characterClass));
}

void LoaderItemEquipModelData::ReadStream() {
    for (const ItemEquipModelData& row : GetDataObjects<ItemEquipModelData>()) {
        AddUnique(_models, row.EquipModelId, row, ClassModelID(row));
    }
}

}
