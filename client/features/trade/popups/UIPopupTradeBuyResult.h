#pragma once

#include <functional>
#include <vector>

#include "client/features/trade/TradeItems.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Buys items of the exchange, and reveals one after the other whether that has worked.
class UIPopupTradeBuyResult : public UIBase {
public:
    // Opens it and buys them, unless a message says why that is not possible.
    static bool Buy(const TradeItems& items, std::function<void()> onShown);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void SetData(std::vector<TradeBuyResult> results);

protected:
    void Init() override;
    void OnShow() override;

private:
    static bool CanBuy(const TradeItems& items);
    // What has worked comes first, with the rarest at the head.
    static void SortBuyResultItems(std::vector<TradeBuyResult>& results);
    Routine Reveal(std::vector<TradeBuyResult> results);

    Ref<ReusableScrollRect> _list;
    RoutineHandle _revealing;
};

}
