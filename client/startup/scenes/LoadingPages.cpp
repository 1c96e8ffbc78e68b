/*
 * Covers the view while a place loads: by a colour fade, by narrowing the camera's angle before a
 * fade, or by just hiding the HUD. The zone teleport has no fade of its own but borrows the page
 * that LoadingManager shares, so a fade from elsewhere can overtake it. Showing and hiding run
 * over several frames, while Clear undoes the effects at once. Because anything may change between
 * frames, the routines check their state again after each wait.
 */
#include "client/startup/scenes/LoadingPages.h"

#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UIScreenFade.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/ui/FadeGroup.h"
#include "engine/ui/Image.h"

namespace vanta {
namespace {

// In degrees, and degrees a second.
constexpr float FOV_INTERVAL = -15;
constexpr float SPEED = 50;

// In seconds.
constexpr float LongWait = 0.8f;

void ShowSpawnEffect(bool isAppear) {
    if (ZonePlayer* player = ZonePlayer::Existing()) player->ShowSpawnEffect(isAppear);
}

// Whoever was killed while the place loaded sees the screen of the dead instead.
void ReturnHUD() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || !pc->Dead()) UIManager::Instance().ShowHUD(true);
}

}

void LoadingFade::SetOption(Color color, float fadeTime, bool showIndicator) {
    _fadeColor = color;
    _fadeTime = fadeTime;
    _isActiveIndicator = showIndicator;
}

Routine LoadingFade::ShowLoading() {
    LoadScreenFade();
    if (!_window) co_return;
    _window->imageFade()->SetColor(_fadeColor);
    _window->cvFade()->Object().SetActive(true);
    co_await FadeTo(1);
}

Routine LoadingFade::HideLoading() {
    if (_window) co_await FadeTo(0);
}

void LoadingFade::HideImmediateLoading() {
    // Raised even without a window: a running FadeTo and a pending indicator call compare their
    // number with this one and give up.
    ++_fades;
    if (!_window) return;
    _window->cvFade()->SetAlpha(0);
    _window->cvFade()->Object().SetActive(false);
    _window->indicator()->SetActive(false);
}

void LoadingFade::LoadScreenFade() {
    UIManager& ui = UIManager::Instance();
    // Null until the UI is initialized; ShowLoading then returns without fading, and the load goes
    // on uncovered.
    _window = ui.IsInitialized() ? ui.ShowUI<UIScreenFade>() : nullptr;
    if (!_window) return;
    _window->Object().SetParent(ui.GetLoadingCanvas(), Placing::KeepLocal);
    _window->Object().SetLocalScale({1, 1, 1});
    _window->RectTransform().SetOffsetMin({});
    _window->RectTransform().SetOffsetMax({});
}

Routine LoadingFade::FadeTo(float target) {
    uint32_t fade = ++_fades;
    // Copied, because SetOption may change the time for another fade while this one waits for a
    // frame.
    float seconds = _fadeTime;
    _window->indicator()->SetActive(false);
    // Each fade runs from the opposite end, not from the present alpha. With 0.5 seconds and
    // frames of 0.125, done goes 0.25, 0.5, 0.75, 1. A time of zero skips the loop and goes
    // straight to the final state.
    for (float done = 0; seconds > 0 && done < 1;) {
        done = std::min(done + Clock::FrameTime() / seconds, 1.0f);
        _window->cvFade()->SetAlpha(Lerp(1 - target, target, done));
        co_await NextFrame();
        // A newer fade now owns the window, or the window is gone, so nothing below may touch it.
        if (fade != _fades || !_window) co_return;
    }
    if (target == 0) co_return HideImmediateLoading();
    _window->cvFade()->SetAlpha(1);
    _window->indicator()->SetActive(_isActiveIndicator);
    if (_isActiveIndicator) co_return;
    // A short wait needs no sign; in a longer one the game would seem to have crashed.
    CallLater("indicator", LongWait, [this, fade] {
        // Any fade or hide started since then has raised _fades, and the sign stays off.
        if (fade == _fades && _window) _window->indicator()->SetActive(true);
    });
}

Routine LoadingMoveZone::ShowLoading() {
    UIManager::Instance().ShowHUD(false);
    ShowSpawnEffect(false);
    // A view that is still narrowed must be put back before its angle is read, or the narrow angle
    // would be remembered as the normal one.
    RestoreView();
    _virtualCam = CameraManager::Existing() ? CameraManager::Existing()->currentCamera() : nullptr;
    if (_virtualCam) _prevFov = _virtualCam->fieldOfView;
    // A view of 60 degrees narrows to 45, which takes 0.3 seconds at this speed. The clamp lands
    // exactly on the limit and so ends the loop. The camera is tested on each pass because Clear
    // empties it through RestoreView.
    while (_virtualCam && _virtualCam->fieldOfView > _prevFov + FOV_INTERVAL) {
        _virtualCam->fieldOfView =
            std::max(_virtualCam->fieldOfView - SPEED * Clock::FrameTime(), _prevFov + FOV_INTERVAL);
        co_await NextFrame();
    }
    co_await LoadingManager::ShowFade(Color(), 0.2f, false);
}

Routine LoadingMoveZone::HideLoading() {
    ShowSpawnEffect(true);
    // Done while the colour still covers the screen, so the jump back to the full angle is not
    // seen.
    RestoreView();
    co_await LoadingManager::Fade().HideLoading();
    ReturnHUD();
}

void LoadingMoveZone::Clear() {
    RestoreView();
    ReturnHUD();
}

void LoadingMoveZone::RestoreView() {
    // Emptying the pointer makes a second call do nothing, so a later change of the angle is not
    // overwritten.
    if (Ref<CameraView> view = std::exchange(_virtualCam, nullptr)) view->fieldOfView = _prevFov;
}

Routine LoadingLongMoveZone::ShowLoading() {
    UIManager::Instance().ShowHUD(false);
    co_await NextFrame();
}

// The HUD comes when play begins.
Routine LoadingLongMoveZone::HideLoading() {
    ShowSpawnEffect(true);
    co_await NextFrame();
}

// HideLoading leaves the HUD off for the normal arrival; a sequence that is broken off has to give
// it back here.
void LoadingLongMoveZone::Clear() {
    ReturnHUD();
}

}
