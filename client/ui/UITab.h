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

// Chooses among targets by their buttons.
class UITab {
public:
    static constexpr int InvalidSelectedIndex = -1;

    // What a click on a target that is selected does: nothing, or it deselects. Only with the last, several are
    // selected.
    enum class Mode { Select, Toggle, Multiple };

    UITab() = default;
    UITab(const UITab&) = delete;

    // Tells every target that it is not selected.
    void SetMode(Mode mode);
    // It hears the index that has been selected, and -1 when Toggle has left none.
    void SetSelectedCallback(std::function<void(UITab&, int)> onSelected) { _onSelected = std::move(onSelected); }

    void AddTarget(Ref<IUITabTarget> target);
    // These tell nobody.
    void RemoveTarget(Ref<IUITabTarget> target);
    void Clear();

    // An index that names no target deselects, and the callback does not hear of it. Without `onlyChangedNotify` all
    // targets are told anew.
    void Select(int chooseTargetIndex, bool onlyChangedNotify = true);
    void Select(Ref<IUITabTarget> target, bool onlyChangedNotify = true) {
        Select(FindTargetIndex(target), onlyChangedNotify);
    }
    void NotifyAllTargets();

    bool IsSelected(int targetIndex) const;
    bool IsSelected(Ref<IUITabTarget> target) const { return IsSelected(FindTargetIndex(target)); }
    bool IsSelected(Ref<Button> button) const { return IsSelected(FindButtonIndex(button)); }
    // In the order of selecting.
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
    // None outside of the list; throws if it is no T.
    template <class T = IUITabTarget>
    Ref<T> FindTarget(int index) const {
        Ref<IUITabTarget> target = index >= 0 && index < GetTargetCount() ? _targets[index].target : nullptr;
        return target ? Ref<T>(&dynamic_cast<T&>(*target), target.GetLife()) : nullptr;
    }
    Ref<Button> FindButton(int index) const;
    // -1 if there is none.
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
