/*
 * Turns clicks into an event, but refuses a press that comes too soon after the button has changed
 * its meaning.
 */
#include "engine/ui/Button.h"

#include "engine/base/Clock.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Button);

void Button::ChangeMeaning() {
    PointerEvents::Instance().CancelClicks(Object());
    // During a click the time stays as it was, so a change brought by that click blocks no press.
    if (!PointerEvents::Instance().IsClicking()) _changeTime = Clock::RealTime();
}

bool Button::IsChangeNoticed() const {
    return Clock::RealTime() >= _changeTime + NoticeTime || PointerEvents::Instance().LastClickTime() > _changeTime;
}

void Button::OnPress(PointerEvent& event) {
    Control::OnPress(event);
    if (takesDoubleTap) event.mayClick = true;
    // Comes last, so that it also overrules a double tap.
    if (!IsChangeNoticed()) event.mayClick = false;
}

void Button::OnClick(PointerEvent&) {
    if (IsInteractable()) Clicked();
}

}
