#pragma once

#include <memory>
#include <vector>

#include "client/ui/UIView.h"

namespace vanta {

// Views of which one at most is selected. That one is activated, deactivated and refreshed with the group.
class UIViewGroup : public UIView {
public:
    static constexpr int InvalidSelectedIndex = -1;

    void AddView(std::shared_ptr<UIView> view) { _views.push_back(std::move(view)); }
    // The selected index is not adjusted.
    void Remove(int index);
    // Whether the views are disposed of with the group.
    void SetDisposeInTargets(bool active) { _isDisposeInTargets = active; }

    // Activates it, whether the group is active or not. An index out of range clears the selection.
    void Select(int index, bool force = false);
    int SelectedIndex() const { return _selectedIndex; }

    const std::vector<std::shared_ptr<UIView>>& Views() const { return _views; }
    int Count() const { return static_cast<int>(_views.size()); }
    // Null if it is not a T.
    template <class T>
    std::shared_ptr<T> GetView(int index) const {
        return std::dynamic_pointer_cast<T>(_views.at(index));
    }
    template <class T = UIView>
    std::shared_ptr<T> GetSelectedView() const {
        return _selectedIndex >= 0 && _selectedIndex < Count() ? GetView<T>(_selectedIndex) : nullptr;
    }

protected:
    void OnDispose() override;
    void OnRefresh(bool refreshBody) override;
    void OnActive() override;
    void OnDeactive() override;

private:
    std::vector<std::shared_ptr<UIView>> _views;
    int _selectedIndex = InvalidSelectedIndex;
    bool _isDisposeInTargets = false;
};

}
