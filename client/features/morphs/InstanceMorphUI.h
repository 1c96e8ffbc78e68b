#pragma once

#include <cstdint>

#include "client/core/util/BitFlag.h"
#include "client/data/Row.h"
#include "client/data/records/Looks.h"
#include "client/protocol/Morph.h"

namespace vanta {

// A morph of the player's class, as lists and cards show it.
struct InstanceMorphUI {
    // Null for an empty place in a list.
    Row<MorphData> morphData;
    // All zeros for one that the player does not have.
    MorphPacket pk;
    bool isRegist = false;

    int32_t GetMorphGroupId() const { return CellOf(morphData, &MorphData::MorphRecordGroupId); }
    bool Is(eFavoritesType mark) const { return BitFlag::Is(pk.favoritesType, mark); }
    int64_t ListKey() const { return GetMorphGroupId(); }
    // Whether the player's character looks like this now.
    bool IsWorn() const;
};

}
