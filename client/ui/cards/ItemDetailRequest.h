#pragma once

#include <cstdint>

namespace vanta {

// Options for opening the item detail popup.
struct ItemDetailRequest {
    enum class PosType { Left, LeftNext, RightNext, RightAssist, Right, Center, CenterRight, Max };
    // Bit flags.
    enum Functions : int32_t { Enchantable = 2, Lockable = 4, All = INT32_MAX };

    PosType posType = PosType::Right;
    int32_t functions = All;
    bool isDisabledButton = false;
    // Dims the background, once the popup is complete.
    bool isBackBlock = false;
};

}
