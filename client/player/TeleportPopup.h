#pragma once

#include "client/core/PopupParam.h"
#include "client/data/records/Zone.h"
#include "client/ui/ClientConst.h"

namespace vanta {

// Asks whether to pay for a journey. The caller adds what it leads to, and what yes does.
inline PopupCurrencyParam TeleportPopup(const TeleportLinkData& link) {
    PopupCurrencyParam popup;
    popup.title = "UI_Teleport_PopUp_TeleportNotice_Title";
    popup.yes = "UI_Teleport_PopUp_Button_Confirm";
    popup.no = "UI_Teleport_PopUp_Button_Cancel";
    popup.currencyItemId =
        link.MoveCostType == eMoveCostType::Cash ? ClientConst::DIA_ITEMID : ClientConst::GOLD_ITEMID;
    popup.currencyInfo = "UI_Teleport_PopUp_TeleportCost_SubDesc";
    popup.amount = link.CostValue;
    return popup;
}

}
