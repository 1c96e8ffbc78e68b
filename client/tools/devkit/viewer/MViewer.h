#pragma once

#include "client/Namespace.h"
#include "client/tools/devkit/viewer/MViewerGUI.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"

namespace vanta {

// Shows the assistant: its window or, while that is closed, a badge with the frame time, which opens it when it is
// touched twice and can be dragged away.
class MViewer : public Component {
public:
    void addLogData(const MLogData& data) { _gui.logGUI().addLogData(data); }
    MViewerGUI& gui() { return _gui; }

    bool isOpen = false;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Draw();
    void DrawBadge();

    MViewerGUI _gui;
    Rect _closedWindowRect{10, 10, 62, 36};
    // In seconds, smoothed.
    float _deltaTime = 0;
    Subscription _drawing;
};

}
