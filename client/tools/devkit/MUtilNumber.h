#pragma once

#include <cmath>

namespace vanta {

struct MUtilNumber {
    // Whether they are less than `epsilon` apart.
    static bool FloatsEqual(float a, float b, float epsilon) { return std::abs(a - b) < epsilon; }
};

}
