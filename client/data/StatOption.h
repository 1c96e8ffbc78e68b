#pragma once

#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Stat.h"

namespace vanta {

// A stat with a value in its own unit.
struct StatOption {
    Row<StatData> Data;
    int32_t Value = 0;
};

using StatOptions = std::vector<StatOption>;

}
