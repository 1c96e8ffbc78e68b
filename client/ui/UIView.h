#pragma once

#include <memory>
#include <string_view>

#include "client/core/DisposableObject.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A part of a large window that is shown, hidden and refreshed independently. It has no scene object of its own.
class UIView : public DisposableObject, public Tracked {
public:
    // Runs OnInitalize, and then OnActive or OnDeactive.
    template <class T>
    static std::shared_ptr<T> Create(Ref<UIBase> parentUI = {}, bool active = true) {
        auto view = std::make_shared<T>();
        UIView& base = *view;
        base._ownerUI = parentUI;
        base.OnInitalize();
        base.SetActive(active, true);
        return view;
    }

    const Ref<UIBase>& OwnerUI() const { return _ownerUI; }
    template <class T>
    Ref<T> GetOwnerUI() const {
        return dynamic_cast<T*>(_ownerUI.Get());
    }
    // The owner's element; the owner must exist. Never null: see UIBase::Element.
    Ref<SceneObject> Element(std::string_view key) const { return _ownerUI->Element(key); }
    template <class T>
    Ref<T> Element(std::string_view key) const {
        return _ownerUI->Element<T>(key);
    }
    // For optional elements: null if the template omits them.
    Ref<SceneObject> GetOwnerUIEventObject(std::string_view key) const {
        return _ownerUI ? _ownerUI->GetSceneObject(key) : nullptr;
    }
    template <class T>
    Ref<T> GetOwnerUIEventObject(std::string_view key) const {
        return _ownerUI ? _ownerUI->GetUIEventObject<T>(key) : nullptr;
    }

    bool IsActive() const { return _isActive; }
    // With `force` the hook runs even if nothing changes.
    void SetActive(bool active, bool force = false) {
        if (std::exchange(_isActive, active) != active || force) active ? OnActive() : OnDeactive();
    }
    // Only while it is active.
    void Refresh(bool refreshBody = false) {
        if (_isActive) OnRefresh(refreshBody);
    }

protected:
    virtual void OnInitalize() {}
    virtual void OnRefresh(bool /*refreshBody*/) {}
    virtual void OnActive() {}
    virtual void OnDeactive() {}

private:
    Ref<UIBase> _ownerUI;
    bool _isActive = false;
};

}
