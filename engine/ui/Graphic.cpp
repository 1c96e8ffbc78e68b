/*
 * Keeps the shape of an element between frames and rebuilds it only when it is stale, or its area
 * or scale has changed. Setters merely mark it; the work happens when CanvasPicture builds and
 * calls UpdateShape. The fade is no part of the shape: Factor works it out from the clock whenever
 * it is asked.
 */
#include "engine/ui/Graphic.h"

#include <cmath>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Outline.h"

namespace engine {

REGISTER_KIND(Graphic);

namespace {

// Whether letters drawn for the one scale can be shown at the other.
bool IsSame(float scale, float other) {
    // The tolerance is relative: at a scale of 2, a difference of up to 0.002 passes.
    return std::abs(scale - other) <= 0.001f * scale;
}

}

void Graphic::FadeTo(const Color& factor, float seconds) {
    // Read before the other fields change, so that a fade replaced halfway goes on from the tint
    // it has reached.
    _fadeStart = Factor();
    _factor = factor;
    _fadeBegan = Clock::RealTime();
    _fadeSeconds = seconds;
    MarkCanvasStale();
}

Color Graphic::Factor() const {
    if (!(_fadeSeconds > 0)) return _factor;
    float share = static_cast<float>(Clock::RealTime() - _fadeBegan) / _fadeSeconds;
    return share >= 1 ? _factor : Lerp(_fadeStart, _factor, share);
}

void Graphic::SetMaterial(Asset<Material> material) {
    if (_material == material) return;
    _material = std::move(material);
    MarkCanvasStale();
}

void Graphic::MarkShapeStale() {
    _isShapeStale = true;
    MarkCanvasStale();
}

void Graphic::MarkContentStale() {
    MarkShapeStale();
    if (Layout* layout = Layout::Existing()) layout->ContentChanged(Element());
}

void Graphic::OnEnabled() {
    // Forgets the last place, so that appearing elsewhere does not count as movement.
    _place.reset();
    CanvasPart::OnEnabled();
    // While it was disabled it had no preferred size.
    if (Layout* layout = Layout::Existing()) layout->ContentChanged(Element());
}

void Graphic::OnDisabled() {
    CanvasPart::OnDisabled();
    // Most windows are hidden most of the time.
    _shape = {};
    _isShapeStale = true;
}

void Graphic::OnMoved() {
    _hasMoved = true;
    CanvasPart::OnMoved();
}

void Graphic::Join(CanvasPicture& picture) {
    picture.Add(*this);
}

bool Graphic::IsTouchedAt(Vector2 screenPoint) {
    if (!touchable) return false;
    // The bounds are worked out only on the first test after a move; the exact test follows for
    // points within them.
    if (std::exchange(_hasMoved, false)) _touchArea = ScreenPlace(Object().World()).Around(Element().CurrentArea());
    return _touchArea.Contains(screenPoint) && Element().Contains(screenPoint);
}

bool Graphic::IsBlank() const {
    // A stale shape is never blank, as only building it shows whether it is empty.
    return !_isShapeStale && _pixelsPerUnit > 0 && _shape.Quads().empty() && _area == Element().CurrentArea();
}

bool Graphic::UpdateShape(const ScreenPlace& place, float usualScale) {
    float scale = place.up.Length();
    bool rests = !_place || *_place == place;
    // What grows or shrinks is stretched on its way, and not drawn anew for each frame.
    if (!rests && !IsSame(_place->up.Length(), scale)) scale = usualScale;
    // Once movement stops, the next call finds the same place and uses the exact scale, which
    // redraws letters that were stretched until then.
    _place = place;

    Rect area = Element().CurrentArea();
    bool hasScale = !_shape.IsForOneScale() || IsSame(_pixelsPerUnit, scale);
    if (!_isShapeStale && hasScale && _area == area) return rests;
    // Cleared before building, so a shape that throws is logged once and not tried again in each
    // frame.
    _isShapeStale = false;
    _pixelsPerUnit = scale;
    _area = area;
    _shape.Begin(scale);
    try {
        BuildShape(_shape);
        Ref<Outline> outline = Object().Get<Outline>();
        if (outline && outline->IsActiveAndEnabled()) outline->AddTo(_shape);
    } catch (...) {
        Log::CurrentException("the shape of " + Object().Name());
    }
    _shape.End();
    return rests;
}

bool Graphic::IsFading() const {
    return _fadeSeconds > 0 && Clock::RealTime() < _fadeBegan + _fadeSeconds;
}

}
