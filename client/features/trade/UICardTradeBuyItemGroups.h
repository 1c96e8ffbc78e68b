#pragma once

#include <functional>

#include "client/features/trade/TradeCardBase.h"

namespace vanta {

// All offers of an item, or of one of its enchant levels: how many there are, and from what price on.
class UICardTradeBuyItemGroups : public TradeCardBase {
public:
    std::function<void(const TradeSummaryPtr&)> onSelect;

protected:
    void Init() override;
    // An InstanceTradeSummary.
    void Show(const ListData& data) override;

private:
    TradeSummaryPtr _summary;
};

}
