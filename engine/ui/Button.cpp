#include "engine/ui/Button.h"

#include "engine/base/Clock.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Button);

void Button::ChangeMeaning() {
    PointerEvents::Instance().CancelClicks(Object());
    if (PointerEvents::Instance().IsClicking()) return;
    _changeTime = Clock::RealTime();
    _changeFrame = Clock::Frame();
}

bool Button::IsChangeNoticed() const {
    return Clock::RealTime() >= _changeTime + NoticeTime || PointerEvents::Instance().LastClickFrame() > _changeFrame;
}

void Button::OnPress(PointerEvent& event) {
    Control::OnPress(event);
    if (takesDoubleTap) event.mayClick = true;
    if (!IsChangeNoticed()) event.mayClick = false;
}

void Button::OnClick(PointerEvent&) {
    if (IsInteractable()) Clicked();
}

}
