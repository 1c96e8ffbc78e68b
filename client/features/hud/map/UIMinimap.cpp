/*
 * Adds to the shared minimap a transparency that the player can set, and buttons for the
 * magnification panel and the waypoint window. It follows the player's character whenever there is
 * one.
 */
#include "client/features/hud/map/UIMinimap.h"

#include <algorithm>

#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIMinimap, "UI/HUD/UIMinimap.prefab");

void UIMinimap::SetAlpha(float val) {
    MapMaterial().SetFloat("_alpha", std::clamp(val, 0.0f, 1.0f));
    VantaOptions::minimap.alpha = val;
    VantaOptions::minimap.Apply();
}

void UIMinimap::Init() {
    // Comes first, since it creates the material that SetAlpha writes the stored value to.
    MinimapView::Init();
    SetAlpha(VantaOptions::minimap.alpha);
    SetButtonClickHandler("btn_minimap", OnClickMinimap);
    SetButtonClickHandler("btn_waypoint", UIBaseFunction::OncePerDoubleTap(
                                              [] { UIManager::Instance().ToggleUI<UIWidgetTeleportSave>(); }));
}

Ref<ZoneCharacterPC> UIMinimap::ShownCharacter() const {
    return ZonePlayer::FindPC();
}

}
