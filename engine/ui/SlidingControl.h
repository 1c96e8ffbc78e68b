#pragma once

#include "engine/ui/Control.h"

namespace engine {

DECLARE_ENUM(SlideDirection, int32_t, Right, Left, Up, Down);

// A control with a handle that follows the finger. The handle slides within its parent: what it says of its place along
// the way is replaced, its place across the way and its margins stay.
class SlidingControl : public Control, public DragHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Control::Members(member);
        member("direction", &SlidingControl::direction);
        member("handle", &SlidingControl::handle);
    }

    SlideDirection direction = SlideDirection::Right;
    Ref<Rectangle> handle;

    void OnPress(PointerEvent& event) override;
    // The finger may leave it and goes on sliding.
    void OnLeave(PointerEvent&) override {}
    void OnBeforeDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    // The player brings the handle's middle to this share of its way.
    virtual void SlideTo(float middle) = 0;
    // Sets the handle, and whatever else shows the value, where it belongs.
    virtual void Place() = 0;
    void PlaceBetween(Rectangle& element, float start, float end) const;

    void OnEnabled() override;

private:
    Axis SlideAxis() const;
    bool IsReversed() const;
    // The share of the handle's way at a point of the screen.
    float ShareAt(Vector2 screenPoint) const;
    float HandleMiddle() const;

    // From the handle's middle to the finger that holds it.
    float _grip = 0;
};

}
