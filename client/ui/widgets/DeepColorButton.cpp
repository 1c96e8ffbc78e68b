#include "client/ui/widgets/DeepColorButton.h"

#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(DeepColorButton);

void DeepColorButton::ShowState(ControlState state, bool atOnce) {
    if (look != StateLook::Tint) return;
    // Also those that will take the place of others.
    for (const Ref<Graphic>& graphic : Object().FindAll<Graphic>(Search::WithInactive)) {
        graphic->FadeTo(ColorOf(state), atOnce ? 0 : fadeTime);
    }
}

}
