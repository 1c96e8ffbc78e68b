#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace vanta {

// A position in thousandths of a unit, as the navigation files have it.
struct Int3 {
    static constexpr int32_t Precision = 1000;

    int32_t x = 0;
    int32_t y = 0;
    int32_t z = 0;

    // Truncates. What is beyond the numbers' range becomes its end, and what is no number 0.
    static Int3 From(Vector3 position);
    Vector3 ToVector3() const {
        return Vector3(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)) * 0.001f;
    }

    // Its length, truncated.
    uint32_t CostMagnitude() const;

    constexpr Int3 operator-(Int3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr bool operator==(const Int3&) const = default;
};

}
