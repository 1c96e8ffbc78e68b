/*
 * Shows a place with its kind and name, and reports touches on it to onClick.
 */
#include "client/features/worldmap/UIMapPointIcon.h"

#include "client/data/records/Zone.h"
#include "client/features/worldmap/places/PlaceKind.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIMapPointIcon, "UI/WorldMap/UIMapPointIcon.prefab");

void UIMapPointIcon::SetData(const TeleportLinkData& place) {
    // Only the address is kept, so the record must outlive the icon or be replaced by another
    // SetData.
    _place = &place;
    ShowPlaceKind(*this, place.MovePointUiType);
    SetText("lbl_name", UIUtil::ToAreaFullName(place));
}

void UIMapPointIcon::SetSelect(bool isSelected) {
    SetActive("obj_select", isSelected);
    SetActive("lbl_name", !isSelected);
}

void UIMapPointIcon::Init() {
    SetButtonClickHandler("btn_icon", [this] {
        if (_place && onClick) onClick(*_place);
    });
}

}
