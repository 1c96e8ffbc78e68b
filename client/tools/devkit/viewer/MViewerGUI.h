/*
 * Owns the toolbar and the three tabs, and leaves closing to its owner.
 */
#pragma once

#include <functional>

#include "client/tools/devkit/inspector/MWatchGUI.h"
#include "client/tools/devkit/viewer/MCommandGUI.h"
#include "client/tools/devkit/viewer/MLayoutToolbar.h"
#include "client/tools/devkit/viewer/MLogGUI.h"
#include "engine/base/Enum.h"

namespace vanta {

// The assistant's window, with its tabs.
class MViewerGUI {
public:
    // The values double as toolbar indexes, so they must stay consecutive from 0.
    DECLARE_NESTED_ENUM(ViewerType, int32_t, LOG = 0, WATCH = 1, COMMAND = 2);

    MViewerGUI();

    void Draw();
    MLogGUI& logGUI() { return _logGUI; }

    // Must be set before drawing: the close button calls it without a check.
    std::function<void()> ActionClose;

private:
    void DrawTopRow();

    MLayoutToolbar _toolbar;
    MLogGUI _logGUI;
    MWatchGUI _watchGUI;
    MCommandGUI _commandGUI;
    // As a share of the screen's height.
    float _windowHeight = 0.75f;
};

}
