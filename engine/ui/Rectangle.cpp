#include "engine/ui/Rectangle.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"

namespace engine {
namespace {

const RegisteredKind<Rectangle> registered;

// From `a` to `b` by a share of its own for each direction.
Vector2 Between(Vector2 a, Vector2 b, Vector2 share) {
    return {Lerp(a.x, b.x, share.x), Lerp(a.y, b.y, share.y)};
}

Vector2 Times(Vector2 a, Vector2 b) {
    return {a.x * b.x, a.y * b.y};
}

}

void Rectangle::SetAnchor(Anchor anchor) {
    bool fillsWidth = anchor == Anchor::Fill || anchor == Anchor::FillWidth;
    bool fillsHeight = anchor == Anchor::Fill || anchor == Anchor::FillHeight;
    // The nine points stand in rows from the bottom left.
    int place = fillsWidth || fillsHeight ? static_cast<int>(Anchor::Center) : static_cast<int>(anchor);
    Vector2 point{static_cast<float>(place % 3) / 2, static_cast<float>(place / 3) / 2};
    SetPivot(point);
    SetAnchorMin({fillsWidth ? 0 : point.x, fillsHeight ? 0 : point.y});
    SetAnchorMax({fillsWidth ? 1 : point.x, fillsHeight ? 1 : point.y});
    SetSizeDelta({fillsWidth ? 0 : _sizeDelta.x, fillsHeight ? 0 : _sizeDelta.y});
}

void Rectangle::SetAnchoredPosition3D(Vector3 position) {
    SetAnchoredPosition({position.x, position.y});
    if (_depth == position.z) return;
    _depth = position.z;
    Object().MarkMoved();
}

Vector2 Rectangle::OffsetMin() const {
    return _position - Times(_sizeDelta, _pivot);
}

Vector2 Rectangle::OffsetMax() const {
    return OffsetMin() + _sizeDelta;
}

void Rectangle::SetOffsetMin(Vector2 offset) {
    Vector2 moved = offset - OffsetMin();
    SetSizeDelta(_sizeDelta - moved);
    SetAnchoredPosition(_position + moved - Times(moved, _pivot));
}

void Rectangle::SetOffsetMax(Vector2 offset) {
    Vector2 moved = offset - OffsetMax();
    SetSizeDelta(_sizeDelta + moved);
    SetAnchoredPosition(_position + Times(moved, _pivot));
}

void Rectangle::SetMargins(Vector4 margins) {
    SetOffsetMin({margins.x, margins.y});
    SetOffsetMax({-margins.z, -margins.w});
}

void Rectangle::CopyFrom(const Rectangle& other) {
    SetAnchorMin(other._anchorMin);
    SetAnchorMax(other._anchorMax);
    SetPivot(other._pivot);
    SetAnchoredPosition3D(other.AnchoredPosition3D());
    SetSizeDelta(other._sizeDelta);
}

Vector2 Rectangle::Size() const {
    if (Layout* layout = Layout::Existing()) layout->Settle();
    return CurrentSize();
}

void Rectangle::SetSize(Axis axis, float size) {
    const Rectangle* above = Above();
    float around = above ? Along(above->Size(), axis) : 0;
    Vector2 delta = _sizeDelta;
    Along(delta, axis) = size - around * (Along(_anchorMax, axis) - Along(_anchorMin, axis));
    SetSizeDelta(delta);
}

Rect Rectangle::Area() const {
    if (Layout* layout = Layout::Existing()) layout->Settle();
    return CurrentArea();
}

std::array<Vector3, 4> Rectangle::Corners() const {
    Rect area = Area();
    const Matrix& world = Object().World();
    float right = area.x + area.width;
    float top = area.y + area.height;
    return {world.Point({area.x, area.y, 0}), world.Point({area.x, top, 0}), world.Point({right, top, 0}),
            world.Point({right, area.y, 0})};
}

bool Rectangle::Contains(Vector2 screenPoint) const {
    Rect area = Area();
    return area.Contains(FromScreen(screenPoint));
}

Vector2 Rectangle::FromScreen(Vector2 screenPoint) const {
    Vector3 point = Object().World().Inverse().Point({screenPoint.x, screenPoint.y, Object().Position().z});
    return {point.x, point.y};
}

Subscription Rectangle::OnResized(std::function<void()> listener) {
    if (_resized.Empty()) _toldSize = CurrentSize();
    return _resized.Subscribe(std::move(listener));
}

Vector2 Rectangle::CurrentSize() const {
    Measure();
    return _size;
}

Rect Rectangle::CurrentArea() const {
    Vector2 size = CurrentSize();
    return {-size.x * _pivot.x, -size.y * _pivot.y, size.x, size.y};
}

void Rectangle::OnMoved() {
    _measured = false;
    Layout* layout = Layout::Existing();
    if (!layout) return;
    for (Arranger* arranger : _arrangers) layout->List(*arranger);
    if (!_resized.Empty()) layout->_moved.push_back(this);
}

Vector3 Rectangle::PlaceInParent() {
    Measure();
    return {_origin.x + _position.x, _origin.y + _position.y, _depth};
}

void Rectangle::MoveInParent(Vector3 position) {
    Measure();
    SetAnchoredPosition3D({position.x - _origin.x, position.y - _origin.y, position.z});
}

void Rectangle::Set(Vector2& value, Vector2 to) {
    if (value == to) return;
    value = to;
    Object().MarkMoved();
    if (Layout* layout = Layout::Existing(); layout && &value != &_position) layout->SizeChanged(*this);
}

const Rectangle* Rectangle::Above() const {
    Ref<SceneObject> parent = Object().Parent();
    return parent ? parent->Get<Rectangle>().Get() : nullptr;
}

void Rectangle::TellCanvas() const {
    for (const Rectangle* element = this; element; element = element->Above()) {
        if (!element->_canvas) continue;
        element->_canvas->_isOutdated = true;
        return;
    }
}

void Rectangle::Measure() const {
    if (_measured) return;
    const Rectangle* above = Above();
    Vector2 around = above ? above->CurrentSize() : Vector2();
    Vector2 pivotAbove = above ? above->_pivot : Vector2();
    _size = Times(around, _anchorMax - _anchorMin) + _sizeDelta;
    _origin = Times(around, Between(_anchorMin, _anchorMax, _pivot) - pivotAbove);
    _measured = true;
    // The object tells of further moves only once its place has been read.
    Object().World();
}

}
