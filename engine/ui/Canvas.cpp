/*
 * Owns the picture of a canvas and renews it only as far as needed. An outdated canvas collects
 * its parts again, which makes it stale; a stale one is built again before it is drawn.
 */
#include "engine/ui/Canvas.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/CanvasPicture.h"

namespace engine {

REGISTER_KIND(Canvas);

Canvas::Canvas() : _picture(std::make_unique<CanvasPicture>()) {}
Canvas::~Canvas() = default;

void Canvas::OnCreated() {
    Element().TellCanvas();
    Element()._canvas = this;
}

void Canvas::OnDisabled() {
    // It holds on to textures, and most windows are hidden most of the time.
    _picture = std::make_unique<CanvasPicture>();
    // The new picture is empty, so its parts must be collected again.
    _isOutdated = true;
}

void Canvas::OnDestroyed() {
    Element()._canvas = {};
    Element().TellCanvas();
}

Ref<SceneObject> Canvas::HitTest(Vector2 screenPoint) {
    if (!IsActiveAndEnabled()) return {};
    // Collects without building; the stale flag waits for the next draw.
    Collect();
    return _picture->HitTest(screenPoint);
}

void Canvas::Draw(const Surrounding& surrounding, const ShaderValues& frame) {
    if (!IsActiveAndEnabled()) return;
    Collect();
    // What is built may ask for more.
    if (std::exchange(_isStale, false) || surrounding != _picture->BuiltFor()) {
        // A build that returns false is repeated at the next draw.
        _isStale |= !_picture->Build(surrounding);
    }
    _picture->Draw(frame);
}

void Canvas::Collect() {
    if (!std::exchange(_isOutdated, false)) return;
    _picture->Collect(*this);
    _isStale = true;
}

}
