/*
 * Holds the two ends of a random number's range and reads them from a field's text, where a single
 * number sets both.
 */
#pragma once

#include <string_view>

#include "engine/object/FieldValue.h"

namespace engine {

// A number that is drawn at random each time. In templates "2", or "1,3".
struct RandomRange {
    float least = 0;
    float most = 0;

    constexpr RandomRange(float only = 0) : least(only), most(only) {}
    constexpr RandomRange(float least, float most) : least(least), most(most) {}
    constexpr bool operator==(const RandomRange&) const = default;
};

inline bool ReadFieldValue(std::string_view text, RandomRange& value, const FieldReferences& references) {
    Vector2 both;
    // A lone number is tried first, then the pair. `value` stays untouched if both fail.
    if (ReadFieldValue(text, both.x, references)) {
        value = both.x;
        return true;
    }
    if (!ReadFieldValue(text, both, references)) return false;
    value = {both.x, both.y};
    return true;
}

}
