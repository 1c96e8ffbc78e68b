#pragma once

#include <string_view>

namespace vanta {

// Natural sort order: case-insensitive, and "a2" before "a10".
struct StringAsNumericComparer {
    // Negative if `x` sorts first.
    static int Compare(std::string_view x, std::string_view y);

    bool operator()(std::string_view x, std::string_view y) const { return Compare(x, y) < 0; }
};

}
