/*
 * Draws a half-transparent circle centred on the first touch, and nothing while no finger is down.
 */
#include "client/tools/cheat/MTouchPointer.h"

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"
#include "engine/gui/Gui.h"
#include "engine/input/Input.h"

namespace vanta {

REGISTER_KIND(MTouchPointer);

void MTouchPointer::OnCreated() {
    _pointTexture = Content::Instance().LoadNow<Texture>("M/circle");
}

void MTouchPointer::OnEnabled() {
    _drawing = Gui::Draw([this] { Draw(); });
}

void MTouchPointer::Draw() const {
    constexpr Vector2 Size{20, 20};
    constexpr Color Translucent{1, 1, 1, 0.5f};
    const std::vector<Touch>& touches = Input::Instance().Touches();
    if (touches.empty()) return;
    Vector2 point = touches.front().position;
    Gui::Overlay overlay;
    // Touches count y from the bottom, the Gui from the top. Half the size is taken off to centre
    // the image: on a screen 1080 high, a touch at (300, 200) puts its corner at (290, 870).
    Gui::MoveTo(Vector2{point.x, Device::Instance().screen.Size().y - point.y} - Size / 2);
    Gui::Image(_pointTexture, Size, Translucent);
}

}
