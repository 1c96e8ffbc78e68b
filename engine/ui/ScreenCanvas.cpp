/*
 * Enters the canvas in the interface's list, sorted by order, while it is enabled, and sizes it to
 * cover the whole screen in UI units.
 */
#include "engine/ui/ScreenCanvas.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Interface.h"

namespace engine {

REGISTER_KIND(ScreenCanvas);

void ScreenCanvas::OnEnabled() {
    std::vector<Ref<ScreenCanvas>>& canvases = Interface::Instance()._canvases;
    // Stops at the first higher order, so equals stay in the order in which they were enabled.
    canvases.insert(std::ranges::find_if(canvases, [this](const auto& other) { return other->order > order; }), this);
    FitToScreen();
}

void ScreenCanvas::OnDisabled() {
    Canvas::OnDisabled();
    if (Interface* interface = Interface::Existing()) std::erase(interface->_canvases, Ref<ScreenCanvas>(this));
}

void ScreenCanvas::FitToScreen() {
    Vector2 size = Device::Instance().screen.Size();
    Vector2 units = Interface::ReferenceSize;
    // With 1000 by 500 units on a screen of 3000 by 1000 pixels the scale is 2, and the canvas
    // gets 1500 by 500 units.
    float scale = std::min(size.x / units.x, size.y / units.y);
    if (!(scale > 0)) return;
    Element().SetAnchor(Anchor::Center);
    Element().SetSizeDelta(size / scale);
    // Whoever follows its size also needs to hear of a screen that has as many units as before.
    if (Object().LocalScale().x != scale) Element()._toldSize = {};
    Object().SetLocalScale({scale, scale, scale});
    Object().SetPosition({size.x / 2, size.y / 2, 0});
}

bool ScreenCanvas::IsShown() const {
    return !camera || camera->IsActiveAndEnabled();
}

}
