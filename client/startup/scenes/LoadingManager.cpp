/*
 * Runs at most one loading sequence at a time through two routines: the first shows the page and
 * drains the queued work, the second hides the page. Both the normal end and Cancel finish in
 * BecomeIdle, which resets the kind, the timer and the queue. A per-frame check cancels a sequence
 * that takes too long and sends the player to the login.
 */
#include "client/startup/scenes/LoadingManager.h"

#include "client/core/Neighbours.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace vanta {

Ref<LoadingBase> LoadingManager::GetLoading(eLoadingType type) {
    // A reference into the map, so the assignments below store the new page for the next call.
    Ref<LoadingBase>& page = _loadingPages[type];
    if (page) return page;
    switch (type) {
        case eLoadingType::Fade:
            return page = CreateLoading<LoadingFade>();
        case eLoadingType::LobbyToZone:
            return page = CreateLoading<LoadingJoinZone>();
        case eLoadingType::MoveInZone:
            return page = CreateLoading<LoadingMoveZone>();
        case eLoadingType::ZoneToZone:
            return page = CreateLoading<LoadingLongMoveZone>();
        default:
            return {};
    }
}

LoadingFade& LoadingManager::Fade() {
    return static_cast<LoadingFade&>(*Instance().GetLoading(eLoadingType::Fade));
}

Routine LoadingManager::ShowFade(Color color, float fadeTime, bool showIndicator) {
    Fade().SetOption(color, fadeTime, showIndicator);
    return Fade().ShowLoading();
}

RoutineHandle LoadingManager::Loading(eLoadingType type, std::optional<Routine> work) {
    // An ending left running would reach BecomeIdle and wipe the new sequence's kind and queue.
    _coLoadingEnd.Stop();
    // This must precede the change of _loadingType, which still selects the old page here.
    if (Ref<LoadingBase> page = currentLoading()) page->Clear();
    _loadingType = type;
    // Joins the back of the queue, so work kept from the replaced sequence runs first.
    if (work) AddAction(std::move(*work));
    StartRoutine(_coLoading, LoadingProcess());
    return _coLoading;
}

RoutineHandle LoadingManager::LoadingEnd() {
    if (!_isLoading) return {};
    StartRoutine(_coLoadingEnd, LoadingEndProcess());
    return _coLoadingEnd;
}

template <class T>
Ref<LoadingBase> LoadingManager::CreateLoading() {
    return SceneObject::Create(ComponentKind::Of<T>().Name(), &Object())->template Add<T>();
}

void LoadingManager::Cancel() {
    if (!_isLoading) return;
    if (Ref<LoadingBase> page = currentLoading()) page->Clear();
    _coLoading.Stop();
    _coLoadingEnd.Stop();
    BecomeIdle();
}

Routine LoadingManager::LoadingProcess() {
    _isLoading = true;
    // ShowFade overwrites the options of this same page, so a Fade sequence sets its own again.
    if (_loadingType == eLoadingType::Fade) Fade().SetOption(LoadingFade::Black, LoadingFade::FADE_TIME, true);
    if (Ref<LoadingBase> page = currentLoading()) co_await page->ShowLoading();
    while (!_actions.empty()) co_await TakeFirst(_actions);
    co_await LoadingEnd();
}

Routine LoadingManager::LoadingEndProcess() {
    if (Ref<LoadingBase> page = currentLoading()) co_await page->HideLoading();
    BecomeIdle();
}

void LoadingManager::BecomeIdle() {
    _isLoading = false;
    _loadingType = eLoadingType::None;
    _actions.clear();
    _elapsedTime = 0;
}

void LoadingManager::CheckTimeout() {
    if (!_isLoading) return;
    _elapsedTime += Clock::FrameTime();
    if (_elapsedTime < Timeout) return;

    // Logged before Cancel resets the kind to None.
    Log::Warning(Format("the loading {0} has not ended in time", _loadingType));
    NetworkManager::Instance().DisconnectServer(false, false);
    // Before LoadLogin, which starts a sequence of its own that this would otherwise cancel. It
    // also zeroes the timer, so that sequence gets the full 60 seconds.
    Cancel();
    GameScenes::Get().LoadLogin();
    UIManager::Instance().ShowWidget(true);
}

}
