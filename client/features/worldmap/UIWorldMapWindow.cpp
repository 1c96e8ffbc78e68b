// The window as a whole, and the map of a zone: its size and what of it is seen.

#include "client/features/worldmap/UIWorldMapWindow.h"

#include <algorithm>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/places/UIPopupMapAreaInfo.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITopStateBar.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"

namespace vanta {

// Loads the map of a zone, sizes it for screen and zoom, and turns points of the world into points
// on it. SetData clears the selection, fills the labels and lists and asks for the map; ShowMap
// runs at once, and again when a pending load ends, and sets _localValue. Until then FitMap,
// PlaceOnMap and FindPivot do nothing, so they may be called while the map is loading. Sliders,
// buttons and a change of the map's type reach the zoom through SetScale.
REGISTER_KIND(UIWorldMapWindow, "UI/WorldMap/UIWorldMapWindow.prefab");

namespace {

constexpr float ZoomStep = 0.1f;

void SetRenderLevel(CameraUILevel level) {
    // Another screen may have taken the place of the map.
    Ref<UITopStateBar> bar = UIManager::Instance().GetActiveUI<UITopStateBar>();
    // With that bar active, even the Default that OnHide asks for becomes Simple.
    GameView::Get().SetRenderLevelForUI(bar ? CameraUILevel::Simple : level);
}

}

void UIWorldMapWindow::SetData(int32_t zoneId) {
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    if (!zone) return;
    ClearSelectAll();
    _loadedZoneId = zoneId;
    // Before LoadPlaces, since PlacesOfTab depends on the type.
    SetMapType(zone->ZoneUIMapType == eZoneUIMapType::Normal ? UIMapType::Local : UIMapType::Dungeun);
    SetText("lbl_zonename", Localization::Get(zone->ZoneNameKey));
    Row<AreaSettingData> area = ShowsPlayersZone() ? ZonePlayer::Instance().GetAreaSettingData() : nullptr;
    SetText("lbl_areaname", Localization::Get(CellOf(area, &AreaSettingData::AreaNameKey)));

    // Icons must not be placed by the values of the former zone. Zones may also share a map, and
    // with the old value left ShowMap would take it for one that is already set up, and would not
    // scroll.
    _localValue = nullptr;
    LoadPlaces();
    RefreshCharacterIcons();
    _zoneMap = WorldMapAssets::Instance().ZoneMap(zoneId);
    ShowMap();
    if (!_zoneMap.Done()) _zoneMap.Then(Guarded([this](const Asset<Template>&) { ShowMap(); }));
}

void UIWorldMapWindow::Init() {
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_world", [this] { EnterWorld(); }, eUISoundType::closeBtnClick);
    SetButtonClickHandler("btn_findmypivot", [this] { OnClickFindMyPosition(); });
    SetButtonClickHandler("btn_list_open", [this] { OnClickOpenList(true); });
    SetButtonClickHandler("btn_list_close", [this] { OnClickOpenList(false); }, eUISoundType::closeBtnClick);
    InitMap();
    InitPlaces();
    InitCharacters();
    InitWorld();
}

void UIWorldMapWindow::OnShow() {
    SetRenderLevel(CameraUILevel::Simple);
    PartyManager::Instance().AddPartyPosSync(ePartyPosSync::worldMap);
    ListenWhileShown(WorldMapContents::Instance().OnPartyPlaces,
                     [this](const std::vector<ActorPosPacket>& members) { SetPartyMemberInfo(members); });
    ListenWhileShown(WorldMapContents::Instance().OnBookMarksChanged, [this] { OnBookMarksChanged(); });
    ListenWhileShown(PartyManager::Instance().OnMyPartyMemberChange, [this] { RefreshCharacterIcons(); });
}

void UIWorldMapWindow::OnHide() {
    // The calls below need the manager, which may be gone when the program ends.
    if (!UIManager::Existing()) return;
    SelectPlace(nullptr);
    UIManager::Instance().CloseUI<UIPopupMapAreaInfo>();
    WorldMapContents::Instance().ClearRedDot();
    PartyManager::Instance().RemovePartyPosSync(ePartyPosSync::worldMap);
    GuildManager::Instance().EnemyTargetZoneId = 0;
    SetRenderLevel(CameraUILevel::Default);
}

void UIWorldMapWindow::OnFrame() {
    // Otherwise the running tween would pull the map away from the finger.
    if (_scrollView->IsDragged()) _centring.Stop();
    for (const Ref<UIDungeonPointIcon>& icon : _characterIcons->Cards()) {
        // Repeated in each frame because characters move. The icons of places are set when they
        // load and when the map appears.
        PlaceOnMap(icon->RectTransform(), icon->Positon());
    }
}

void UIWorldMapWindow::OnDestroyed() {
    UIBase::OnDestroyed();
    if (_worldModel) _worldModel->Destroy();
}

void UIWorldMapWindow::InitMap() {
    _scrollView = Element<ScrollView>("scrollview");
    _contents = Element<Rectangle>("gridContents");
    _contents->Object().SetActive(false);
    ListenUntilDestroyed(RectTransform().OnResized([this] {
        FitBesidePanel();
        FitMap();
    }));
    for (const char* key : {"slr_scale", "slr_scale2"}) {
        Element<Slider>(key)->Changed.Add([this](float scale) { SetScale(scale); });
    }
    auto zoomBy = [this](const char* slider, float step) {
        // Moves the slider and not the map: its Changed handler calls SetScale, so the two agree.
        return [zoom = Element<Slider>(slider), step] { zoom->SetValue(zoom->Value() + step); };
    };
    SetButtonClickHandler("btn_plus", zoomBy("slr_scale", ZoomStep));
    SetButtonClickHandler("btn_minus", zoomBy("slr_scale", -ZoomStep));
    SetButtonClickHandler("btn_plus_dungeun", zoomBy("slr_scale2", ZoomStep));
    SetButtonClickHandler("btn_minus_dungeun", zoomBy("slr_scale2", -ZoomStep));
}

void UIWorldMapWindow::SetMapType(UIMapType type) {
    _curMapType = type;
    bool isWorld = type == UIMapType::World;
    for (const char* key : {"obj_model", "obj_zoneobject", "obj_areaname", "btn_world"}) SetActive(key, !isWorld);
    for (const char* key : {"obj_worldmodel", "obj_world"}) SetActive(key, isWorld);
    SetActive("obj_local", type == UIMapType::Local);
    SetActive("obj_dungeun", type == UIMapType::Dungeun);
    if (_worldModel) _worldModel->SetActive(isWorld);
    FitBesidePanel();
    // Local and Dungeun have a slider each but share _localScale, which must follow the one now in
    // use.
    if (!isWorld) SetScale(Element<Slider>(type == UIMapType::Local ? "slr_scale" : "slr_scale2")->Value());
}

bool UIWorldMapWindow::ShowsPlayersZone() const {
    return _loadedZoneId == SceneLoader::Instance().CurrentZoneId() && ZonePlayer::FindPC();
}

void UIWorldMapWindow::ShowMap() {
    // Null while the map is loading, even if that of another zone has arrived.
    Asset<Template> map = _zoneMap.Result();
    Ref<ZoneMapPositionValue> value = map ? map->Root()->Get<ZoneMapPositionValue>() : nullptr;
    _contents->Object().SetActive(static_cast<bool>(value));
    // The same value means that the map is set up already. Doing it again would lose the place to
    // which the player has scrolled.
    if (!value || std::exchange(_localValue, value) == value) return;
    Element<RawImage>("localMap")->SetTexture(value->mapImage);
    FitMap();
    // A movement begun on the former map would go on over this one.
    _centring.Stop();
    _scrollView->Stop();
    _contents->SetAnchoredPosition({});
    for (const Ref<UIMapPointIcon>& icon : _placeIcons->Cards()) PlaceIcon(*icon);
    // One may have been selected on the list meanwhile.
    if (_selected) return SelectPlace(std::exchange(_selected, nullptr));
    ShowsPlayersZone() ? MoveToMyPivot() : LookAtFirstPlace();
}

void UIWorldMapWindow::FitBesidePanel() {
    Rect panel = RectTransform().AreaOf(*Element<Rectangle>("ani_list"));
    // From the left edge of the window to the right edge of the panel. With the window at -800 and
    // an open panel of 500 there, it is 500; closed, the panel lies 1000 further left, which gives
    // -500 and so a margin of 0.
    float covered = _curMapType == UIMapType::Local ? panel.x + panel.width - RectTransform().Area().x : 0;
    for (const char* key : {"scrollview", "obj_zoneobject"}) {
        Element<Rectangle>(key)->SetMargins({.left = std::max(0.0f, covered)});
    }
}

void UIWorldMapWindow::FitMap() {
    if (!_localValue) return;
    // For example, a Width of 1000 and a rate of 0.5 on a screen of 1600 by 900 give the factors
    // 1.6 and 1.8. The larger one counts, so the map is 1800 by 900 at zoom 1.
    Vector2 size{ZoneMapPositionValue::Width, ZoneMapPositionValue::Width * _localValue->heightRate};
    Vector2 screen = RectTransform().Size();
    // At the least zoom it still covers the screen.
    float scale = std::max({1.0f, screen.x / size.x, screen.y / size.y}) * _localScale;
    // Read before the size changes. The offset grows with the map: when 1800 becomes 3600, -200
    // becomes -400, which keeps the same place in the middle.
    float former = _contents->Width();
    _contents->SetSizeDelta(size * scale);
    _contents->SetAnchoredPosition(_contents->AnchoredPosition() * (size.x * scale / former));
}

void UIWorldMapWindow::SetScale(float scale) {
    if (std::exchange(_localScale, scale) == scale) return;
    FitMap();
    for (const Ref<UIMapPointIcon>& icon : _placeIcons->Cards()) icon->ShowName(scale >= ZoomWithNames);
}

Vector2 UIWorldMapWindow::ShareOnMap(Vector2 position) const {
    // Needs _localValue. The factor turns units of the world into shares of the map's width, so
    // the height is still to be divided by its rate. With a Width of 1000, scale 2, rate 0.5 and
    // the centre at (100, 100), the point (200, 150) gives (0.2, 0.1) and so the share (0.7, 0.7).
    // A point outside the map gets a share below 0 or above 1.
    Vector2 fromCenter = (position - _localValue->mapCenter) * (_localValue->scale / ZoneMapPositionValue::Width);
    return {0.5f + fromCenter.x, 0.5f + fromCenter.y / _localValue->heightRate};
}

void UIWorldMapWindow::PlaceOnMap(Rectangle& element, Vector2 position) const {
    if (!_localValue) return;
    Vector2 share = ShareOnMap(position);
    // Both anchors at the share tie the element to the map, so it keeps its place when FitMap
    // changes the size.
    element.SetAnchorMin(share);
    element.SetAnchorMax(share);
    element.SetAnchoredPosition({});
}

Vector2 UIWorldMapWindow::PivotOf(Vector2 position) const {
    Vector2 share = ShareOnMap(position);
    auto scrolled = [this, share](Axis axis) {
        float seen = Along(_scrollView->Element().Size(), axis);
        float hidden = Along(_contents->Size(), axis) - seen;
        float place = Along(share, axis) * Along(_contents->Size(), axis);
        // With 1600 of 3200 seen, a place at 1600 gives 800 / 1600 = 0.5, and one at 320 is held
        // at 0. If nothing is hidden, the division must not happen.
        return hidden > 0 ? std::clamp((place - seen / 2) / hidden, 0.0f, 1.0f) : 0;
    };
    return {scrolled(Axis::Horizontal), scrolled(Axis::Vertical)};
}

void UIWorldMapWindow::FindPivot(Vector2 position) {
    if (!_localValue) return;
    // Both names are overloaded, and the casts choose the one that the tween takes.
    constexpr auto Position = static_cast<Vector2 (ScrollView::*)() const>(&ScrollView::Position);
    constexpr auto SetPosition = static_cast<void (ScrollView::*)(Vector2)>(&ScrollView::SetPosition);
    _scrollView->Stop();
    _centring = Tween::To<Position, SetPosition>(_scrollView, PivotOf(position), 1);
}

void UIWorldMapWindow::MoveToMyPivot() {
    if (ShowsPlayersZone()) FindPivot(ZonePlayer::FindPC()->Position2D());
}

void UIWorldMapWindow::OnClickFindMyPosition() {
    Row<ZoneSettingData> zone = SceneLoader::Instance().loadZoneSettingData();
    if (!zone || !zone->ZoneUIMapViewType) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_313");
    }
    ClearSelectAll();
    // ShowsPlayersZone compares the zone that was loaded last, which does not tell whether the
    // world is shown instead, so the type is asked too. SetData moves to the character once the
    // map is there.
    if (_curMapType == UIMapType::World || !ShowsPlayersZone()) return SetData(SceneLoader::Instance().CurrentZoneId());
    MoveToMyPivot();
}

void UIWorldMapWindow::OnClickOpenList(bool open) {
    SetActive("btn_list_open", !open);
    SetActive("btn_list_close", open);
    Ref<Rectangle> panel = Element<Rectangle>("ani_list");
    // Twice its width leads beyond the notch of a phone.
    Vector2 target{open ? 0 : -2 * panel->Width(), 0};
    Tween::To<&Rectangle::AnchoredPosition, &Rectangle::SetAnchoredPosition>(panel, target, 0.25f)
        .EachFrame(Guarded([this] { FitBesidePanel(); }));
}

}
