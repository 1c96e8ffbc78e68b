/*
 * Follows each touch from press to release and tells the handlers of the UI objects that it meets.
 * Once a frame Step tests what lies under each touch and passes it to Follow, which moves,
 * presses, drags and releases in that order, then Step serves the mouse's hovering and wheel. A
 * Finger record keeps the objects chosen at the press, so drag and release go to those and not to
 * what lies under the finger later. The last click outlives its finger, so that the next press can
 * be compared with it.
 */
#include "engine/input/PointerEvents.h"

#include <cmath>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/input/ChangedPlace.h"
#include "engine/input/Input.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/Handlers.h"

namespace engine {

PointerEvents::PointerEvents() {
    // Subscribed after it, the fingers are followed when the frame's input is there.
    Input::Instance();
    _frame = FrameLoop::At(Phase::Input).Subscribe([this] { Step(); });
}

// The event lives in its map node, which stays where it is while other fingers come and go, so the
// Ref holds until Follow erases this finger.
Ref<PointerEvent> PointerEvents::Of(int finger) {
    auto found = _fingers.find(finger);
    return found == _fingers.end() ? nullptr : &found->second.event;
}

void PointerEvents::CancelClicks(const SceneObject& object) {
    for (auto& [id, finger] : _fingers) {
        if (finger.clicked && finger.clicked->IsWithin(object)) finger.event.mayClick = false;
    }
    // With its place emptied, a quick second press on the object no longer matches what was noted
    // there, and IsMeantForFormer keeps it from clicking.
    for (Ref<SceneObject>& former : _lastClick.around) {
        if (former && former->IsWithin(object)) former = nullptr;
    }
}

void PointerEvents::Select(Ref<SceneObject> object) {
    if (_selected == object) return;
    // The new selection is in place before any handler runs, so a handler that calls Select works
    // on the current state.
    Ref<SceneObject> before = std::exchange(_selected, object);
    TellHandlers(before, &SelectHandler::OnDeselected);
    // Unless that has selected something else.
    if (_selected == object) TellHandlers(object, &SelectHandler::OnSelected);
}

void PointerEvents::Step() {
    if (_selected && !_selected->IsActive()) _selected = nullptr;
    _overInterface = false;
    for (const Touch& touch : Input::Instance().Touches()) {
        Ref<SceneObject> hit;
        // A cancelled touch keeps an empty hit, so it is still released but finds nothing to
        // click.
        if (hitTest && touch.phase != TouchPhase::Cancelled) hit = hitTest(touch.position);
        if (&touch == &Input::Instance().Touches().front()) _overInterface = static_cast<bool>(hit);
        Follow(touch, hit);
    }
    if (!hitTest || !Input::Instance().HasMouse()) return;
    // Tested again after the touches, whose handlers may have changed what is there.
    Ref<SceneObject> hit = hitTest(Input::Instance().PointerPosition());
    Hover(FindHandling<HoverHandler>(hit));
    for (const InputEvent& event : Input::Instance().Events()) {
        if (event.kind != InputEvent::Kind::Wheel) continue;
        TellHandlers(FindHandling<WheelHandler>(hit), &WheelHandler::OnWheel, event.turn);
    }
}

void PointerEvents::Hover(Ref<SceneObject> object) {
    if (_hovered == object) return;
    TellHandlers(std::exchange(_hovered, object), &HoverHandler::OnHover, false);
    TellHandlers(object, &HoverHandler::OnHover, true);
}

void PointerEvents::Follow(const Touch& touch, const Ref<SceneObject>& hit) {
    Finger& finger = _fingers[touch.finger];
    finger.event.finger = touch.finger;
    finger.event.position = touch.position;
    finger.event.delta = touch.delta;
    // Before the press, which chooses its handlers from event.hit.
    MoveOver(finger.event, hit);
    if (touch.phase == TouchPhase::Began) Press(finger);
    if (touch.delta != Vector2{}) Drag(finger);
    if (!touch.IsOver()) return;
    Release(finger);
    _fingers.erase(touch.finger);
}

void PointerEvents::Press(Finger& finger) {
    PointerEvent& event = finger.event;
    event.pressPosition = event.position;
    Select(FindHandling<SelectHandler>(event.hit));
    finger.clicked = FindHandling<ClickHandler>(event.hit);
    finger.dragged = FindHandling<DragHandler>(event.hit);
    finger.pressed = FindHandling<PressHandler>(event.hit);
    // An object that takes both clicks and drags but no presses then counts as pressed, so Drag
    // sees no change of owner and leaves its click alone.
    if (!finger.pressed) finger.pressed = finger.clicked;
    if (IsMeantForFormer(finger)) event.mayClick = false;
    TellHandlers(finger.pressed, &PressHandler::OnPress, event);
    TellHandlers(finger.dragged, &DragHandler::OnBeforeDrag, event);
}

void PointerEvents::NoteClick(Vector2 position) {
    _lastClick = {Clock::RealTime(), position, {}};
    for (int i = 0; i < 9; ++i) {
        // Place 5 is column 1, row 0: 30 pixels to the right of the click at the same height.
        Vector2 offset{static_cast<float>(i % 3 - 1), static_cast<float>(i / 3 - 1)};
        _lastClick.around[i] = FindHandling<ClickHandler>(hitTest(position + offset * ClickedStep));
    }
}

std::optional<size_t> PointerEvents::PlaceByLastClick(Vector2 position) const {
    // The initial time of -0.3 makes this true from time 0 on, so no press counts as a double tap
    // before the first click.
    if (Clock::RealTime() >= _lastClick.time + DoubleTapTime) return std::nullopt;
    Vector2 steps = (position - _lastClick.position) / ClickedStep;
    // A press 40 pixels to the right and 10 below gives steps of 1.33 and -0.33, so column 2, row
    // 1 and place 5. At 46 pixels to the right the column would be 3, which is too far.
    auto column = std::lround(steps.x) + 1;
    auto row = std::lround(steps.y) + 1;
    if (column < 0 || column > 2 || row < 0 || row > 2) return std::nullopt;
    return row * 3 + column;
}

// A press that this holds for still reaches the press and drag handlers; it only loses its click.
bool PointerEvents::IsMeantForFormer(const Finger& finger) const {
    if (finger.clicked && !ChangedPlace::IsNoticed(*finger.clicked)) return true;
    std::optional<size_t> place = PlaceByLastClick(finger.event.position);
    return place && finger.clicked != _lastClick.around[*place];
}

void PointerEvents::Drag(Finger& finger) {
    PointerEvent& event = finger.event;
    if (!finger.dragged) return;
    if (!event.dragging) {
        // Measured straight from the press, not along the path: with a threshold of 10, a move by
        // 6 and 8 pixels begins the drag, one by 6 and 7 does not.
        if (!event.dragsAtOnce && (event.position - event.pressPosition).Length() < dragThreshold) return;
        event.dragging = true;
        if (finger.pressed != finger.dragged) {
            // A list scrolls away under a held card: the card must not take the finger for a long press or a click.
            event.mayClick = false;
            // Emptied here, so that Release does not send this object a second OnRelease.
            TellHandlers(std::exchange(finger.pressed, nullptr), &PressHandler::OnRelease, event);
        }
        TellHandlers(finger.dragged, &DragHandler::OnDragBegin, event);
    }
    TellHandlers(finger.dragged, &DragHandler::OnDrag, event);
}

void PointerEvents::Release(Finger& finger) {
    PointerEvent& event = finger.event;
    TellHandlers(finger.pressed, &PressHandler::OnRelease, event);
    // The finger may have wandered off and back; what counts is that the nearest click handler
    // under it is again the one from the press.
    bool onPressed = finger.clicked && FindHandling<ClickHandler>(event.hit) == finger.clicked;
    if (event.mayClick && onPressed) {
        // Before the handlers, which may call CancelClicks.
        NoteClick(event.position);
        _isClicking = true;
        TellHandlers(finger.clicked, &ClickHandler::OnClick, event);
        _isClicking = false;
    }
    if (event.dragging) TellHandlers(finger.dragged, &DragHandler::OnDragEnd, event);
    event.dragging = false;
    // Sends OnLeave last, to what was under the finger and its parents, with dragging already
    // cleared.
    MoveOver(event, nullptr);
}

// Climbs from the former object until one also contains the new hit. From a label in one button to
// another button of the same panel, the label and its button are left, the panel is not.
void PointerEvents::MoveOver(PointerEvent& event, const Ref<SceneObject>& hit) {
    Ref<SceneObject> left = std::exchange(event.hit, hit);
    while (left && !(hit && hit->IsWithin(*left))) {
        // Read before the handlers run, since they may destroy the object or move it elsewhere.
        Ref<SceneObject> above = left->Parent();
        TellHandlers(left, &PressHandler::OnLeave, event);
        left = above;
    }
}

}
