// The view in which the character and the player look at each other.

#include <algorithm>

#include "client/combat/BattleCharacterControl.h"
#include "client/core/util/Vectors.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

// In seconds.
constexpr float FullShotDelay = 5;
constexpr float FullShotTurn = 3;

// Towards the camera, until the player turns it.
constexpr Vector3 WorldBack{0, 0, -1};

// Also false without a character or its battle control, so that CoFullShotView starts its wait
// again until both are there.
bool IsStandingIdle(const Ref<ZoneCharacterPC>& pc) {
    return pc && pc->BattleControl() && ActionConstants::IsBaseAction(pc->BattleControl()->ActionCode());
}

}

void CameraManager::LeaveFullShot() {
    if (_camaraViewType == eCamaraViewType::FullShotView) ChangeCamera(CurrentCameraIndex(), false);
}

// Runs only as long as the view is TempView, so the change to FullShotView also ends the loop. A
// pause holds the time that is left, while any action but a base one resets it: after 3 idle
// seconds 2 are left, a pause keeps the 2, a step makes them 5 again.
Routine CameraManager::CoFullShotView() {
    float left = FullShotDelay;
    while (_camaraViewType == eCamaraViewType::TempView) {
        co_await NextFrame();
        if (!IsStandingIdle(ZonePlayer::FindPC()))
            left = FullShotDelay;
        else if (!_pauseFullShotCoroutine)
            left -= Clock::FrameTime();
        if (left <= 0) ChangeCamera(eCamaraViewType::FullShotView, false);
    }
}

Routine CameraManager::coUpdateFullshotRotation() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) co_return;
    // Called in any other view, it takes back the aim that the loop below has set up, and ends.
    if (_camaraViewType != eCamaraViewType::FullShotView) {
        pc->AimWeight(0, 0);
        pc->AimOn(false);
        co_return;
    }
    _currentCamera->heading = 0;
    // The character is tested in each round, since it may have gone while the routine waited for
    // the next frame.
    for (float left = FullShotTurn; pc && left > 0; left -= Clock::FrameTime()) {
        if (!pc->IsAimOn()) {
            // It may have looked at the camera of another zone.
            pc->CreateAim(&cam->Object());
            pc->AimOn(true);
            pc->AimWeight(1, 0);
            pc->AimWeight(0.9f, 0.5f);
        }
        float away = AngleBetween(GetAngle(pc->Rotation()), GetAngle(WorldBack));
        if (away == 0) break;
        // Each frame turns by a share of what is left, so the turn slows down: from 90 degrees, a
        // frame of 0.1 seconds takes 9, the next 8.1. The limit of 1 keeps a very long frame from
        // turning too far.
        pc->SetRotation(RotateY(pc->Rotation(), away * std::min(Clock::FrameTime(), 1.0f)), true);
        co_await NextFrame();
    }
    // Turning by shares comes near the goal without quite reaching it, so the rest is set at once.
    if (pc) pc->SetRotation(WorldBack, true);
}

}
