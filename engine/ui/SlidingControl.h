#pragma once

#include "engine/ui/Control.h"

namespace engine {

DECLARE_ENUM(SlideDirection, int32_t, Right, Left, Up, Down);

// A control with a handle that follows the finger. The handle slides within its parent: its anchors along the track are
// overwritten, those across the track and its margins are kept.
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
    // The finger may leave it and keep sliding.
    void OnLeave(PointerEvent&) override {}
    void OnBeforeDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    // The player drags the handle's centre to this fraction of the track.
    virtual void SlideTo(float middle) = 0;
    // Positions the handle, and whatever else shows the value.
    virtual void Place() = 0;
    void PlaceBetween(Rectangle& element, float start, float end) const;

    void OnEnabled() override;

private:
    Axis SlideAxis() const;
    bool IsReversed() const;
    // The fraction of the track at a point of the screen.
    float ShareAt(Vector2 screenPoint) const;
    float HandleMiddle() const;

    // From the handle's centre to the finger that holds it.
    float _grip = 0;
};

}
