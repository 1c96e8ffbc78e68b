/*
 * Reduces press, hover, selection and interactability to one state, and shows it as a tint on the
 * target. The handlers change their flag through Set, which calls ShowState only if the resulting
 * state differs from the one last shown.
 */
#include "engine/ui/Control.h"

#include "engine/input/PointerEvents.h"
#include "engine/object/SceneObject.h"

namespace engine {

void Control::SetInteractable(bool interactable) {
    Set(_interactable, interactable);
    if (!interactable) Deselect();
}

Ref<Graphic> Control::Target() const {
    return _target ? _target : Object().Get<Graphic>();
}

// The order is the precedence: a control that is hovered, pressed and selected is Pressed, and one
// that is not interactable is Disabled whatever else holds.
ControlState Control::State() const {
    if (!_interactable) return ControlState::Disabled;
    if (_pressed) return ControlState::Pressed;
    if (_hovered) return ControlState::Highlighted;
    return _selected ? ControlState::Selected : ControlState::Normal;
}

const Color& Control::ColorOf(ControlState state) const {
    switch (state) {
        case ControlState::Highlighted:
            return highlightedColor;
        case ControlState::Pressed:
            return pressedColor;
        case ControlState::Selected:
            return selectedColor;
        case ControlState::Disabled:
            return disabledColor;
        default:
            return normalColor;
    }
}

void Control::OnPress(PointerEvent&) {
    Set(_pressed, true);
}
void Control::OnRelease(PointerEvent&) {
    Set(_pressed, false);
}
void Control::OnLeave(PointerEvent&) {
    Set(_pressed, false);
}
void Control::OnHover(bool over) {
    Set(_hovered, over);
}
void Control::OnSelected() {
    // Has to come first, as Deselect does nothing while this is false.
    Set(_selected, true);
    if (!_interactable) Deselect();
}
void Control::OnDeselected() {
    Set(_selected, false);
}

void Control::ShowState(ControlState state, bool atOnce) {
    if (look != StateLook::Tint) return;
    if (Ref<Graphic> target = Target()) target->FadeTo(ColorOf(state), atOnce ? 0 : fadeTime);
}

void Control::OnEnabled() {
    // Flags that changed while it was inactive were kept but not shown, so the state is worked out
    // anew.
    _shown = State();
    ShowState(_shown, true);
}

void Control::OnDisabled() {
    Deselect();
    // Cleared without Set, so no fade starts; Deselect above still needed the old value.
    _pressed = _hovered = _selected = false;
}

void Control::Set(bool& condition, bool to) {
    condition = to;
    ControlState state = State();
    if (state == _shown || !IsActiveAndEnabled()) return;
    _shown = state;
    ShowState(state, false);
}

void Control::Deselect() {
    PointerEvents* pointers = PointerEvents::Existing();
    // Leaves the selection alone if it has already passed to another object.
    if (_selected && pointers && pointers->Selected() == Ref<SceneObject>(&Object())) pointers->Select(nullptr);
}

}
