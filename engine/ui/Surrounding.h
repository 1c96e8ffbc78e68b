#pragma once

#include "engine/base/Maths.h"

namespace engine {

// What the elements above do to one on a canvas.
struct Surrounding {
    // Nothing is seen or touched outside. In pixels of the screen.
    Rect open;
    float alpha = 1;
    // How large an interface unit usually is.
    float pixelsPerUnit = 1;

    constexpr bool operator==(const Surrounding&) const = default;
};

}
