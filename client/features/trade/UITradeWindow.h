#pragma once

#include <functional>
#include <vector>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/trade/TradeBookmarkMenu.h"
#include "client/features/trade/TradeBuyMenu.h"
#include "client/features/trade/TradeHistoryMenu.h"
#include "client/features/trade/TradeSellMenu.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"

namespace vanta {

// The exchange, in four menus: what others offer, what the player offers, earlier trades, and bookmarks. Closing it
// empties the basket, so it asks first.
class UITradeWindow : public UIBase, public ITopBar {
public:
    // Opens it, unless no character of the player has reached its level: a message says so. With an item it shows that
    // item's offers.
    static void Open(int itemId = 0);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }

    // True if it has closed. Otherwise the player is asked, and `action` runs once it has closed after all.
    bool OnCheckCloseWindowTrade(std::function<void()> action = nullptr);
    void ShortcutsTrade(int itemId);
    // Something of the player's has been sold, or has expired.
    void UpdateSales();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void OnClickCategory(eTradeMenu menu);
    void ShowMenu(eTradeMenu menu);
    // Not by a touch on its tab.
    void ShowBuyMenu();
    void OpenBookmark(const TradeSummaryPtr& bookmark);
    void UpdateUI();
    // The player may have closed the popup that tells of them.
    static void SetBuyResult(const std::vector<TradeBuyResult>& results, const HiddenOutcome& outcome);
    void ShowSellMark();

    eTradeMenu _menu = eTradeMenu::Buy;
    Ref<TradeBuyMenu> _buy;
    Ref<TradeSellMenu> _sell;
    Ref<TradeHistoryMenu> _history;
    Ref<TradeBookmarkMenu> _bookmarks;
};

}
