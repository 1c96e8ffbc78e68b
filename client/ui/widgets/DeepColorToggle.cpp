/*
 * Colours the graphics under the target by whether the toggle is on. ShowState fades them over
 * time, while the subscription to Changed sets the colour at once when the value flips. With
 * UseStateTransition off, neither changes a colour.
 */
#include "client/ui/widgets/DeepColorToggle.h"

#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(DeepColorToggle);

void DeepColorToggle::SetTargetColor(bool enable) {
    if (UseStateTransition) SetFadeColor(enable ? normalColor : disabledColor);
}

void DeepColorToggle::SetColorEvent() {
    _changed = Changed.Subscribe([this](bool on) { SetTargetColor(on); });
}

void DeepColorToggle::ShowState(ControlState, bool atOnce) {
    // The state passed in is ignored, so a toggle that is off looks the same whether or not it can
    // be used.
    if (UseStateTransition) Fade(IsOn() ? normalColor : disabledColor, atOnce ? 0 : fadeTime);
}

void DeepColorToggle::OnEnabled() {
    Toggle::OnEnabled();
    SetColorEvent();
}

void DeepColorToggle::Fade(const Color& color, float seconds) {
    if (!Target()) return;
    for (const Ref<Graphic>& graphic : Target()->Object().FindAll<Graphic>()) {
        // The check's factor is what hides it.
        if (graphic != check) graphic->FadeTo(color, seconds);
    }
}

}
