#pragma once

#include <string>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/base/Module.h"
#include "engine/input/Key.h"

namespace engine {

// Something that the player does. Positions are in pixels, from the bottom left of the screen.
struct InputEvent {
    enum class Kind {
        // Repeats while the key is held.
        KeyDown,
        KeyUp,
        TouchDown,
        // Also for hovering: the mouse moves with its button up.
        TouchMove,
        TouchUp,
        // The system has cancelled the touch.
        TouchCancel,
        // The mouse wheel turns.
        Wheel,
        // Text that has been typed.
        Text,
        // Text that an input method is still composing; it replaces the previous composition.
        Composition,
    };

    Kind kind;
    Key key = Key::None;
    // The mouse is finger 0.
    int finger = 0;
    Vector2 position;
    std::string text;
    // Whether these keys were held when it came. Input fills it in.
    bool shift = false;
    bool control = false;
    // Of the wheel, in notches: to the right, and up.
    Vector2 turn;
};

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
    // Since the last frame.
    Vector2 delta;

    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }
};

// The state of keyboard, touches and mouse in this frame.
class Input : public Module<Input> {
public:
    Input();

    // The single entry point for input, from the window and from tests. It takes effect in the next frame. However much
    // is posted at once, each phase of a touch is seen for a frame, and the order is kept.
    void Post(InputEvent event);

    // In this frame. The back key of phones is Escape.
    bool WentDown(Key key) const { return _wentDown.contains(key); }
    // Whether it did, and nobody has taken it yet: whoever is in front takes a key from those behind.
    bool TakeKey(Key key) { return _wentDown.erase(key) > 0; }
    bool SubmitWentDown() const { return WentDown(Key::Return) || WentDown(Key::KeypadEnter); }
    // The first finger, or the left button of the mouse.
    bool PointerWentDown() const;
    // Takes all that the keyboard has done in this frame, for whoever is in front: those behind see none of it, and no
    // key that is held.
    std::vector<InputEvent> TakeKeyboard();
    // This frame's events, in order, for text input.
    const std::vector<InputEvent>& Events() const { return _events; }

    bool IsHeld(Key key) const { return !_isKeyboardTaken && _held.contains(key); }
    // To the right and up, each from -1 to 1, by the arrow keys or W, A, S and D.
    Vector2 Direction() const;
    // In the order in which they began, including those that ended in this frame.
    const std::vector<Touch>& Touches() const { return _touches; }
    // Of the first finger, or of the mouse.
    Vector2 PointerPosition() const { return _pointer; }

    bool IsAnythingHeld() const { return !_held.empty() || !_touches.empty(); }
    // Whether the pointer is a mouse, which can hover.
    bool HasMouse() const { return _hasMouse; }
    // Seconds of real time since the player last did anything.
    double IdleTime() const;

    // Call after committing a composition as typed text, which the input method may still send as text. Whoever reads
    // the events asks whether one of them is that.
    void FinishComposition(std::string text);
    bool IsFinishedComposition(const InputEvent& event);
    // Whether one was finished in this frame.
    bool HasFinishedComposition() const;

    // Releases all keys: after a change of focus their release may never arrive.
    void ReleaseKeys();

private:
    void Step();
    // False when the event has to wait for the next frame.
    bool Take(const InputEvent& event);
    bool TakeTouch(const InputEvent& event);

    std::vector<InputEvent> _posted;
    std::vector<InputEvent> _events;
    std::unordered_set<Key> _held;
    std::unordered_set<Key> _wentDown;
    std::vector<Touch> _touches;
    // Outside the screen until there is a pointer.
    Vector2 _pointer{-1, -1};
    bool _hasMouse = false;
    bool _isKeyboardTaken = false;
    std::string _finished;
    int64_t _finishedFrame = -1;
    double _lastInput = 0;
    Subscription _frame;
};

}
