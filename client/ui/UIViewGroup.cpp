/*
 * Keeps the selection as a mere index that each hook resolves anew, so a null view or an index
 * past the end is passed over.
 */
#include "client/ui/UIViewGroup.h"

namespace vanta {

void UIViewGroup::Remove(int index) {
    if (index >= 0 && index < Count()) _views.erase(_views.begin() + index);
}

void UIViewGroup::Select(int index, bool force) {
    _selectedIndex = index >= 0 && index < Count() ? index : InvalidSelectedIndex;
    for (int i = 0; i < Count(); ++i) {
        // The others are hidden first, so their OnDeactive runs before the OnActive of the
        // selected view.
        if (i != index && _views[i]) _views[i]->SetActive(false);
    }
    if (auto view = GetSelectedView()) view->SetActive(true, force);
}

void UIViewGroup::OnDispose() {
    // The list is already empty while the views are disposed of.
    for (const std::shared_ptr<UIView>& view : std::exchange(_views, {})) {
        if (view && _isDisposeInTargets) view->Dispose();
    }
}

void UIViewGroup::OnRefresh(bool refreshBody) {
    if (auto view = GetSelectedView()) view->Refresh(refreshBody);
}

void UIViewGroup::OnActive() {
    if (auto view = GetSelectedView()) view->SetActive(true);
}

void UIViewGroup::OnDeactive() {
    if (auto view = GetSelectedView()) view->SetActive(false);
}

}
