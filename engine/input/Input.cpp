/*
 * Turns posted events into the keys, touches and event list of a frame. Post merely queues them.
 * Step, which runs in the input phase, clears what belonged to the last frame and takes the queue
 * in order, until an event has to wait for the next frame together with all behind it. A tap whose
 * down and up arrive at once is thereby spread over two frames.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/object/FrameLoop.h"

namespace engine {

Input::Input() : _frame(FrameLoop::At(Phase::Input).Subscribe([this] { Step(); })) {}

void Input::Post(InputEvent event) {
    _posted.push_back(std::move(event));
}

bool Input::PointerWentDown() const {
    // The first touch alone is looked at, not further fingers.
    return !_touches.empty() && _touches.front().phase == TouchPhase::Began;
}

Vector2 Input::Direction() const {
    auto axis = [this](Key back, Key otherBack, Key forth, Key otherForth) {
        // Opposite keys cancel each other out: Left with D gives 0, while Left with A is still -1.
        return static_cast<float>((IsHeld(forth) || IsHeld(otherForth)) - (IsHeld(back) || IsHeld(otherBack)));
    };
    return {axis(Key::Left, Key::A, Key::Right, Key::D), axis(Key::Down, Key::S, Key::Up, Key::W)};
}

double Input::IdleTime() const {
    return Clock::RealTime() - _lastInput;
}

std::vector<InputEvent> Input::TakeKeyboard() {
    auto isOfPointer = [](const InputEvent& event) {
        // Relies on the order of the enumeration, where the kinds from TouchDown to Wheel must all
        // be of the pointer.
        return event.kind >= InputEvent::Kind::TouchDown && event.kind <= InputEvent::Kind::Wheel;
    };
    // Both parts keep their order, which matters for typed text.
    auto first = std::stable_partition(_events.begin(), _events.end(), isOfPointer);
    std::vector<InputEvent> taken(std::make_move_iterator(first), std::make_move_iterator(_events.end()));
    _events.erase(first, _events.end());
    // Keys no longer count as pressed in this frame, but those held stay held.
    _wentDown.clear();
    _isKeyboardTaken = true;
    return taken;
}

void Input::ReleaseKeys() {
    _held.clear();
    _wentDown.clear();
}

void Input::Step() {
    _wentDown.clear();
    _events.clear();
    _isKeyboardTaken = false;
    // A touch that is over remains for the frame in which it ended, so that everyone can see it.
    std::erase_if(_touches, [](const Touch& touch) { return touch.IsOver(); });
    for (Touch& touch : _touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = {};
    }

    std::vector<InputEvent> waiting;
    for (InputEvent& event : std::exchange(_posted, {})) {
        // As the keys are when the event has its turn: Shift and then A within one frame gives the
        // A its shift.
        event.shift = IsHeld(Key::LeftShift) || IsHeld(Key::RightShift);
        event.control = IsHeld(Key::LeftControl) || IsHeld(Key::RightControl);
        // All that follows one that has to wait does so too.
        auto& list = waiting.empty() && Take(event) ? _events : waiting;
        list.push_back(std::move(event));
    }
    _posted = std::move(waiting);
    if (!_touches.empty()) _pointer = _touches.front().position;
    // A key or finger that is merely held also counts as input.
    if (!_events.empty() || IsAnythingHeld()) _lastInput = Clock::RealTime();
}

bool Input::Take(const InputEvent& event) {
    switch (event.kind) {
        case InputEvent::Kind::KeyDown:
            // A repeated KeyDown of a held key is not a new press, though it stays in the event
            // list.
            if (_held.insert(event.key).second) _wentDown.insert(event.key);
            return true;
        case InputEvent::Kind::KeyUp:
            _held.erase(event.key);
            return true;
        case InputEvent::Kind::Wheel:
        case InputEvent::Kind::Text:
        case InputEvent::Kind::Composition:
            return true;
        default:
            return TakeTouch(event);
    }
}

bool Input::TakeTouch(const InputEvent& event) {
    bool down = event.kind == InputEvent::Kind::TouchDown;
    auto touch =
        std::find_if(_touches.begin(), _touches.end(), [&](const Touch& t) { return t.finger == event.finger; });
    if (touch == _touches.end()) {
        // A mouse presses where it has hovered, and a finger anywhere.
        _hasMouse = event.kind == InputEvent::Kind::TouchMove || (_hasMouse && down && event.position == _pointer);
        if (down) _touches.push_back({event.finger, TouchPhase::Began, event.position, {}});
        if (event.kind == InputEvent::Kind::TouchMove) _pointer = event.position;
        return true;
    }
    // A finger takes one step in a frame, or a quick tap would never be seen.
    if (touch->phase == TouchPhase::Began || touch->IsOver()) return false;
    if (event.kind == InputEvent::Kind::TouchCancel || down) {
        // A finger that comes down twice has left unheard.
        touch->phase = TouchPhase::Cancelled;
        // The second down waits. By the next frame the cancelled touch is gone, and it begins a
        // new one.
        return !down;
    }
    touch->phase = event.kind == InputEvent::Kind::TouchMove ? TouchPhase::Moved : TouchPhase::Ended;
    // Several moves in one frame add up: 3 and then 4 make 7.
    touch->delta += event.position - touch->position;
    touch->position = event.position;
    return true;
}

void Input::FinishComposition(std::string text) {
    _finished = std::move(text);
    _finishedFrame = Clock::Frame();
}

bool Input::IsFinishedComposition(const InputEvent& event) {
    bool isNewOne = event.kind == InputEvent::Kind::Composition && !event.text.empty();
    if (!isNewOne && event.kind != InputEvent::Kind::Text) return false;
    // Forgotten at the next text or new composition, whether it matches or not. After "ab" is
    // finished, the first text "ab" is recognised and a second one is not.
    std::string finished = std::exchange(_finished, {});
    return !isNewOne && !finished.empty() && event.text == finished;
}

bool Input::HasFinishedComposition() const {
    return _finishedFrame == Clock::Frame();
}

}
