#pragma once

#include "client/features/trade/TradeCardBase.h"

namespace vanta {

// Whether an item has been bought, or why not.
class UICardTradeBuyResult : public TradeCardBase {
protected:
    // A TradeBuyResult.
    void Show(const ListData& data) override;
};

}
