/*
 * Asks the server to rename a saved place, which it keeps by its number and not by its row.
 * SetData has to come after Init, which finds the input field.
 */
#include "client/features/worldmap/waypoints/UIPopupWayPointEdit.h"

#include "client/features/worldmap/WorldMapContents.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIPopupWayPointEdit, "UI/WorldMap/UIPopupWayPointEdit.prefab");

void UIPopupWayPointEdit::Init() {
    SetCloseButton("btn_no");
    SetButtonClickHandler("btn_yes", [this] { OnClickYes(); });
    _input = Element<InputField>("input");
    _input->filter = UIUtil::FilterInput;
    _input->trimmed = true;
    _input->characterLimit = WorldMapContents::MostTitleLetters;
}

void UIPopupWayPointEdit::SetData(const InstanceTeleport& place) {
    _idx = place.idx;
    _input->SetText(place.title);
}

void UIPopupWayPointEdit::OnClickYes() {
    // Looked up again, since the place may have been deleted while the popup was open.
    WayPoint place = WorldMapContents::Instance().FindWayPoint(_idx);
    // Sends nothing and stays open if the name is empty or unchanged.
    if (!place || _input->Text().empty() || _input->Text() == place->title) return;
    WorldMapContents::ReqModifyWayPoint(_idx, _input->Text());
    Close();
}

}
