/*
 * Shows a place in the list beside a zone's map, with its name, its kind and whether it is
 * bookmarked. The toggle carries the selection, and btn_select is visible only while it is on.
 * Bookmarks are read from WorldMapContents again at each change, not kept here.
 */
#include "client/features/worldmap/places/UICardZoneSpot.h"

#include "client/data/records/Zone.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/places/PlaceKind.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UICardZoneSpot, "UI/WorldMap/UICardZoneSpot.prefab");

void UICardZoneSpot::Init() {
    SetToggleChangeHandler("toggle", [this](bool isOn) {
        SetActive("btn_select", isOn);
        ToggleChange(isOn);
    });
    // Switches the toggle and not the button, so that the toggle's handler hides the button and
    // passes the change on.
    SetButtonClickHandler("btn_select", [this] { selectToggle()->SetOn(false); });
    auto bookmark = [this] {
        if (_place) WorldMapContents::Instance().ToggleBookMark(*_place);
    };
    SetButtonClickHandler("btn_favorite", UIBaseFunction::OncePerDoubleTap(bookmark));
    ListenUntilDestroyed(WorldMapContents::Instance().OnBookMarksChanged, [this] { ShowFavorite(); });
}

void UICardZoneSpot::UpdateItemData(const ListData& data) {
    _place = data.Get<TeleportLinkData>();
    Object().SetActive(static_cast<bool>(_place));
    if (!_place) return;
    SetText("lbl_areaname", UIUtil::ToAreaFullName(*_place));
    ShowPlaceKind(*this, _place->MovePointUiType);
    ShowFavorite();
}

void UICardZoneSpot::ShowFavorite() {
    // The event of the bookmarks reaches empty cards too, so there may be no place.
    SetActive("obj_favorite", _place && WorldMapContents::Instance().IsBookMarked(*_place));
}

}
