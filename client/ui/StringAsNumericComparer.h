#pragma once

#include <string_view>

namespace vanta {

// The order in which players expect names: without regard to case, and "a2" before "a10".
struct StringAsNumericComparer {
    // Below 0 if `x` comes first.
    static int Compare(std::string_view x, std::string_view y);

    bool operator()(std::string_view x, std::string_view y) const { return Compare(x, y) < 0; }
};

}
