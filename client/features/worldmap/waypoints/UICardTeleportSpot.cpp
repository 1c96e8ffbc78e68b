/*
 * Shows a saved place and asks WorldMapContents for the journey there, either by the button or by
 * two quick touches. A touch is always reported through onSelect first, which has to be set by
 * whoever makes the card.
 */
#include "client/features/worldmap/waypoints/UICardTeleportSpot.h"

#include "client/core/text/PlainText.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "engine/base/Clock.h"

namespace vanta {

REGISTER_KIND(UICardTeleportSpot, "UI/WorldMap/UICardTeleportSpot.prefab");

void UICardTeleportSpot::Init() {
    SetButtonClickHandler("btn_select", [this] { OnClickSelect(); });
    SetButtonClickHandler("btn_teleport", [this] { WorldMapContents::Instance().ReqCustomTeleport(_idx); });
}

void UICardTeleportSpot::UpdateItemData(const ListData& data) {
    const auto* entry = data.Get<WayPointEntry>();
    Object().SetActive(entry != nullptr);
    if (!entry) return;
    // The card may have been given another place. A touch on the old one must not make the next
    // touch a second one.
    if (_idx != entry->place->idx) _touchTime.reset();
    _idx = entry->place->idx;
    SetText("lbl_title", PlainText(entry->place->title));
    SetActive("obj_reddot", entry->place->IsNew);
    SetActive("obj_select", entry->isSelected);
}

void UICardTeleportSpot::OnClickSelect() {
    constexpr double DoubleTouchTime = 0.4;
    double now = Clock::GameTime();
    bool isSecond = _touchTime && now - *_touchTime < DoubleTouchTime;
    // A second touch clears the time, so a third begins anew: of touches at 0, 0.3 and 0.5 seconds
    // only the one at 0.3 travels.
    _touchTime = isSecond ? std::nullopt : std::optional(now);
    onSelect(_idx);
    if (isSecond) WorldMapContents::Instance().ReqCustomTeleport(_idx);
}

}
