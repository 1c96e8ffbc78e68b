/*
 * Turns touches on the world into commands for the player. A press remembers the character under
 * that finger, and the click that follows tries to pick it, or else sends the player to the ground
 * there. A drag only renews the time of the player's last command.
 */
#include "client/player/input/GestureManager.h"

#include "client/player/ZonePlayer.h"
#include "client/player/input/PickObject.h"
#include "engine/base/Clock.h"

namespace vanta {

REGISTER_KIND(GestureManager);

namespace {

// In pixels. A finger that turns the camera may still pick a character.
constexpr float FarthestPickingDrag = 2000;

}

void GestureManager::IgnoreLateTouches() {
    Ref<SceneObject> screen = SceneObject::FindActive("touchscreen");
    if (screen) screen->Get<GestureManager>()->_lateTouchLimit = Clock::RealTime() + LateTouchTime;
}

void GestureManager::OnPress(PointerEvent& event) {
    _targets[event.finger].Set(PickObject::PickScreenPosZcc(event.position));
}

void GestureManager::OnDrag(PointerEvent&) {
    if (ZonePlayer* player = ZonePlayer::Existing()) player->SetRecentCommandTime();
}

void GestureManager::OnClick(PointerEvent& event) {
    ZonePlayer* player = ZonePlayer::Existing();
    if (!player || Clock::RealTime() < _lateTouchLimit) return;
    if ((event.position - event.pressPosition).Length() > FarthestPickingDrag) return;
    // A drag rules out walking but not picking: the ground is tried only if the pick fails and the
    // finger has not dragged.
    if (!player->Picking(_targets[event.finger].GetZC()) && !event.dragging) player->TouchGround(event.position);
}

}
