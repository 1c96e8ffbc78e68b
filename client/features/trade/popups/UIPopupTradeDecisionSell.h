#pragma once

#include "client/features/trade/TradeItems.h"
#include "client/features/trade/popups/TradeItemDetailPopup.h"
#include "client/ui/widgets/AmountPicker.h"

namespace vanta {

// Asks how many of an item the player wants to offer, and for what price; or whether to renew an offer that has
// expired, which keeps its count and price.
class UIPopupTradeDecisionSell : public TradeItemDetailPopup {
public:
    static void Open(const ItemPtr& item, const SC_TradeItemPriceCheck& prices);
    static void Open(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices);

protected:
    void Init() override;
    void OnShow() override;

private:
    void SetItemData(const ItemPtr& item);
    void SetItemData(const TradeItemPtr& offer);
    void RefreshInfo();
    int64_t GetCommission() const { return int64_t{_price} * _commisionRate; }
    void ShowKeyPadForPrice();
    // Otherwise a message says why not.
    bool CanSell() const;
    void OnClickOK();

    // One of the two.
    ItemPtr _item;
    TradeItemPtr _offer;
    Ref<AmountPicker> _amount;
    // For all of them together.
    int _price = 0;
    // In gold, for each diamond of the price.
    int _commisionRate = 0;
};

}
