#pragma once

#include "client/features/trade/TradeCardBase.h"

namespace vanta {

// A purchase or a sale of the past. Of a sale it tells the price, and what the player has got of it.
class UICardTradeHistory : public TradeCardBase {
protected:
    // An InstanceTradeItem.
    void Show(const ListData& data) override;
};

}
