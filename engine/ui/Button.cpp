#include "engine/ui/Button.h"

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Button);

void Button::OnClick(PointerEvent&) {
    if (IsInteractable()) Clicked();
}

}
