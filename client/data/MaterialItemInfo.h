/*
 * Pairs an item id with a count, both 0 by default.
 */
#pragma once

#include <cstdint>

namespace vanta {

struct MaterialItemInfo {
    int32_t itemId = 0;
    int32_t itemCount = 0;
};

}
