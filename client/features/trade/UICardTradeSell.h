#pragma once

#include <functional>

#include "client/features/trade/TradeCardBase.h"

namespace vanta {

// What the player offers, with what can be done about it: withdraw it while it is on sale, collect what it has brought,
// or take back or offer anew what nobody has bought.
class UICardTradeSell : public TradeCardBase {
public:
    std::function<void(const TradeItemPtr&)> onReRegistration;
    std::function<void(const TradeItemPtr&)> onCheckPrice;

protected:
    void Init() override;
    // An InstanceTradeItem.
    void Show(const ListData& data) override;

private:
    void ShowState();

    TradeItemPtr _offer;
};

}
