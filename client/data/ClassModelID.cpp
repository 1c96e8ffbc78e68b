#include "client/data/ClassModelID.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/LoaderUseClassData.h"

namespace vanta {

ClassModelID::ClassModelID(const ItemEquipModelData& data) : Data(&data) {
    for (eClassGroup group : EnumValues<eClassGroup>()) {
        if (int id = GetMember<int32_t>(data, Format("{0}ModelId", group)).value_or(0)) Dic.Add(group, id);
    }
}

int ClassModelID::GetModelID(eCharacterClass charClass) const {
    return GetModelID(DataManager::Get<LoaderUseClassData>().GetClassGroup(charClass));
}

}
