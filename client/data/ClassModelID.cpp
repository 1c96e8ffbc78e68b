#include "client/data/ClassModelID.h"

#include "client/data/ClassGroupColumns.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"

namespace vanta {

ClassModelID::ClassModelID(const ItemEquipModelData& data) : Data(&data), Dic(ValuesByClassGroup(data, "ModelId")) {}

int ClassModelID::GetModelID(eCharacterClass charClass) const {
    return GetModelID(DataManager::Get<LoaderUseClassData>().GetClassGroup(charClass));
}

}
