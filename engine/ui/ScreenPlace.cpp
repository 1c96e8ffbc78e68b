/*
 * Finds the upright screen box around a part of an element, even if that is rotated or mirrored.
 */
#include "engine/ui/ScreenPlace.h"

#include <algorithm>

namespace engine {

Rect ScreenPlace::Around(const Rect& part) const {
    Vector2 corner = *this * Vector2{part.x, part.y};
    Vector2 wide = right * part.width;
    Vector2 high = up * part.height;
    // Sides that point left or down pull the lower corner with them.
    return {corner.x + std::min(wide.x, 0.0f) + std::min(high.x, 0.0f),
            corner.y + std::min(wide.y, 0.0f) + std::min(high.y, 0.0f), std::abs(wide.x) + std::abs(high.x),
            std::abs(wide.y) + std::abs(high.y)};
}

}
