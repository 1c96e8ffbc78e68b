#pragma once

#include <memory>
#include <set>
#include <vector>

#include "client/tools/devkit/MLogData.h"
#include "client/tools/devkit/VArevorSkinManager.h"

namespace vanta {

// The call stack of a log entry: a block for each frame, the innermost first. A touch shows the lines of its source
// where these are at hand.
class MLogStackFrameView {
public:
    // In all that is left of the window.
    void Draw(const std::vector<std::shared_ptr<const MLogStackData>>& stack);

private:
    void Toggle(int depth);
    void DrawFrame(const MLogStackData& frame, int depth, bool isDrag);

    Vector2 _scrollPosition;
    // The frames whose sources are shown.
    std::set<int> _unfolded;
};

}
