/*
 * Converts a pointer's position into a fraction of the track for SlideTo, and writes fractions
 * back into anchors when a derived class places its elements. A press records the grip that later
 * drags subtract, so OnPress has to come before OnDrag. Both conversions flip the fraction for
 * Left and Down, so derived classes count from the start of the track in each direction.
 */
#include "engine/ui/SlidingControl.h"

#include "engine/object/SceneObject.h"

namespace engine {

void SlidingControl::OnPress(PointerEvent& event) {
    Control::OnPress(event);
    bool holdsHandle = handle && handle->Contains(event.position);
    // Pressing at 0.55 with the handle's middle at 0.5 gives a grip of 0.05, so the handle does
    // not jump. A press beside it brings its middle to the finger.
    _grip = holdsHandle ? ShareAt(event.position) - HandleMiddle() : 0;
    OnDrag(event);
}

void SlidingControl::OnBeforeDrag(PointerEvent& event) {
    event.dragsAtOnce = true;
}

void SlidingControl::OnDrag(PointerEvent& event) {
    if (IsInteractable()) SlideTo(ShareAt(event.position) - _grip);
}

void SlidingControl::PlaceBetween(Rectangle& element, float start, float end) const {
    // Reversed, 0 to 0.3 becomes 0.7 to 1. The ends swap too, so that the smaller one stays the
    // minimum anchor.
    Vector2 reach = IsReversed() ? Vector2{1 - end, 1 - start} : Vector2{start, end};
    Vector2 least = element.AnchorMin();
    Vector2 most = element.AnchorMax();
    Along(least, SlideAxis()) = reach.x;
    Along(most, SlideAxis()) = reach.y;
    element.SetAnchorMin(least);
    element.SetAnchorMax(most);
}

void SlidingControl::OnEnabled() {
    Control::OnEnabled();
    Place();
}

Axis SlidingControl::SlideAxis() const {
    bool lies = direction == SlideDirection::Right || direction == SlideDirection::Left;
    return lies ? Axis::Horizontal : Axis::Vertical;
}

bool SlidingControl::IsReversed() const {
    return direction == SlideDirection::Left || direction == SlideDirection::Down;
}

float SlidingControl::ShareAt(Vector2 screenPoint) const {
    Ref<SceneObject> way = handle ? handle->Object().Parent() : nullptr;
    const Rectangle& rectangle = *(way ? *way : Object()).Get<Rectangle>();
    Rect area = rectangle.Area();
    float length = Along({area.width, area.height}, SlideAxis());
    // Written this way round, it also catches a length that is no number.
    if (!(length > 0)) return 0;
    Vector2 point = rectangle.FromScreen(screenPoint) - Vector2{area.x, area.y};
    float share = Along(point, SlideAxis()) / length;
    return IsReversed() ? 1 - share : share;
}

float SlidingControl::HandleMiddle() const {
    float middle = (Along(handle->AnchorMin(), SlideAxis()) + Along(handle->AnchorMax(), SlideAxis())) / 2;
    return IsReversed() ? 1 - middle : middle;
}

}
