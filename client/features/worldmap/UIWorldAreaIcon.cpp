/*
 * Names a zone above the model of the world. SetData ties the icon to the zone's anchor and the
 * model's camera, and from then on each frame moves it to where that camera sees the anchor.
 */
#include "client/features/worldmap/UIWorldAreaIcon.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/guild/GuildManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "engine/motion/Tween.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIWorldAreaIcon, "UI/WorldMap/UIWorldAreaIcon.prefab");

void UIWorldAreaIcon::SetData(const WorldMapArea& area, Ref<Camera> camera) {
    Ref<FadeGroup> canvas = Element<FadeGroup>("obj_areacanvas");
    // The icon starts out invisible, and stays so if the zone has no data, as the method then
    // returns before the fade.
    canvas->SetAlpha(0);
    _zoneId = area.zoneId;
    _anchor = area.pos;
    _camera = camera;
    SetSelect(0);
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(_zoneId);
    if (!zone) return;
    SetText("lbl_name", Localization::Get(zone->ZoneNameKey));
    SetActive("obj_mycharacter", _zoneId == SceneLoader::Instance().CurrentZoneId());
    SetActive("obj_guild_enemy", _zoneId == GuildManager::Instance().EnemyTargetZoneId);
    FollowArea();
    Tween::To<&FadeGroup::Alpha, &FadeGroup::SetAlpha>(canvas, 1, 1);
}

void UIWorldAreaIcon::Init() {
    SetButtonClickHandler("btn_enter", [this] {
        if (onEnter) onEnter(_zoneId);
    });
}

void UIWorldAreaIcon::FollowArea() {
    if (!_anchor || !_camera) return;
    Vector3 place = _camera->WorldToViewport(_anchor->Position());
    // The viewport's coordinates serve as anchors: 0.25 and 0.5 put the icon at a quarter of the
    // parent's width and half its height, whatever its size in units.
    RectTransform().SetAnchorMin({place.x, place.y});
    RectTransform().SetAnchorMax({place.x, place.y});
    RectTransform().SetAnchoredPosition({});
}

}
