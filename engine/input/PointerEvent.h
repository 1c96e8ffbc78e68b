#pragma once

#include "engine/base/Maths.h"
#include "engine/object/Ref.h"

namespace engine {

class SceneObject;

// A finger on the interface, from its press to its release. A handler that needs it later keeps a Ref, which empties
// when the finger has gone.
class PointerEvent : public Tracked {
public:
    int finger = 0;
    // In pixels, from the bottom left of the screen.
    Vector2 position;
    Vector2 pressPosition;
    // Since the last frame.
    Vector2 delta;
    // What is under the finger now.
    Ref<SceneObject> hit;
    // From the first drag to the end of the release.
    bool dragging = false;
    // Set before the drag by who follows the finger from its first step on, as sliders do.
    bool dragsAtOnce = false;
    // Cleared by whoever has made something else of the press: its release is no click.
    bool mayClick = true;
};

// What components hear of fingers. Each kind of event goes to the nearest object, the one that is hit or one above it,
// that has a handler of its kind which is active and enabled; all such handlers of that object hear it.

class PressHandler {
public:
    virtual void OnPress(PointerEvent&) {}
    // Wherever the finger is then. Comes early when another object takes the finger over for a drag.
    virtual void OnRelease(PointerEvent&) {}
    // The finger has left this object and all below it, or the screen.
    virtual void OnLeave(PointerEvent&) {}

protected:
    ~PressHandler() = default;
};

class ClickHandler {
public:
    // Pressed and released on this object.
    virtual void OnClick(PointerEvent&) = 0;

protected:
    ~ClickHandler() = default;
};

class DragHandler {
public:
    // A finger that may come to drag has been pressed.
    virtual void OnBeforeDrag(PointerEvent&) {}
    virtual void OnDragBegin(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    // After the release and the click.
    virtual void OnDragEnd(PointerEvent&) {}

protected:
    ~DragHandler() = default;
};

// Hears of the mouse above its object and all below it, whatever the button does. Fingers do not hover.
class HoverHandler {
public:
    virtual void OnHover(bool over) = 0;

protected:
    ~HoverHandler() = default;
};

// Hears of the mouse wheel that turns above its object. Counted in notches, to the right and up.
class WheelHandler {
public:
    virtual void OnWheel(Vector2 turn) = 0;

protected:
    ~WheelHandler() = default;
};

// Marks what a press selects.
class SelectHandler {
public:
    virtual void OnSelected() {}
    virtual void OnDeselected() {}

protected:
    ~SelectHandler() = default;
};

}
