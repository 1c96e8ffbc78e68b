#pragma once

#include <functional>

namespace vanta {

// Draws widgets of the Gui that are enabled, or not, whatever those around them are.
struct GUILocker {
    static void Lock(bool enabled, const std::function<void(bool enabled)>& onDrawGUI);
};

}
