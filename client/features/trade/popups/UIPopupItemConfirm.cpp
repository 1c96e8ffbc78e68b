/*
 * Shows the offer's title and icon, and on confirmation asks TradeContents to withdraw it and
 * closes without waiting for the outcome.
 */
#include "client/features/trade/popups/UIPopupItemConfirm.h"

#include "client/features/trade/TradeCardBase.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/popups/TradeItemDetailPopup.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIPopupItemConfirm, "UI/Trade/UIPopupItemConfirm.prefab");

void UIPopupItemConfirm::Open(const TradeItemPtr& offer) {
    UIManager::Instance().ShowUI<UIPopupItemConfirm>([offer](UIPopupItemConfirm& popup) { popup.SetData(offer); });
}

void UIPopupItemConfirm::Init() {
    Element<UICardItemSlot>("icon")->SetUp(TradeCardBase::TRADE_OFFER_ATTR);
    SetCloseButton("btnCancel");
    SetButtonClickHandler("btnOK", [this] {
        if (!_offer) return;
        // False only withdraws the offer; the selling popup passes true to renew one.
        TradeContents::Instance().ReqCacelTrade(_offer, false);
        Close();
    });
}

void UIPopupItemConfirm::SetData(const TradeItemPtr& offer) {
    _offer = offer;
    // The title and the slot work on an inventory item, so one is built from the offer for
    // display.
    auto item = std::make_shared<InstanceItem>(*offer);
    TradeItemDetailPopup::ShowTitle(*this, *item);
    Element<UICardItemSlot>("icon")->SetData(item);
}

}
