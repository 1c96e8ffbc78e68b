/*
 * Plays effects on a UI element by handing their paths to EffectManager, and keeps the tickets it
 * gets back in _played. Requests by index, creation and enabling all go through PlayDelayed, which
 * plays at once or starts a routine for the wait. When the effect arrives, a callback hangs it on
 * the element.
 */
#include "client/zone/visual/UIEffectObject.h"

#include <utility>

#include "client/core/Waiters.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

REGISTER_KIND(UIEffectObject);

void UIEffectObject::ActiveEffect(int index) {
    // Plays still waiting for their delay are cancelled too, or they would start after the new
    // one. Emptying the list makes the positions in _played begin at 0 again.
    if (!IsOverlap) {
        StopRoutines();
        for (int64_t ticket : std::exchange(_played, {})) EffectManager::Instance().StopEffect(ticket);
    }
    PlayDelayed(index);
}

void UIEffectObject::PlayEffect(int index, EffectManager::OnLoaded onLoaded) {
    if (GetEffectPath(index).empty()) return;
    // The effect may be null here. onLoaded is called all the same, so the caller has to check.
    auto place = [this, onLoaded](const Ref<EffectComponent>& effect) {
        Ref<Rectangle> rectangle = effect ? effect->Object().Get<Rectangle>() : nullptr;
        if (rectangle) {
            effect->Object().SetParent(&Object(), Placing::KeepLocal);
            rectangle->SetAnchoredPosition({Offset.x, Offset.y});
            effect->Object().SetLocalScale(Scale);
        }
        if (onLoaded) onLoaded(effect);
    };
    _played.push_back(EffectManager::Instance().PlayEffect(GetEffectPath(index), Offset, IsLoop, IsLoop ? 0 : Duration,
                                                           Guarded(place)));
}

std::string_view UIEffectObject::GetEffectPath(int index) const {
    return index >= 0 && index < std::ssize(Paths) ? std::string_view(Paths[index]) : std::string_view();
}

void UIEffectObject::OnCreated() {
    if (IsPrevLoad) {
        for (const std::string& path : Paths) EffectManager::Instance().PrevLoadEffect(path);
    }
    if (ActiveType == eActiveType::Created) ActivateAll();
}

void UIEffectObject::OnEnabled() {
    if (ActiveType != eActiveType::Active) return;
    // Without this, each enabling would add another set to those of the last.
    ReleaseAll();
    ActivateAll();
}

void UIEffectObject::ActivateAll() {
    for (int i = 0; i < std::ssize(Paths); ++i) PlayDelayed(i);
}

void UIEffectObject::PlayDelayed(int index) {
    if (DelayTime <= 0) return PlayEffect(index);
    StartRoutine(WaitAndDo(Waiters::Seconds(DelayTime), [this, index] { PlayEffect(index); }));
}

void UIEffectObject::ReleaseAll() {
    // This also runs on destruction, when the manager may be gone. The tickets are then just
    // dropped.
    EffectManager* manager = EffectManager::Existing();
    for (int64_t ticket : std::exchange(_played, {})) {
        if (manager) manager->ReleaseEffectImmediately(ticket);
    }
}

}
