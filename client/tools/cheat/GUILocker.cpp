/*
 * Runs a drawing callback inside a Gui::Enabled scope, and skips an empty callback.
 */
#include "client/tools/cheat/GUILocker.h"

#include "client/Namespace.h"
#include "engine/gui/Gui.h"

namespace vanta {

void GUILocker::Lock(bool enabled, const std::function<void(bool)>& onDrawGUI) {
    Gui::Enabled scope(enabled);
    if (onDrawGUI) onDrawGUI(enabled);
}

}
