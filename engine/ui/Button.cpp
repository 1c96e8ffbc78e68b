#include "engine/ui/Button.h"

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Button);

void Button::OnPress(PointerEvent& event) {
    Control::OnPress(event);
    if (takesDoubleTap) event.mayClick = true;
}

void Button::OnClick(PointerEvent&) {
    if (IsInteractable()) Clicked();
}

}
