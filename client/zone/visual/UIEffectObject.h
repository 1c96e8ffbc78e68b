#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "client/zone/visual/EffectManager.h"

namespace vanta {

DECLARE_ENUM(eActiveType, int32_t, Created, Active, Custom);

// Shows effects on an element of a window: when that is created, each time it is enabled, or on request.
class UIEffectObject : public Component {
public:
    bool IsPrevLoad = false;
    // The addresses of the effects. They are played by their index here.
    std::vector<std::string> Paths;
    eActiveType ActiveType = eActiveType::Custom;
    bool IsLoop = false;
    // A new play leaves those that are playing.
    bool IsOverlap = false;
    // In seconds. Those that loop have no duration.
    float Duration = 1;
    float DelayTime = 0;
    // Of each effect within the element.
    Vector3 Scale{1, 1, 1};
    Vector3 Offset;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("IsPrevLoad", &UIEffectObject::IsPrevLoad);
        member("Paths", &UIEffectObject::Paths);
        member("ActiveType", &UIEffectObject::ActiveType);
        member("IsLoop", &UIEffectObject::IsLoop);
        member("IsOverlap", &UIEffectObject::IsOverlap);
        member("Duration", &UIEffectObject::Duration);
        member("DelayTime", &UIEffectObject::DelayTime);
        member("Scale", &UIEffectObject::Scale);
        member("Offset", &UIEffectObject::Offset);
        member("ActiveEffect", &UIEffectObject::ActiveEffect);
    }

    // After the delay. What was played before ends, unless they may overlap.
    void ActiveEffect(int index);
    // At once, beside the others.
    void PlayEffect(int index, EffectManager::OnLoaded onLoaded = {});
    size_t EffectCount() const { return Paths.size(); }
    // Empty for an index that does not exist.
    std::string_view GetEffectPath(int index) const;

    // Those that have been played since the others were ended, in that order.
    void StopEffect(size_t played) { EffectManager::Instance().StopEffect(_played.at(played)); }
    // Null while it is loading, and once it has ended.
    Ref<EffectComponent> GetEffectComponent(size_t played) const {
        return EffectManager::Instance().GetEffectComponent(_played.at(played));
    }
    template <class T>
    Ref<T> GetEffectObjectInAttachedComponent(size_t played) const {
        Ref<EffectComponent> effect = GetEffectComponent(played);
        return effect ? effect->Object().Get<T>() : nullptr;
    }

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override { ReleaseAll(); }

private:
    void ActivateAll();
    void PlayDelayed(int index);
    void ReleaseAll();

    // Their tickets, since an effect that has ended may be playing for someone else.
    std::vector<int64_t> _played;
};

}
