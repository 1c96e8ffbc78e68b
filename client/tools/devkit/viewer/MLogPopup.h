#pragma once

#include "client/tools/devkit/inspector/MToolWindow.h"
#include "client/tools/devkit/viewer/MLogDetailView.h"

namespace vanta {

// A log entry that must not be missed, over everything else until it is closed.
class MLogPopup : public MToolWindow {
public:
    // While one is shown, others do not cover it: the first error tends to cause the next ones. All are in the log.
    static void Show(const MLogData& data);

protected:
    std::string Title() const override { return "Error Popup"; }
    Vector2 WantedSize() const override { return VArevorSkinManager::ScreenSize() * 0.7f; }
    bool IsModal() const override { return true; }
    void DrawInside() override { _detailView.Draw(_logData); }

private:
    MLogData _logData;
    MLogDetailView _detailView;
};

}
