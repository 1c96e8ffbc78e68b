#include "engine/ui/Button.h"

#include "engine/object/SceneObject.h"

namespace engine {
namespace {

const RegisteredKind<Button> registered;

}

void Button::OnClick(PointerEvent&) {
    if (IsInteractable()) Clicked();
}

}
