/*
 * Keeps at most one of the counted toggles on, switching the others off with Toggle::Set, which
 * skips the rule that one must stay on. The loops that switch run over the copy from Toggles(),
 * since listeners may change the group meanwhile.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Toggle.h"

namespace engine {

REGISTER_KIND(ToggleGroup);

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
    std::vector<Ref<Toggle>> toggles = _toggles;
    std::erase_if(toggles, [this](const Ref<Toggle>& toggle) { return !toggle || !Counts(*toggle); });
    return toggles;
}

Ref<Toggle> ToggleGroup::On() const {
    for (const Ref<Toggle>& toggle : _toggles) {
        if (toggle && toggle->IsOn() && Counts(*toggle)) return toggle;
    }
    return {};
}

void ToggleGroup::SwitchAllOff() {
    for (const Ref<Toggle>& toggle : Toggles()) {
        // Checked again, as a listener of an earlier toggle may have destroyed this one or
        // switched it off.
        if (toggle && toggle->IsOn()) toggle->Set(false, true);
    }
}

bool ToggleGroup::Counts(const Toggle& toggle) const {
    // A hidden toggle counts only while the group itself is inactive.
    return toggle.Object().IsActive() || !Object().IsActive();
}

void ToggleGroup::SwitchOthersOff(const Toggle& toggle, bool tell) {
    if (!Counts(toggle)) return;
    // Toggles() skips destroyed entries only in its copy; here they leave the list itself.
    std::erase(_toggles, nullptr);
    for (const Ref<Toggle>& other : Toggles()) {
        if (other && other.Get() != &toggle && other->IsOn()) other->Set(false, tell);
    }
}

}
