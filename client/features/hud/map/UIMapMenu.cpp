/*
 * Names the player's area and keeps the minimap's two faces, map and NPC list, in step with the
 * buttons that switch between them. An area arrives through the player's event, or directly when
 * the menu is shown, and goes to UpdateAreaName. If the area has NPCs, their list opens after
 * loading has ended; otherwise the list is closed at once.
 */
#include "client/features/hud/map/UIMapMenu.h"

#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderNpcNaviData.h"
#include "client/data/records/Zone.h"
#include "client/features/buffs/UIBuffTooltip.h"
#include "client/features/hud/map/UIMinimap_V2.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIMapMenu, "UI/HUD/UIMapMenu.prefab");

void UIMapMenu::UpdateAreaName(Row<AreaSettingData> area) {
    if (!area) return;
    SetText("lbl_areatype", AreaType(area->AreaType));
    SetText("lbl_areaname", Localization::Get(area->AreaNameKey));
    // A wait begun for the previous area would otherwise open that area's list here.
    _coShowNpcList.Stop();

    bool hasNpcs = !DataManager::Get<LoaderNpcNaviData>().GetNpcDataList(area->ZoneId, area->AreaId).empty();
    ShowListButtons(hasNpcs);
    if (hasNpcs) {
        ShowNpcListWhenLoaded(area);
    } else if (Ref<UIMinimap_V2> minimap = Minimap()) {
        minimap->CloseNpcList();
    }
}

// Each button leads to the other view, so with NPCs, whose list opens by itself, the one for the
// map is there. Without them the list button shows but can't be pressed.
void UIMapMenu::ShowListButtons(bool hasNpcs) {
    SetActive("btn_minimap", hasNpcs);
    SetActive("btn_npclist", !hasNpcs);
    SetActive("btn_npclistdisable", !hasNpcs);
    // Set now even while the button is hidden, because OnClickMinimap brings it back without
    // touching this.
    Element<Button>("btn_npclist")->SetInteractable(hasNpcs);
}

void UIMapMenu::ForgetArea() {
    ShowListButtons(false);
    SetText("lbl_areatype", "");
    SetText("lbl_areaname", "");
    if (Ref<UIMinimap_V2> minimap = Minimap()) minimap->CloseNpcList();
}

std::string UIMapMenu::AreaType(eAreaType type) {
    return Localization::Get(Format("UI_Area_Type_{0}", type));
}

void UIMapMenu::Init() {
    SetButtonClickHandler("btn_map", [] { HUDMenu::OnBtnCallback(eMenuType::WorldMap); });
    SetButtonClickHandler("btn_npclist", [this] { OnClickNpcList(); });
    SetButtonClickHandler("btn_minimap", [this] { OnClickMinimap(); });
    SetButtonClickHandler("btn_waypoint", UIBaseFunction::OncePerDoubleTap(
                                              [] { UIManager::Instance().ToggleUI<UIWidgetTeleportSave>(); }));
    SetButtonClickHandler("btn_evntbuff", [this] { OnClickBuff(); });
    SetActive("btn_evntbuff", false);
}

void UIMapMenu::OnShow() {
    if (!ZonePlayer::FindPC()) return;
    ListenWhileShown(BuffContents::Instance().OnIntegratedBuff, [this](auto&&...) { ShowEventBuffs(); });
    // Buffs may have changed while the menu was hidden and not listening.
    ShowEventBuffs();
    ZonePlayer& player = ZonePlayer::Instance();
    ListenWhileShown(player.OnAreaChange, [this](Row<AreaSettingData> area) { UpdateAreaName(area); });
    Row<AreaSettingData> area = player.GetAreaSettingData();
    // UpdateAreaName ignores null, so the texts of an earlier area are cleared here.
    if (!area) ForgetArea();
    UpdateAreaName(area);
}

Ref<UIMinimap_V2> UIMapMenu::Minimap() {
    return UIManager::Instance().GetUI<UIMinimap_V2>();
}

void UIMapMenu::ShowNpcListWhenLoaded(Row<AreaSettingData> area) {
    auto isLoaded = [] { return !LoadingManager::Instance().isLoading(); };
    // The minimap is looked up when the wait ends, since it may have come or gone meanwhile.
    auto show = [area] {
        if (Ref<UIMinimap_V2> minimap = Minimap()) minimap->ShowNpcList(area);
    };
    StartRoutine(_coShowNpcList, WaitAndDo(Until(isLoaded), show));
}

void UIMapMenu::OnClickNpcList() {
    Ref<UIMinimap_V2> minimap = Minimap();
    // Without a minimap there is nothing to switch, so the buttons stay as they are.
    if (!minimap) return;
    SetActive("btn_minimap", true);
    SetActive("btn_npclist", false);
    minimap->OpenNpcList();
}

void UIMapMenu::OnClickMinimap() {
    Ref<UIMinimap_V2> minimap = Minimap();
    if (!minimap) return;
    SetActive("btn_npclist", true);
    SetActive("btn_minimap", false);
    minimap->OpenMinimap();
}

void UIMapMenu::ShowEventBuffs() {
    SetActive("btn_evntbuff", !BuffContents::Instance().GetEventBuff().empty());
}

void UIMapMenu::OnClickBuff() {
    UIBuffTooltip::ShowBuffTooltip(Element<Rectangle>("btn_evntbuff"), BuffContents::Instance().GetEventBuff());
}

}
