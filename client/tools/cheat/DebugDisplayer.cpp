/*
 * Draws the kept lines through a Gui callback that lives while the component is enabled. The
 * setters only change fields, which Draw reads anew each time, so a change shows at the next
 * drawing.
 */
#include "client/tools/cheat/DebugDisplayer.h"

#include "engine/device/Device.h"
#include "engine/gui/Gui.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"

namespace vanta {

REGISTER_KIND(DebugDisplayer);

void DebugDisplayer::SetPos(int posX, int posY) {
    _posX = posX;
    _posY = posY;
}

void DebugDisplayer::SetLineHeightWidth(float height, float width) {
    _lineHeight = height;
    _lineWidth = width;
}

void DebugDisplayer::AddDebugTextLine(std::string_view line, bool clear) {
    if (clear) _textLines.clear();
    _textLines.emplace_back(line);
}

void DebugDisplayer::OnEnabled() {
    _drawing = Gui::Draw([this] { Draw(); });
}

void DebugDisplayer::Draw() const {
    Vector2 place{static_cast<float>(_posX), static_cast<float>(_posY)};
    if (_followActorPostion) {
        Ref<Camera> camera = Camera::Main();
        Vector3 seen = camera ? camera->WorldToViewport(Object().Position()) : Vector3();
        // Behind the camera z is not positive. Without a camera the zero vector ends here too.
        if (seen.z <= 0) return;
        Vector2 screen = Device::Instance().screen.Size();
        // Viewport y grows upward and Gui y downward: on a screen 1080 high, 0.75 gives 270. posX
        // and posY remain as an offset from the object.
        place += Vector2{seen.x * screen.x, (1 - seen.y) * screen.y};
    }
    GuiStyle style{.text = _textColor, .background = {0, 0, 0, 0.5f}};
    Gui::Overlay overlay;
    for (const std::string& line : _textLines) {
        // Moves before it draws: with posY 10 and a height of 22, the lines stand at 32, 54 and
        // 76.
        place.y += _lineHeight;
        Gui::MoveTo(place);
        Gui::Label(line, style, {_lineWidth, _lineHeight});
    }
}

}
