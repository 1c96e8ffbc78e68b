#pragma once

#include <functional>
#include <map>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/input/PointerEvent.h"
#include "engine/object/SceneObject.h"

namespace engine {

struct Touch;

// Makes presses, clicks and drags on the interface of what the fingers do.
class PointerEvents : public Module<PointerEvents> {
public:
    // Input must be there before.
    PointerEvents();
    virtual ~PointerEvents() = default;

    // The topmost object that can be touched at a point of the screen. Set by whoever draws the interface.
    std::function<Ref<SceneObject>(Vector2 position)> hitTest;
    // How far, in pixels, a finger goes from its press before it drags.
    float dragThreshold = 10;

    // Whether the first finger is on the interface, as it was before this frame's handlers ran.
    bool IsOverInterface() const { return _overInterface; }
    // The event of a finger that touches; none when it does not.
    Ref<PointerEvent> Of(int finger);

    // What the player is busy with, such as an input field. A press selects the nearest object with a SelectHandler,
    // or nothing.
    const Ref<SceneObject>& Selected() const { return _selected; }
    void Select(Ref<SceneObject> object);

protected:
    // Once a frame, after the input has come in.
    virtual void Step();

private:
    struct Finger {
        PointerEvent event;
        Ref<SceneObject> pressed;
        Ref<SceneObject> clicked;
        Ref<SceneObject> dragged;
    };

    void Hover(Ref<SceneObject> object);
    void Follow(const Touch& touch, const Ref<SceneObject>& hit);
    void Press(Finger& finger);
    void Drag(Finger& finger);
    void Release(Finger& finger);
    // Takes the finger to another object, or off the screen, and tells those that it leaves.
    static void MoveOver(PointerEvent& event, const Ref<SceneObject>& hit);

    std::map<int, Finger> _fingers;
    Ref<SceneObject> _selected;
    Ref<SceneObject> _hovered;
    bool _overInterface = false;
    Subscription _frame;
};

}
