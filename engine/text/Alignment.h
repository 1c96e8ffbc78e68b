#pragma once

#include <cstdint>

#include "engine/base/Enum.h"
#include "engine/base/Maths.h"

namespace engine {

DECLARE_ENUM(Alignment, int32_t, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);

// The fraction of the spare space that lies to the left and above.
constexpr Vector2 ShareBefore(Alignment alignment) {
    int place = static_cast<int>(alignment);
    return {static_cast<float>(place % 3) / 2, static_cast<float>(place / 3) / 2};
}

}
