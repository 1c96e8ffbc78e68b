/*
 * Ties a long press to the toggle's pointer events: a press begins it, and a release, leaving or
 * disabling ends it, each after Toggle has handled the event itself.
 */
#include "client/ui/widgets/LongPressToggle.h"

#include "engine/object/SceneObject.h"

namespace vanta {

namespace {

const RegisteredKind<LongPressToggle> registered;

}

void LongPressToggle::ContinuePress(LongPress::Held held) {
    // The flag decides only about the bar: without it the press still begins, with nothing to show
    // it over.
    _press.Begin(*this, held, {.barOver = isProgressBar ? &Element() : nullptr}, onLongPress);
}

void LongPressToggle::OnPress(PointerEvent& event) {
    Toggle::OnPress(event);
    ContinuePress(LongPress::Now(event));
}

void LongPressToggle::OnRelease(PointerEvent& event) {
    Toggle::OnRelease(event);
    _press.End();
}

void LongPressToggle::OnLeave(PointerEvent& event) {
    Toggle::OnLeave(event);
    _press.End();
}

void LongPressToggle::OnDisabled() {
    Toggle::OnDisabled();
    _press.End();
}

}
