#pragma once

#include "client/Namespace.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

// A touch that begins in this frame, with whichever finger: another one may rest on the screen, such as that of the
// joystick.
struct NewTouch {
    static bool IsAnywhere();
    // But for the second half of a double tap, whose first half may have opened the box.
    static bool IsBeside(const Rectangle& box);
    // Nothing has been touched or pressed for a minute: the player has left whatever is open.
    static bool IsLongAgo();
};

}
