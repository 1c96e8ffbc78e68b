#pragma once

#include "engine/base/Maths.h"

namespace engine {

// The state that an element on a canvas inherits from its ancestors.
struct Surrounding {
    // The clip rectangle for drawing and touches, in screen pixels.
    Rect open;
    float alpha = 1;
    // The usual size of a UI unit.
    float pixelsPerUnit = 1;

    constexpr bool operator==(const Surrounding&) const = default;
};

}
