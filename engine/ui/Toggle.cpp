/*
 * Switches on a click and keeps its group in step. Switch applies the group's rule and then calls
 * Set, which stores the state, fades the check, switches the others off and raises the events
 * last.
 */
#include "engine/ui/Toggle.h"

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Toggle);

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    if (_group == group) return;
    if (_group) std::erase(_group->_toggles, Ref<Toggle>(this));
    _group = group;
    if (!_group) return;
    _group->_toggles.push_back(this);
    if (_on && Object().IsActive()) _group->SwitchOthersOff(*this, true);
}

void Toggle::OnClick(PointerEvent&) {
    if (IsInteractable()) SetOn(!_on);
}

void Toggle::OnEnabled() {
    Control::OnEnabled();
    // Zero seconds: it appears in its present state without a fade.
    ShowCheck(0);
    if (_on && _group) _group->SwitchOthersOff(*this, true);
}

void Toggle::Switch(bool on, bool tell) {
    if (_on == on) return;
    // This toggle is still on here, so On() can find it. Listeners hear true, so that whatever
    // they show can return to it.
    if (!on && _group && !_group->mayAllBeOff && _group->On() == Ref<Toggle>(this)) {
        if (tell) Changed(true);
        return;
    }
    Set(on, tell);
}

void Toggle::Set(bool on, bool tell) {
    // Stored first, so that listeners of the toggles switched off below already find this one on.
    _on = on;
    ShowCheck(fadeTime);
    if (on && _group) _group->SwitchOthersOff(*this, tell);
    // Unless a listener has switched it back, or destroyed it.
    auto isStillSo = [this, on] { return _on == on && GetLife().Lasts(); };
    if (tell && isStillSo()) Changed(on);
    if (tell && on && isStillSo()) SwitchedOn();
}

void Toggle::ShowCheck(float seconds) {
    if (check) check->FadeTo({1, 1, 1, _on ? 1.0f : 0.0f}, seconds);
}

}
