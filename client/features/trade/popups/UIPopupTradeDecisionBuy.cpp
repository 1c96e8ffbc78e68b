/*
 * Shows an offer with its recent prices, either with a button to buy it or only to look. Both ways
 * in fill the popup through SetItemData; ShowPrices then changes the title and hides the button.
 * Buying goes through the Buy method of the base, which closes this popup once the results popup
 * is shown.
 */
#include "client/features/trade/popups/UIPopupTradeDecisionBuy.h"

#include <utility>

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIPopupTradeDecisionBuy, "UI/Trade/UIPopupTradeDecisionBuy.prefab");

void UIPopupTradeDecisionBuy::Open(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices,
                                   std::function<void()> onClosed) {
    UIManager::Instance().ShowUI<UIPopupTradeDecisionBuy>(
        [=, onClosed = std::move(onClosed)](UIPopupTradeDecisionBuy& popup) {
            popup._onClosed = onClosed;
            popup.SetItemData(offer, prices);
        });
}

void UIPopupTradeDecisionBuy::ShowPrices(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices) {
    UIManager::Instance().ShowUI<UIPopupTradeDecisionBuy>([=](UIPopupTradeDecisionBuy& popup) {
        popup.SetItemData(offer, prices);
        popup.SetText("txt_title", Localization::Get("UI_Trade_Prices"));
        // Hidden after SetItemData, which leaves the button alone; _onClosed is not set on this
        // path.
        popup.SetActive("btnOK", false);
    });
}

void UIPopupTradeDecisionBuy::Init() {
    TradeItemDetailPopup::Init();
    SetCloseButton("btnClose");
    SetCloseButton("btnCancel", eUISoundType::cancelBtnClick);
    SetButtonClickHandler("btnOK", [this] { Buy({_offer}); });
}

// Hangs on hiding rather than on a button, so that it runs after buying as well as after
// cancelling.
void UIPopupTradeDecisionBuy::OnHide() {
    if (_onClosed) _onClosed();
}

void UIPopupTradeDecisionBuy::SetItemData(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices) {
    _offer = offer;
    SetPrices(prices);
    ShowItem(std::make_shared<InstanceItem>(*offer));
    ShowBuyPrice(*this, offer->price);
}

}
