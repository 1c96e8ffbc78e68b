/*
 * Plays a short pooled effect where the first finger goes down. Each frame first ages the running
 * effects and gives the finished ones back to the pool, then starts a new one if there was a
 * click. ChangeScene supplies the canvas that holds them; without it no effect is started.
 */
#include "client/player/input/BrisaInputModule.h"

#include <utility>

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"

namespace vanta {
namespace {

constexpr const char* ClickEffect = "System/FX_TouchClick_EF01";
constexpr const char* NoClickEffect = "DisableClickEffect";

// Climbs from the object through its parents. It ends at null when none carries the tag, so a null
// object counts as outside.
bool IsWithinTag(Ref<SceneObject> object, std::string_view tag) {
    while (object && object->Tag() != tag) object = object->Parent();
    return static_cast<bool>(object);
}

}

void BrisaInputModule::ChangeScene(Ref<SceneObject> uiEffectCanvas) {
    _uiEffectCanvas = uiEffectCanvas;
    // The exchange empties the list, so that OnFrame cannot release the same effects a second
    // time.
    for (const Ref<UIClickEffectComponent>& effect : std::exchange(_activeEffectList, {})) {
        _clickEffectPool.Release(effect);
    }
}

void BrisaInputModule::OnCreated() {
    _clickEffectPool.InitPool(ClickEffect, &Object(), ObjectPoolBase::eLoadType::Resources);
}

void BrisaInputModule::OnFrame() {
    std::erase_if(_activeEffectList, [this](const Ref<UIClickEffectComponent>& effect) {
        // A reference that has become null is dropped from the list like a finished effect.
        if (effect && effect->UpdateEffect(Clock::FrameTime())) return false;
        _clickEffectPool.Release(effect);
        return true;
    });
    if (_uiEffectCanvas && IsClickEvent()) ShowEffect(Input::Instance().PointerPosition());
}

bool BrisaInputModule::IsClickEvent() {
    if (!Input::Instance().PointerWentDown()) return false;
    Ref<PointerEvent> event = PointerEvents::Instance().Of(Input::Instance().Touches().front().finger);
    return event && !IsWithinTag(event->hit, NoClickEffect);
}

void BrisaInputModule::ShowEffect(Vector2 position) {
    Ref<UIClickEffectComponent> effect = _clickEffectPool.Get();
    if (!effect) return;
    effect->Object().SetParent(_uiEffectCanvas);
    effect->Object().SetPosition({position.x, position.y, 0});
    effect->Object().SetLocalScale({1, 1, 1});
    effect->Play(0.5f, false);
    _activeEffectList.push_back(effect);
}

}
