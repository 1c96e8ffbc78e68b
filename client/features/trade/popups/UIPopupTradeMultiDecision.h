#pragma once

#include <string>

#include "client/features/trade/TradeItems.h"
#include "client/features/trade/popups/TradeItemDetailPopup.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Asks whether to buy several items at once: those that are ticked in a list, or the whole basket. Each can be removed.
class UIPopupTradeMultiDecision : public TradeItemDetailPopup {
public:
    void SetItemData(const TradeItems& items, bool isBasket, const SC_TradeItemPriceCheck& prices);

    // "Buy 3"; without a number if it is 0.
    static std::string BuyAllText(int count);

protected:
    void Init() override;

private:
    void ShowList();
    // What is ticked in a list is all of one kind, so only the mark moves. What the basket holds may be anything: the
    // item is shown at once, and its prices when they arrive.
    void Select(const TradeItemPtr& item);
    void OnClickCard(const TradeItemPtr& item);
    void OnDeleteCard(const TradeItemPtr& item);

    TradeItems _items;
    TradeItemPtr _selected;
    bool _isBasket = false;
    Ref<ReusableScrollRect> _list;
};

}
