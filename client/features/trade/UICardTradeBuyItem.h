#pragma once

#include <functional>

#include "client/features/trade/TradeCardBase.h"

namespace vanta {

// What another player offers. A touch on it leads to buying it alone; its tick puts it into the basket.
class UICardTradeOffer : public TradeCardBase {
public:
    std::function<void(const TradeItemPtr&)> onSelect;

    // Whether it is in the basket. The mark of a touch goes out.
    void ShowTick();

protected:
    void Init() override;
    // An InstanceTradeItem.
    void Show(const ListData& data) override;

    const InstanceTradeItem& Offer() const { return *_offer; }

private:
    TradeItemPtr _offer;
};

// One piece of equipment.
class UICardTradeBuyItem : public UICardTradeOffer {
protected:
    void Show(const ListData& data) override;
};

// Anything else, which may be a whole stack.
class UICardTradeBuyItemConsume : public UICardTradeOffer {
protected:
    void Show(const ListData& data) override;
};

}
