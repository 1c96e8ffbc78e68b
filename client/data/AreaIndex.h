#pragma once

#include <cstdint>

namespace vanta {

// The numbers of an area and of a trigger in one, as the files of zones have them.
struct AreaIndex {
    static constexpr int32_t MaxArea = 511;
    static constexpr int32_t MaxTrigger = 16383;

    int32_t area = 0;
    int32_t trigger = 0;

    static constexpr AreaIndex From(int32_t bits) { return {bits >> 14 & MaxArea, bits & MaxTrigger}; }
    // -1 if a number is too large.
    constexpr int32_t ToBits() const { return area > MaxArea || trigger > MaxTrigger ? -1 : area << 14 | trigger; }
};

}
