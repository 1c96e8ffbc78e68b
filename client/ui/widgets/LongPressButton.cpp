/*
 * Ties a long press to the button's pointer events: a press begins it, and a release, leaving or
 * disabling ends it, each after Button has handled the event itself.
 */
#include "client/ui/widgets/LongPressButton.h"

#include "engine/object/SceneObject.h"

namespace vanta {

namespace {

const RegisteredKind<LongPressButton> registered;

}

void LongPressButton::ContinuePress(LongPress::Held held) {
    if (UseProgressBar) {
        // A null rectangle that was set counts as a value here, so it does not fall back on the
        // button.
        _press.Begin(*this, held, {.barOver = _barOver.value_or(&Element()), .barEndsClick = true}, onLongPress);
    }
}

void LongPressButton::OnPress(PointerEvent& event) {
    Button::OnPress(event);
    ContinuePress(LongPress::Now(event));
}

void LongPressButton::OnRelease(PointerEvent& event) {
    Button::OnRelease(event);
    _press.End();
}

void LongPressButton::OnLeave(PointerEvent& event) {
    Button::OnLeave(event);
    _press.End();
}

void LongPressButton::OnDisabled() {
    Button::OnDisabled();
    _press.End();
}

}
