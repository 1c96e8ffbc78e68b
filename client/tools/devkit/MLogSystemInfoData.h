#pragma once

#include <string>

namespace vanta {

// The machine that a log comes from.
struct MLogSystemInfoData {
    static std::string ToJSON();
};

}
