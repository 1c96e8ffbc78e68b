/*
 * Shows and hides a tab and its pages through elements found beforehand.
 */
#include "client/features/options/UIViewOption.h"

namespace vanta {

void UIViewOption::SetActiveSubIndex(int index) {
    // An index that matches no page, such as -1, hides them all.
    for (int page = 0; const Ref<SceneObject>& object : targetObject) object->SetActive(page++ == index);
}

void UIViewOption::ToggleExChangeProcess(ToggleOptionRow& row, int index, bool on) {
    if (const Ref<Toggle>& toggle = row.tgl.at(index)) toggle->SetOnSilently(on);
}

void UIViewOption::OnActive() {
    if (_target) _target->SetActive(true);
}

void UIViewOption::OnDeactive() {
    if (_target) _target->SetActive(false);
}

}
