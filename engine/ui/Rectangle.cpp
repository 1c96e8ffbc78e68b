/*
 * Derives an element's size and place from its anchors, pivot, position and size delta. The
 * setters for these store through Set, which marks the object as moved; OnMoved drops the cached
 * measurement, and Measure rebuilds it at the next read, asking the parent for its size first.
 * Size, Area and what builds on them settle the layout beforehand, whereas CurrentSize and
 * CurrentArea skip that so the layout can call them while it is at work.
 */
#include "engine/ui/Rectangle.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"

namespace engine {

REGISTER_KIND(Rectangle);

namespace {

// From `a` to `b` by a share of its own for each direction.
Vector2 Between(Vector2 a, Vector2 b, Vector2 share) {
    return {Lerp(a.x, b.x, share.x), Lerp(a.y, b.y, share.y)};
}

Vector2 Times(Vector2 a, Vector2 b) {
    return {a.x * b.x, a.y * b.y};
}

void SettleLayout() {
    if (Layout* layout = Layout::Existing()) layout->Settle();
}

// What an element holds on to, as a share of its parent's size.
Vector2 PointOf(Anchor anchor) {
    switch (anchor) {
        case Anchor::FillLeft:
            return {0, 0.5f};
        case Anchor::FillRight:
            return {1, 0.5f};
        case Anchor::FillBottom:
            return {0.5f, 0};
        case Anchor::FillTop:
            return {0.5f, 1};
        case Anchor::FillWidth:
        case Anchor::FillHeight:
        case Anchor::Fill:
            return {0.5f, 0.5f};
        default:
            // The nine points stand in rows from the bottom left.
            int place = static_cast<int>(anchor);
            // Right is 5, for example: 5 % 3 = 2 gives x = 1, and 5 / 3 = 1 gives y = 0.5.
            return {static_cast<float>(place % 3) / 2, static_cast<float>(place / 3) / 2};
    }
}

}

void Rectangle::SetAnchor(Anchor anchor) {
    // Both tests rely on the order of the enum: FillWidth to Fill stretch across, Fill and all
    // after it stretch upwards, so Fill alone does both.
    bool fillsWidth = anchor >= Anchor::FillWidth && anchor <= Anchor::Fill;
    bool fillsHeight = anchor >= Anchor::Fill;
    Vector2 point = PointOf(anchor);
    SetPivot(point);
    SetAnchorMin({fillsWidth ? 0 : point.x, fillsHeight ? 0 : point.y});
    SetAnchorMax({fillsWidth ? 1 : point.x, fillsHeight ? 1 : point.y});
    SetSizeDelta({fillsWidth ? 0 : _sizeDelta.x, fillsHeight ? 0 : _sizeDelta.y});
}

void Rectangle::SetAnchoredPosition3D(Vector3 position) {
    SetAnchoredPosition({position.x, position.y});
    // Set does not cover the depth, so a change of it has to be reported to the object here.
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
    // The upper right corner stays put. With position 10, size delta 100 and pivot 0.5 the offsets
    // are -40 and 60; moving the lower one to -20 gives size delta 80 and position 20, so the
    // upper one is still 60.
    Vector2 moved = offset - OffsetMin();
    SetSizeDelta(_sizeDelta - moved);
    SetAnchoredPosition(_position + moved - Times(moved, _pivot));
}

void Rectangle::SetOffsetMax(Vector2 offset) {
    Vector2 moved = offset - OffsetMax();
    SetSizeDelta(_sizeDelta + moved);
    SetAnchoredPosition(_position + Times(moved, _pivot));
}

void Rectangle::SetMargins(Edges margins) {
    SetOffsetMin({margins.left, margins.bottom});
    // Margins count inwards, while the upper offset counts to the right and up, hence the signs.
    SetOffsetMax({-margins.right, -margins.top});
}

void Rectangle::CopyFrom(const Rectangle& other) {
    SetAnchorMin(other._anchorMin);
    SetAnchorMax(other._anchorMax);
    SetPivot(other._pivot);
    SetAnchoredPosition3D(other.AnchoredPosition3D());
    SetSizeDelta(other._sizeDelta);
}

void Rectangle::SetArranged(bool arranged) {
    // Horizontal is also what Set reports when both directions have changed.
    if (std::exchange(_isArranged, arranged) == arranged) return;
    if (Layout* layout = Layout::Existing()) layout->SizeChanged(*this, Axis::Horizontal);
}

Vector2 Rectangle::Size() const {
    SettleLayout();
    return CurrentSize();
}

void Rectangle::SetSize(Axis axis, float size) {
    Vector2 delta = _sizeDelta;
    Along(delta, axis) = size;
    // Reverses the sum in Measure: between anchors 0 and 1 in a parent 400 wide, a width of 300
    // needs a size delta of -100.
    if (float share = Along(_anchorMax - _anchorMin, axis); share != 0) {
        if (const Rectangle* above = Above()) Along(delta, axis) -= share * Along(above->Size(), axis);
    }
    SetSizeDelta(delta);
}

Rect Rectangle::Area() const {
    SettleLayout();
    return CurrentArea();
}

std::array<Vector3, 4> Rectangle::Corners() const {
    // Read before the matrix, because settling the layout may still move the object.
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
    SettleLayout();
    // Taking the object's own z puts the point in the element's plane, as long as the element is
    // not tilted out of the screen.
    Vector3 point = Object().World().Inverse().Point({screenPoint.x, screenPoint.y, Object().Position().z});
    return {point.x, point.y};
}

Rect Rectangle::AreaOf(const Rectangle& other) const {
    // Two opposite corners describe the other element only while both are turned alike.
    auto [bottomLeft, topLeft, topRight, bottomRight] = other.Corners();
    Vector2 low = FromScreen({bottomLeft.x, bottomLeft.y});
    Vector2 high = FromScreen({topRight.x, topRight.y});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Subscription Rectangle::OnResized(std::function<void()> listener) {
    // Sizes are not tracked without listeners, so the first one starts from the present size and
    // does not hear of older changes.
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
    // Must come before the return below: the measurement is stale whether or not there is a
    // layout.
    _measured = false;
    Layout* layout = Layout::Existing();
    if (!layout) return;
    for (Arranger* arranger : _arrangers) layout->Note(*arranger);
    if (!_resized.Empty()) layout->_moved.push_back(this);
}

Vector3 Rectangle::PlaceInParent() {
    Measure();
    return {_origin.x + _position.x, _origin.y + _position.y, _depth};
}

void Rectangle::MoveInParent(Vector3 position) {
    // The origin has to be current, since the position is stored relative to it.
    Measure();
    SetAnchoredPosition3D({position.x - _origin.x, position.y - _origin.y, position.z});
}

void Rectangle::Set(Vector2& value, Vector2 to) {
    if (value == to) return;
    // Worked out before the assignment, after which the old value is gone. Vertical means that the
    // width is unaffected; a change in both directions counts as Horizontal.
    Axis from = value.x == to.x ? Axis::Vertical : Axis::Horizontal;
    value = to;
    Object().MarkMoved();
    // Compares addresses to tell which field was passed, so callers must hand in the member
    // itself. A new position leaves the size alone.
    if (Layout* layout = Layout::Existing(); layout && &value != &_position) layout->SizeChanged(*this, from);
}

const Rectangle* Rectangle::Above() const {
    Ref<SceneObject> parent = Object().Parent();
    return parent ? parent->Get<Rectangle>().Get() : nullptr;
}

void Rectangle::TellCanvas() const {
    for (Ref<SceneObject> object = &Object(); object; object = object->Parent()) {
        Ref<Rectangle> element = object->Get<Rectangle>();
        // Only the nearest canvas is marked, beginning with one on this very element.
        if (!element || !element->_canvas) continue;
        element->_canvas->_isOutdated = true;
        return;
    }
}

void Rectangle::Measure() const {
    if (_measured) return;
    const Rectangle* above = Above();
    // Without a rectangle on the direct parent the surroundings have no size, and the size delta
    // alone counts.
    Vector2 around = above ? above->CurrentSize() : Vector2();
    Vector2 pivotAbove = above ? above->_pivot : Vector2();
    _size = Times(around, _anchorMax - _anchorMin) + _sizeDelta;
    // In a parent 400 wide with pivot 0.5, an element with anchors 0 and 1 and pivot 0 has its
    // origin at 400 * (0 - 0.5) = -200.
    _origin = Times(around, Between(_anchorMin, _anchorMax, _pivot) - pivotAbove);
    // Set before World is read, so that a call coming back through PlaceInParent returns at once.
    _measured = true;
    // The object tells of further moves only once its place has been read.
    Object().World();
}

}
