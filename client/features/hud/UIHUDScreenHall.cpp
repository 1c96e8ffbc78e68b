/*
 * Closes the screen once it has loaded, unless the player's character exists, is alive and has
 * Blind time left.
 */
#include "client/features/hud/UIHUDScreenHall.h"

#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIHUDScreenHall, "UI/HUD/UIHUDScreenHall.prefab");

void UIHUDScreenHall::OnLoadAfter() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || pc->Dead() || pc->CharacterStatus.GetTime(UpdatableAbnType::Blind) <= 0) Close();
}

}
