#pragma once

#include <cstdint>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/trade/TradeItems.h"
#include "client/protocol/Trade.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What the popups have in common that ask about an item of the exchange: all about it, and what it has cost lately,
// over a day, a week or a month.
class TradeItemDetailPopup : public UIBase {
public:
    using ItemPtr = InventoryManager::ItemPtr;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetPrices(const SC_TradeItemPriceCheck& prices);

    // "[Rare] / Weapon", and below it the name, in the colour of its rank. Also for other popups.
    static void ShowTitle(UIBase& popup, const InstanceItem& item);

protected:
    void Init() override;
    // One without a row is left out.
    void ShowItem(const ItemPtr& item);
    // For those with BuyPrice.frame: the price, and the player's diamonds, marked if they do not suffice.
    static void ShowBuyPrice(UIBase& popup, int64_t price);
    // Closes once the popup with the results covers the window below: a further click must not reach its offers.
    void Buy(const TradeItems& items);

private:
    void ShowPeriod();
    // The average prices of the days before, and of today.
    void DrawLineGraph(const SC_TradeItemPriceCheck& prices);

    OrderedMap<eTradePricePeriod, TradePriceInfoPacket> _priceInfo;
    eTradePricePeriod _period = eTradePricePeriod::Daily;
};

}
