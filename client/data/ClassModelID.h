#pragma once

#include "client/data/Lookup.h"
#include "client/data/records/Item.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

// The models of one item, by who wears it.
struct ClassModelID {
    Row<ItemEquipModelData> Data;
    // Without those that are 0.
    Lookup<eClassGroup, int32_t> Dic;

    explicit ClassModelID(const ItemEquipModelData& data);

    int GetModelID(eClassGroup charClassGroup) const { return Dic[charClassGroup]; }
    // By the game's table of use classes.
    int GetModelID(eCharacterClass charClass) const;
};

}
