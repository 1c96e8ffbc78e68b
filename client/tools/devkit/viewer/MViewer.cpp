/*
 * Draws either the assistant's window or the badge, from a subscription that lasts while the
 * component is enabled. The badge's area is read back after drawing, so that a drag persists.
 */
#include "client/tools/devkit/viewer/MViewer.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {

void MViewer::OnCreated() {
    // Starting from a frame time rather than from zero spares the average a climb.
    _deltaTime = Clock::UnscaledFrameTime();
    _gui.ActionClose = [this] { isOpen = false; };
}

void MViewer::OnEnabled() {
    _drawing = Gui::Draw([this] { Draw(); });
}

void MViewer::OnDisabled() {
    _drawing.Leave();
    // Nothing else would let the game go on.
    if (Clock::TimeScale() == 0) Clock::SetTimeScale(1);
}

void MViewer::OnFrame() {
    constexpr float Share = 0.1f;
    // From 16 ms, one frame of 116 ms raises the value to 26 ms.
    _deltaTime += (Clock::UnscaledFrameTime() - _deltaTime) * Share;
}

void MViewer::Draw() {
    Gui::Scale scale(VArevorSkinManager::Scale());
    if (isOpen) {
        _gui.Draw();
    } else {
        DrawBadge();
    }
}

void MViewer::DrawBadge() {
    Gui::Window window("Frame time", _closedWindowRect, Gui::WindowKind::Loose,
                       VArevorSkinManager::Style("RoundUnderlineBox"));
    float milliseconds = _deltaTime * 1000;
    Gui::Label(Format("{0:0.0} ms\n({1:0.} fps)", milliseconds, 1000 / milliseconds),
               VArevorSkinManager::Style("ZeroMarginLabel"));
    _closedWindowRect = window.Area();
    if (window.IsDoubleClicked()) isOpen = true;
}

}
