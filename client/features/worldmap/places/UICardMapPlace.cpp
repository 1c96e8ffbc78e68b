/*
 * Puts the selected place's card beside its icon on the map and carries out its buttons: bookmark,
 * information, walking and teleporting. SetData gives the card its place, and until then the
 * handlers that need one do nothing. A bookmark is not drawn by the click itself: the click
 * changes WorldMapContents, whose event then calls Refresh.
 */
#include "client/features/worldmap/places/UICardMapPlace.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/records/Zone.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/places/PlaceKind.h"
#include "client/features/worldmap/places/UIPopupMapAreaInfo.h"
#include "client/player/TeleportPopup.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardMapPlace, "UI/WorldMap/UICardMapPlace.prefab");

void UICardMapPlace::Init() {
    SetButtonClickHandler(
        "btnClose",
        [] {
            // The card does not hide itself. The map clears its selection, if it is open.
            if (Ref<UIWorldMapWindow> map = UIManager::Find<UIWorldMapWindow>()) map->ClearSelectAll();
        },
        eUISoundType::closeBtnClick);
    auto bookmark = [this] {
        if (_place) WorldMapContents::Instance().ToggleBookMark(*_place);
    };
    // Toggling twice would undo the bookmark, so a double tap counts as one.
    SetButtonClickHandler("btn_bookmark", UIBaseFunction::OncePerDoubleTap(bookmark));
    SetButtonClickHandler("btn_info", [this] { OnClickInfo(); });
    SetButtonClickHandler("btn_move", [this] { OnClickMove(); });
    SetButtonClickHandler("btn_teleport", [this] { OnClickTeleport(); });
    // The same bookmark can be changed elsewhere, such as on a UICardZoneSpot, and this keeps both
    // in step.
    ListenUntilDestroyed(WorldMapContents::Instance().OnBookMarksChanged, [this] { Refresh(); });
}

void UICardMapPlace::SetData(const TeleportLinkData& place, Ref<SceneObject> icon) {
    constexpr Vector3 BesideIcon{256, 0, 0};
    _place = &place;
    Object().SetParent(icon, Placing::KeepLocal);
    // Counted from the icon, which is the parent now, so the card stays 256 units beside it when
    // the map moves.
    Object().SetLocalPosition(BesideIcon);
    SetText("lbl_title", UIUtil::ToAreaFullName(place));
    UIUtil::Interactable(Element<Button>("btn_info"), place.MovePointUiType == eMovePointUiType::Field);
    // Walking is offered only within the zone where the player is; other zones need the teleport.
    UIUtil::Interactable(Element<Button>("btn_move"), place.ZoneId == SceneLoader::Instance().CurrentZoneId());
    Refresh();
}

// Also runs when a bookmark changes before the card has a place, hence the check.
void UICardMapPlace::Refresh() {
    if (!_place) return;
    SetActive("obj_bookmark_on", WorldMapContents::Instance().IsBookMarked(*_place));
    ShowPlaceKind(*this, _place->MovePointUiType);
}

void UICardMapPlace::OnClickInfo() const {
    if (!_place) return;
    // The popup gets the place as it is at the click, so a later SetData on this card does not
    // change what it shows.
    UIManager::Instance().ShowUI<UIPopupMapAreaInfo>(
        [place = _place](UIPopupMapAreaInfo& popup) { popup.SetData(*place); });
}

void UICardMapPlace::OnClickMove() const {
    constexpr float ArriveDistance = 3;
    if (!_place) return;
    // The link names a zone and a key; the point to walk to is in TeleportData. Without that row
    // nothing happens and the map stays open.
    const auto& points = DataManager::Get<LoaderTeleportData>();
    Row<TeleportData> point = points.GetTeleportData(_place->ZoneId, _place->TeleportKey);
    if (!point) return;
    bool isOnTheWay = ZonePlayer::Instance().AutoPlay().SendToArea(point->center, ArriveDistance, false, nullptr);
    // The map closes only once the walk has begun, so that a refusal leaves the player where the
    // choice was made.
    if (isOnTheWay) UIManager::Instance().CloseUI<UIWorldMapWindow>();
}

void UICardMapPlace::OnClickTeleport() const {
    if (!_place) return;
    PopupCurrencyParam question = TeleportPopup(*_place);
    question.body = Localization::Format("UI_Featured_WorldMap_Teleport", UIUtil::ToAreaFullName(*_place));
    // Keeps the id and not the card, since the card may show another place, or be gone, when the
    // player answers.
    question.onYes = [id = _place->Id] { WorldMapContents::ReqFixedTeleport(id); };
    // Whoever has too little is told so.
    question.canInteractNotEnough = true;
    UIManager::Instance().ShowPopup(std::move(question));
}

}
