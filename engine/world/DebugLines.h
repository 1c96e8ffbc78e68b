#pragma once

#include "engine/base/Color.h"
#include "engine/base/Maths.h"

namespace engine {

enum class LineDepth { Hidden, OverAll };

// Thin lines in the world, for developers. One without a duration is seen for a frame.
struct DebugLines {
    static void Draw(Vector3 start, Vector3 end, Color color = {}, float seconds = 0,
                     LineDepth depth = LineDepth::Hidden);
};

}
