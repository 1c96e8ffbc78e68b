#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

const RegisteredKind<Canvas> registered;

}

Canvas::Canvas() : _picture(std::make_unique<CanvasPicture>()) {}
Canvas::~Canvas() = default;

bool Canvas::IsTop() const {
    Ref<SceneObject> above = Object().Parent();
    return !above || !above->FindAbove<Canvas>();
}

void Canvas::OnCreated() {
    Rectangle& element = *Object().Get<Rectangle>();
    element.TellCanvas();
    element._canvas = this;
}

void Canvas::OnEnabled() {
    if (!IsTop()) return;
    Interface::Instance()._canvases.push_back(this);
    FitToScreen();
}

void Canvas::OnDisabled() {
    if (Interface* interface = Interface::Existing()) std::erase(interface->_canvases, Ref<Canvas>(this));
}

void Canvas::OnDestroyed() {
    Rectangle& element = *Object().Get<Rectangle>();
    element._canvas = {};
    element.TellCanvas();
}

void Canvas::FitToScreen() {
    const Screen& screen = Device::Instance().screen;
    Vector2 size{static_cast<float>(screen.width), static_cast<float>(screen.height)};
    Vector2 units = Interface::ReferenceSize;
    float scale = std::min(size.x / units.x, size.y / units.y);
    if (!(scale > 0)) return;
    Rectangle& rectangle = *Object().Get<Rectangle>();
    rectangle.SetAnchor(Anchor::Center);
    rectangle.SetSizeDelta(size / scale);
    Object().SetLocalScale({scale, scale, scale});
    Object().SetPosition({size.x / 2, size.y / 2, 0});
}

Ref<SceneObject> Canvas::HitTest(Vector2 screenPoint) {
    if (!IsShown()) return {};
    Collect();
    return _picture->HitTest(screenPoint);
}

void Canvas::Draw(const Surrounding& surrounding, const ShaderValues& frame) {
    if (!IsShown()) return;
    Collect();
    // What is built may ask for more.
    if (std::exchange(_isStale, false) || surrounding != _picture->BuiltFor()) {
        _isStale |= !_picture->Build(surrounding);
    }
    _picture->Draw(frame);
}

bool Canvas::IsShown() const {
    return IsActiveAndEnabled() && (!camera || camera->IsActiveAndEnabled());
}

void Canvas::Collect() {
    if (!std::exchange(_isOutdated, false)) return;
    _picture->Collect(*this);
    _isStale = true;
}

}
