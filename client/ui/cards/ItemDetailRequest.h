#pragma once

#include <cstdint>

namespace vanta {

// How the popup with an item's details is to open.
struct ItemDetailRequest {
    enum class PosType { Left, LeftNext, RightNext, RightAssist, Right, Center, CenterRight, Max };
    // Bits.
    enum Functions : int32_t { Enchantable = 2, Lockable = 4, All = INT32_MAX };

    PosType posType = PosType::Right;
    int32_t functions = All;
    bool isDisabledButton = false;
    // Dims what is behind it, once all of it is there.
    bool isBackBlock = false;
};

}
