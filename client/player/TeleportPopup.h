#pragma once

#include "client/core/PopupParam.h"
#include "client/core/item/ItemUtil.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"

namespace vanta {

// Asks whether to pay for a journey. The caller adds what it leads to, and what yes does.
inline PopupCurrencyParam TeleportPopup(const TeleportLinkData& link) {
    PopupCurrencyParam popup;
    popup.title = "UI_Teleport_PopUp_TeleportNotice_Title";
    popup.yes = "UI_Teleport_PopUp_Button_Confirm";
    popup.no = "UI_Teleport_PopUp_Button_Cancel";
    auto [currency, amount] = LoaderTeleportLinkData::PriceOf(link);
    popup.currencyItemId = ItemUtil::GetCurrencyItemId(currency);
    popup.currencyInfo = "UI_Teleport_PopUp_TeleportCost_SubDesc";
    popup.amount = amount;
    return popup;
}

}
