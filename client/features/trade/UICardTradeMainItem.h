#pragma once

#include <functional>

#include "client/features/trade/TradeCardBase.h"

namespace vanta {

// A bookmark: an item, and the lowest price at which it is offered.
class UICardTradeMainItem : public TradeCardBase {
public:
    std::function<void(const TradeSummaryPtr&)> onOpen;

protected:
    void Init() override;
    // An InstanceTradeSummary.
    void Show(const ListData& data) override;

private:
    void OnClickItem() const { onOpen(TradeSummaryPtr(_bookmark)); }
    void OnDetailItemPopup();

    TradeSummaryPtr _bookmark;
};

}
