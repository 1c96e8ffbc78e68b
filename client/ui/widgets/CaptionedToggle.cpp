/*
 * Lets the base toggle show its state first and then, for the Tint look only, fades the labels
 * under its object to that state's colour.
 */
#include "client/ui/widgets/CaptionedToggle.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace vanta {

REGISTER_KIND(CaptionedToggle);

void CaptionedToggle::ShowState(ControlState state, bool atOnce) {
    Toggle::ShowState(state, atOnce);
    if (look != StateLook::Tint) return;
    for (const Ref<Label>& label : Object().FindAll<Label>()) label->FadeTo(ColorOf(state), atOnce ? 0 : fadeTime);
}

}
