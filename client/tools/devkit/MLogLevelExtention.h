/*
 * Treats log levels as a bit mask, to sum them all and to test one against a sum.
 */
#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Tools.h"

namespace vanta {

// Sums of levels, which are bit flags.
struct MLogLevelExtention {
    static int getAllLevelCode() {
        int sum = 0;
        for (MLogLevel level : EnumValues<MLogLevel>()) sum |= static_cast<int>(level);
        return sum;
    }
    // Every bit of the level must be in the sum: 3 is not contained in 1, as bit 2 is left over.
    static bool Contains(MLogLevel level, int levelSum) { return (static_cast<int>(level) & ~levelSum) == 0; }
};

}
