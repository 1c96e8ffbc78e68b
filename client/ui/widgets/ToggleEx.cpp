/*
 * Shows the state of a toggle by its check mark and, if wanted, by the colour of the graphics
 * under its target.
 */
#include "client/ui/widgets/ToggleEx.h"

#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(ToggleEx);

void ToggleEx::ToggleChanged(bool isOn) {
    if (!check) return;
    check->Object().SetActive(isOn);
    if (!Target() || !useTargetGraphicColor) return;
    for (const Ref<Graphic>& graphic : Target()->Object().FindAll<Graphic>()) {
        // Switching off leaves graphics of other colours alone; switching on colours all.
        if (isOn || graphic->GetColor() == normalColor) graphic->SetColor(isOn ? normalColor : disabledColor);
    }
}

void ToggleEx::SetToggleExEvent() {
    _changed = Changed.Subscribe([this](bool isOn) { ToggleChanged(isOn); });
}

void ToggleEx::OnEnabled() {
    Toggle::OnEnabled();
    // The subscription reports only later changes.
    ToggleChanged(IsOn());
    SetToggleExEvent();
}

}
