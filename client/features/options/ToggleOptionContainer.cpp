/*
 * Wires a row's toggles to the hooks of its derived class, and sets them without a report. Build
 * fills tgl before it calls SetInitValue, because the functions that show a state reach into each
 * toggle below ToggleCount.
 */
#include "client/features/options/ToggleOptionContainer.h"

#include <algorithm>

#include "client/features/options/UIOptionWindow.h"
#include "client/ui/UIBase.h"
#include "engine/base/Format.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

void ToggleOptionRow::Build(UIBase& parents, std::string_view option, int count) {
    // Keeps the index inside tgl: a count of 5 gives 4, a count of 1 gives 2.
    ToggleCount = std::clamp(count, 2, 4);
    for (int index = 0; index < ToggleCount; ++index) {
        tgl[index] = parents.Element<Toggle>(Format("tgl_{0}_{1}", index, option));
        UIBaseFunction::SetToggleChangeHandler(tgl[index], [this, index](bool isOn) {
            // InitUI is read when the toggle changes, not when the row is built.
            if (UIOptionWindow::InitUI) OnChangedToggle(index, isOn);
        });
        std::string name = GetCustomName(index);
        if (!name.empty()) parents.SetText(Format("lbl_{0}_{1}", index, option), name);
    }
    SetInitValue();
}

void ToggleOptionRow::InitToggleState(int index) {
    // The chosen one first: a group keeps its last toggle on.
    if (index >= 0 && index < ToggleCount) tgl[index]->SetOnSilently(true);
    for (int other = 0; other < ToggleCount; ++other) {
        // An index out of range, such as -1, leaves the whole row off.
        if (other != index) tgl[other]->SetOnSilently(false);
    }
}

void ToggleOptionRow::MultyToggleState(const std::array<bool, 4>& check) {
    for (int index = 0; index < ToggleCount; ++index) {
        tgl[index]->SetGroup(nullptr);
        tgl[index]->SetOnSilently(check[index]);
    }
}

void ToggleOptionRow::SetEnable(bool enable) {
    if (const Ref<ToggleGroup>& group = tgl[0]->Group()) UIOptionWindow::SetGroupEnable(group->Object(), enable);
}

}
