#pragma once

#include <functional>

#include "client/features/trade/TradeItems.h"
#include "client/features/trade/popups/TradeItemDetailPopup.h"

namespace vanta {

// Asks whether to buy what another player offers; or only tells what items like the player's own have cost lately.
class UIPopupTradeDecisionBuy : public TradeItemDetailPopup {
public:
    // `onClosed` runs whatever the player has decided.
    static void Open(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices, std::function<void()> onClosed);
    // Only to look, without a button to buy.
    static void ShowPrices(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices);

protected:
    void Init() override;
    void OnHide() override;

private:
    void SetItemData(const TradeItemPtr& offer, const SC_TradeItemPriceCheck& prices);

    TradeItemPtr _offer;
    std::function<void()> _onClosed;
};

}
