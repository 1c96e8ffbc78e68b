#include "client/features/worldmap/waypoints/UIPopupWayPointMove.h"

#include "client/core/text/Localization.h"
#include "client/data/records/Zone.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIPopupWayPointMove, "UI/WorldMap/UIPopupWayPointMove.prefab");

void UIPopupWayPointMove::Init() {
    SetCloseButton("btn_no");
    SetButtonClickHandler("btn_yes", [this] { OnClickYes(); });
}

void UIPopupWayPointMove::SetData(const TeleportLinkData& place) {
    _place = &place;
    SetText("lbl_body", Localization::Format("UI_Featured_WorldMap_Teleport", UIUtil::ToAreaFullName(place)));
    SetText("lbl_cost", Format("{0:N0}", place.CostValue));
}

void UIPopupWayPointMove::OnClickYes() {
    if (!_place) return;
    Row<TeleportLinkData> place = _place;
    Close();
    UIManager& ui = UIManager::Instance();
    if (!UIUtil::CheckBalance(ePriceType::Gold, place->CostValue)) return ui.ShowSystemMessageLocalized("돈없음");
    WorldMapContents::ReqFixedTeleport(place->Id);
    ui.CloseUI<UIWorldMapWindow>();
}

}
