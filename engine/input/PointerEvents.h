#pragma once

#include <array>
#include <functional>
#include <map>
#include <optional>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/input/PointerEvent.h"
#include "engine/object/SceneObject.h"

namespace engine {

struct Touch;

// Turns touches and mouse input into UI presses, clicks and drags.
class PointerEvents : public Module<PointerEvents> {
public:
    // Input must be constructed first.
    PointerEvents();

    // The topmost object that can be touched at a point of the screen. Set by the code that draws the UI.
    std::function<Ref<SceneObject>(Vector2 position)> hitTest;
    // How far, in pixels, a finger moves from its press before it drags.
    float dragThreshold = 10;
    // So soon after a click, in seconds, a press near by is the second half of a double tap. It clicks nothing that was
    // not there before the first, such as what lay beneath a popup that the first one has closed.
    static constexpr double DoubleTapTime = 0.3;

    // Whether the first finger is over the UI, as it was before this frame's handlers ran.
    bool IsOverInterface() const { return _overInterface; }
    // The event of a finger that is down; null when it is not.
    Ref<PointerEvent> Of(int finger);
    // Whether a press there, now, is the second half of a double tap.
    bool IsDoubleTap(Vector2 position) const { return PlaceByLastClick(position).has_value(); }
    // By real time.
    double LastClickTime() const { return _lastClick.time; }
    // Whether a click is being handled.
    bool IsClicking() const { return _isClicking; }
    // For an object that comes to stand for something else: no finger that is down on it or within it still clicks, nor
    // does the second half of a double tap.
    void CancelClicks(const SceneObject& object);

    // The object that has the focus, such as an input field. A press selects the nearest object with a SelectHandler,
    // or nothing.
    const Ref<SceneObject>& Selected() const { return _selected; }
    void Select(Ref<SceneObject> object);

private:
    struct Finger {
        PointerEvent event;
        Ref<SceneObject> pressed;
        Ref<SceneObject> clicked;
        Ref<SceneObject> dragged;
    };
    // The last click, and what could be clicked around it: three rows of three places, in steps of ClickedStep pixels.
    struct Click {
        double time = -DoubleTapTime;
        Vector2 position;
        // Null where that stands for something else by now.
        std::array<Ref<SceneObject>, 9> around;
    };
    static constexpr float ClickedStep = 30;

    // Once a frame, after the input has been read.
    void Step();
    void Hover(Ref<SceneObject> object);
    void Follow(const Touch& touch, const Ref<SceneObject>& hit);
    void Press(Finger& finger);
    void NoteClick(Vector2 position);
    // Which of the places around the last click it is, while a double tap may follow.
    std::optional<size_t> PlaceByLastClick(Vector2 position) const;
    bool IsMeantForFormer(const Finger& finger) const;
    void Drag(Finger& finger);
    void Release(Finger& finger);
    // Moves the finger to another object, or off the screen, and notifies those that it leaves.
    static void MoveOver(PointerEvent& event, const Ref<SceneObject>& hit);

    std::map<int, Finger> _fingers;
    Click _lastClick;
    Ref<SceneObject> _selected;
    Ref<SceneObject> _hovered;
    bool _overInterface = false;
    bool _isClicking = false;
    Subscription _frame;
};

}
