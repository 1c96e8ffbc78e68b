#pragma once

#include <functional>

#include "client/features/trade/TradeCardBase.h"

namespace vanta {

// One of several items that the player is about to buy.
class UICardTradeMultiDecision : public TradeCardBase {
public:
    std::function<void(const TradeItemPtr&)> onSelect;
    std::function<void(const TradeItemPtr&)> onDelete;
    std::function<bool(const TradeItemPtr&)> isSelected;

    void ShowMark() { SetActive("obj_selected", _offer && isSelected(_offer)); }

protected:
    void Init() override;
    // An InstanceTradeItem.
    void Show(const ListData& data) override;

private:
    TradeItemPtr _offer;
};

}
