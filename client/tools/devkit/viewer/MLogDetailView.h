#pragma once

#include "client/tools/devkit/viewer/MLogStackFrameView.h"

namespace vanta {

// All about one log entry: its category and level, the message, which can be copied, and the call stack.
class MLogDetailView {
public:
    // In all that is left of the window.
    void Draw(const MLogData& data);

private:
    void DrawMessage(const std::string& message);

    Vector2 _messagePosition;
    MLogStackFrameView _logStackFrameView;
};

}
