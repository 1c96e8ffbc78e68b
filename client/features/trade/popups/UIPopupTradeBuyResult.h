#pragma once

#include <functional>
#include <vector>

#include "client/features/trade/TradeItems.h"
#include "client/net/AwaitedReply.h"
#include "client/ui/HiddenOutcome.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Buys items of the exchange, and reveals one after the other whether that has worked.
class UIPopupTradeBuyResult : public UIBase {
public:
    // Opens it and buys them, unless a message says why that is not possible.
    static bool Buy(const TradeItems& items, std::function<void()> onShown);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void SetData(std::vector<TradeBuyResult> results, HiddenOutcome outcome = {});
    // The bag tells by itself what was bought.
    static void TellOfFailures(const std::vector<TradeBuyResult>& results);

protected:
    void Init() override;
    void OnShow() override;

private:
    void Await(AwaitedReply reply);
    static bool CanBuy(const TradeItems& items);
    // What has worked comes first, with the rarest at the head.
    static void SortBuyResultItems(std::vector<TradeBuyResult>& results);
    Routine Reveal(std::vector<TradeBuyResult> results, HiddenOutcome outcome);

    Ref<ReusableScrollRect> _list;
    // Until the results are there.
    AwaitedReply _reply;
    RoutineHandle _revealing;
};

}
