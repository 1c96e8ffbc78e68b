/*
 * Switches one panel between the map and the area's NPC list, turning the two objects on and off
 * as opposites so that they don't overlap. It also tells the underlying map view which character
 * to show and hands it icons turned to stand upright.
 */
#include "client/features/hud/map/UIMinimap_V2.h"

#include "client/features/hud/map/UIMinimapNpcList.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIMinimap_V2, "UI/HUD/UIMinimap_V2.prefab");

void UIMinimap_V2::OpenNpcList() {
    SetActive("obj_npcscroll", true);
    SetActive("obj_minimap", false);
}

void UIMinimap_V2::OpenMinimap() {
    SetActive("obj_npcscroll", false);
    SetActive("obj_minimap", true);
}

void UIMinimap_V2::ShowNpcList(Row<AreaSettingData> data) {
    OpenNpcList();
    // Null data still opens the list, which then keeps the NPCs it had.
    _npcList->SetData(data);
}

void UIMinimap_V2::Init() {
    MinimapView::Init();
    _npcList = Element<UIMinimapNpcList>("obj_npcscroll");
    SetButtonClickHandler("btn_worldmap", [] { HUDMenu::OnBtnCallback(eMenuType::WorldMap); });
}

Ref<ZoneCharacterPC> UIMinimap_V2::ShownCharacter() const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Until the player is ready, the character counts as absent.
    return pc && ZonePlayer::Instance().IsPlayerReady() ? pc : nullptr;
}

Ref<UIMinimapIcon> UIMinimap_V2::PopIcon() {
    Ref<UIMinimapIcon> icon = MinimapView::PopIcon();
    // Upright on the map, which is turned the other way.
    if (icon) icon->Object().SetLocalRotation(Quaternion::Euler({0, 0, -45}));
    return icon;
}

}
