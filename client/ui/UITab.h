#pragma once

#include <functional>
#include <vector>

#include "client/Namespace.h"
#include "engine/ui/Button.h"

namespace vanta {

class UITab;

// A card or a view that has a tab.
class IUITabTarget {
public:
    virtual Ref<Button> TabButton() = 0;
    virtual void OnSelect(UITab& tab, bool isSelected) = 0;

protected:
    ~IUITabTarget() = default;
};

// A tab group: selects among targets by their buttons.
class UITab {
public:
    static constexpr int InvalidSelectedIndex = -1;

    // What a click on a selected target does: nothing, or deselect it. Only Multiple allows several to be selected.
    enum class Mode { Select, Toggle, Multiple };

    UITab() = default;
    UITab(const UITab&) = delete;

    // Notifies every target that it is not selected.
    void SetMode(Mode mode);
    // The callback gets the selected index, or -1 when Toggle has cleared the selection.
    void SetSelectedCallback(std::function<void(UITab&, int)> onSelected) { _onSelected = std::move(onSelected); }

    void AddTarget(Ref<IUITabTarget> target);
    // These do not notify.
    void RemoveTarget(Ref<IUITabTarget> target);
    void Clear();

    // An invalid index deselects without running the callback. Without `onlyChangedNotify` all targets are notified
    // again.
    void Select(int chooseTargetIndex, bool onlyChangedNotify = true);
    void Select(Ref<IUITabTarget> target, bool onlyChangedNotify = true) {
        Select(FindTargetIndex(target), onlyChangedNotify);
    }
    void NotifyAllTargets();

    bool IsSelected(int targetIndex) const;
    bool IsSelected(Ref<IUITabTarget> target) const { return IsSelected(FindTargetIndex(target)); }
    bool IsSelected(Ref<Button> button) const { return IsSelected(FindButtonIndex(button)); }
    // In selection order.
    const std::vector<int>& ToSelectedTargetIndices() const { return _selected; }
    int GetSelectedTargetIndex() const { return _selected.empty() ? InvalidSelectedIndex : _selected.front(); }
    template <class T = IUITabTarget>
    Ref<T> GetSelectedTarget() const {
        return FindTarget<T>(GetSelectedTargetIndex());
    }
    // In the order of the targets.
    template <class T = IUITabTarget>
    std::vector<Ref<T>> ToSelectedTargets() const {
        std::vector<Ref<T>> targets;
        for (int i = 0; i < GetTargetCount(); ++i) {
            if (IsSelected(i)) targets.push_back(FindTarget<T>(i));
        }
        return targets;
    }

    int GetTargetCount() const { return static_cast<int>(_targets.size()); }
    // Null if out of range; throws if it is not a T.
    template <class T = IUITabTarget>
    Ref<T> FindTarget(int index) const {
        Ref<IUITabTarget> target = index >= 0 && index < GetTargetCount() ? _targets[index].target : nullptr;
        return target ? Ref<T>(&dynamic_cast<T&>(*target), target.GetLife()) : nullptr;
    }
    Ref<Button> FindButton(int index) const;
    // -1 if not found.
    int FindTargetIndex(Ref<IUITabTarget> target) const;
    int FindButtonIndex(Ref<Button> button) const;

private:
    struct Entry {
        Ref<IUITabTarget> target;
        Subscription clicked;
    };

    void Set(int index, bool isSelected);

    std::vector<Entry> _targets;
    std::vector<int> _selected;
    Mode _mode = Mode::Select;
    std::function<void(UITab&, int)> _onSelected;
};

}
