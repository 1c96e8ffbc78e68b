/*
 * Keeps track of which targets in a tab group are selected, as indices into the target list in the
 * order they were chosen. A click on a target's button leads to Select, which deselects the others
 * unless several are allowed, switches the chosen one and may then run the group's callback. Set
 * records each change and tells the target.
 */
#include "client/ui/UITab.h"

#include "engine/base/Lists.h"

namespace vanta {

void UITab::SetMode(Mode mode) {
    _mode = mode;
    Select(InvalidSelectedIndex, false);
}

void UITab::AddTarget(Ref<IUITabTarget> target) {
    if (!target || FindTargetIndex(target) >= 0) return;
    Entry& entry = _targets.emplace_back(target);
    if (Ref<Button> button = target->TabButton()) {
        // Holds the target and not its index, which RemoveTarget may shift; Select looks the index
        // up at the click.
        entry.clicked = button->Clicked.Subscribe([this, target] { Select(target); });
    }
}

void UITab::RemoveTarget(Ref<IUITabTarget> target) {
    int index = FindTargetIndex(target);
    if (index < 0) return;
    _targets.erase(_targets.begin() + index);
    std::erase(_selected, index);
    // Later targets have moved down by one: removing target 1 while {0, 2} are selected leaves {0,
    // 1}.
    for (int& selected : _selected) selected -= selected > index;
}

void UITab::Clear() {
    _targets.clear();
    _selected.clear();
}

void UITab::Select(int chooseTargetIndex, bool onlyChangedNotify) {
    bool isTarget = static_cast<bool>(FindTarget(chooseTargetIndex));
    if (_mode != Mode::Multiple || chooseTargetIndex < 0) {
        for (int i = 0; i < GetTargetCount(); ++i) {
            if (i != chooseTargetIndex && (!onlyChangedNotify || IsSelected(i))) Set(i, false);
        }
    }
    bool wasSelected = IsSelected(chooseTargetIndex);
    if (!isTarget || (_mode == Mode::Select && wasSelected && onlyChangedNotify)) return;

    bool selects = _mode == Mode::Select || !wasSelected;
    Set(chooseTargetIndex, selects);
    // Only Toggle reports a deselection: a second click on target 1 passes -1 there, while in
    // Multiple it runs no callback.
    if (_onSelected && (selects || _mode == Mode::Toggle)) {
        _onSelected(*this, selects ? chooseTargetIndex : InvalidSelectedIndex);
    }
}

void UITab::NotifyAllTargets() {
    for (int i = 0; i < GetTargetCount(); ++i) Set(i, IsSelected(i));
}

bool UITab::IsSelected(int targetIndex) const {
    return Contains(_selected, targetIndex);
}

Ref<Button> UITab::FindButton(int index) const {
    Ref<IUITabTarget> target = FindTarget(index);
    return target ? target->TabButton() : nullptr;
}

int UITab::FindTargetIndex(Ref<IUITabTarget> target) const {
    for (int i = 0; i < GetTargetCount(); ++i) {
        if (target && _targets[i].target == target) return i;
    }
    return InvalidSelectedIndex;
}

int UITab::FindButtonIndex(Ref<Button> button) const {
    for (int i = 0; i < GetTargetCount(); ++i) {
        if (button && FindButton(i) == button) return i;
    }
    return InvalidSelectedIndex;
}

void UITab::Set(int index, bool isSelected) {
    if (isSelected) {
        AddOnce(_selected, index);
    } else {
        std::erase(_selected, index);
    }
    // Comes after the change to _selected, so a target that asks the tab during OnSelect sees the
    // new state.
    if (Ref<IUITabTarget> target = FindTarget(index)) target->OnSelect(*this, isSelected);
}

}
