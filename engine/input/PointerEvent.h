#pragma once

#include "engine/base/Maths.h"
#include "engine/object/Ref.h"

namespace engine {

class SceneObject;

// A touch or mouse pointer on the UI, from its press to its release. A handler that needs it later keeps a Ref, which
// becomes null when the touch has ended.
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
    // Set before the drag by a handler that wants no drag threshold, as sliders do.
    bool dragsAtOnce = false;
    // Cleared by a handler that has consumed the press, so that its release is not a click.
    bool mayClick = true;
};

// Interfaces through which components receive pointer events. Each kind of event bubbles from the object that is hit to
// the nearest one with an active and enabled handler of that kind; all such handlers of that object receive it.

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
    // A finger that may start a drag has been pressed.
    virtual void OnBeforeDrag(PointerEvent&) {}
    virtual void OnDragBegin(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    // After the release and the click.
    virtual void OnDragEnd(PointerEvent&) {}

protected:
    ~DragHandler() = default;
};

// Notified when the mouse enters or leaves its object or its descendants, pressed or not. Fingers do not hover.
class HoverHandler {
public:
    virtual void OnHover(bool over) = 0;

protected:
    ~HoverHandler() = default;
};

// Notified when the mouse wheel turns over its object. Counted in notches, to the right and up.
class WheelHandler {
public:
    virtual void OnWheel(Vector2 turn) = 0;

protected:
    ~WheelHandler() = default;
};

// Makes its object selectable by a press.
class SelectHandler {
public:
    virtual void OnSelected() {}
    virtual void OnDeselected() {}

protected:
    ~SelectHandler() = default;
};

}
