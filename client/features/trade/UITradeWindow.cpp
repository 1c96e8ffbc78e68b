/*
 * Shows one of four menus of the exchange at a time and keeps the red dots on its tabs up to date.
 * ShowMenu records the choice in _menu and makes just that menu's object active; UpdateUI later
 * reads _menu to redraw the list in view when TradeContents reports a change. OnShow empties the
 * basket, sets up the listeners and starts in the buying menu. While the basket holds something,
 * the top bar and the back button lead to a question before the window closes.
 */
#include "client/features/trade/UITradeWindow.h"

#include <utility>

#include "client/core/util/BitFlag.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/popups/UIPopupTradeBuyResult.h"
#include "client/features/trade/popups/UIPopupTradeSearch.h"
#include "client/features/trade/popups/UIPopupTradeSearchOption.h"
#include "client/net/NetworkManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"

namespace vanta {

REGISTER_KIND(UITradeWindow, "UI/Trade/UITradeWindow.prefab");

namespace {

using Mark = RedDotManager::TradeMenuType;

// Acts only if the refresh concerns the exchange and the selling mark is set. A window that is not
// open is left alone, so no list is requested for it.
const RefreshRedDots::Step refreshSales(RefreshRedDots::Trade, [](eRedDotFlag flag) {
    if (!BitFlag::Is(flag, eRedDotFlag::Trade) || !RedDotManager::Instance().IsDirtyTrade(Mark::Sell)) return;
    if (Ref<UITradeWindow> window = UIManager::Instance().GetActiveUI<UITradeWindow>()) window->UpdateSales();
});

constexpr int LevelTooLow = 321;

constexpr std::pair<const char*, eTradeMenu> Menus[] = {
    {"tgl_buy", eTradeMenu::Buy},
    {"tgl_sell", eTradeMenu::Sell},
    {"tgl_accountNhistory", eTradeMenu::AccountsHistory},
    {"tgl_bookmark", eTradeMenu::Bookmark},
};

}

// A level equal to the required one is enough. Without an item, or with an id of 0 or less, no
// search is started and the window stays on what OnShow has set up.
void UITradeWindow::Open(int itemId) {
    int level = DataManager::Get<LoaderConstantConfig>().Expect("TradeUnlockLevel").Value1;
    if (GamePlayer::Get().TopLevel() < level) {
        return UIManager::Instance().ShowSystemMessage(LevelTooLow, {Format("{0}", level)});
    }
    UIManager::Instance().ShowUI<UITradeWindow>([itemId](UITradeWindow& window) {
        if (itemId > 0) window.ShortcutsTrade(itemId);
    });
}

void UITradeWindow::SetTopBar() {
    UITopStateBar::SetMenu(ScreenContentsType::Trade, this, Guarded([this] { OnCheckCloseWindowTrade(); }));
}

void UITradeWindow::Init() {
    IsUseBackButton = true;
    _buy = Element<TradeBuyMenu>("obj_buy");
    _sell = Element<TradeSellMenu>("obj_sell");
    _history = Element<TradeHistoryMenu>("obj_accountNhistory");
    _bookmarks = Element<TradeBookmarkMenu>("obj_bookmark");
    _bookmarks->onOpen = [this](const TradeSummaryPtr& bookmark) { OpenBookmark(bookmark); };
    // Each handler keeps its own copy of the menu, since the loop variable is gone by the time a
    // tab is touched.
    for (auto [key, menu] : Menus) SetTabHandler(key, [this, menu] { OnClickCategory(menu); });
}

void UITradeWindow::OnShow() {
    TradeContents& trade = TradeContents::Instance();
    // Offers left in the basket from an earlier showing would otherwise make closing ask about
    // them.
    trade.ClearBasket();
    SetTopBar();
    ListenWhileShown(trade.OnChanged, [this](eTradeMenu menu) {
        // Proceeds may arrive after the player has left their menu.
        ShowSellMark();
        // A change in a menu that is out of view needs no redraw here; only the selling mark above
        // is brought up to date for it.
        if (menu == _menu) UpdateUI();
    });
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] {
        if (_menu == eTradeMenu::Sell) UpdateUI();
    });
    // The mark on the history tab is of use only while the player is looking at another menu.
    ListenWhileShown(trade.OnCalculated, [this] { SetActive("rdt_history", _menu != eTradeMenu::AccountsHistory); });
    ListenWhileShown(trade.OnBuyResult, [](const std::vector<TradeBuyResult>& results, const HiddenOutcome& outcome) {
        SetBuyResult(results, outcome);
    });
    ShowSellMark();
    SetActive("rdt_history", RedDotManager::Instance().IsDirtyTrade(Mark::Account));
    ShowBuyMenu();
    // ShowBuyMenu only switches the tab and the objects, so the menu has to be opened separately.
    _buy->Open();
}

void UITradeWindow::OnHide() {
    _sell->ForgetNewItems();
    // The manager may no longer exist when the window is hidden, and asking for Instance would
    // then be wrong. The two search popups are closed along with the window they were opened for.
    if (UIManager* windows = UIManager::Existing()) {
        RedDotManager::RefreshMenuUI(eRedDotFlag::Trade);
        windows->CloseUI<UIPopupTradeSearch>();
        windows->CloseUI<UIPopupTradeSearchOption>();
    }
}

// With an empty basket `back` stays as it came and the press takes its usual course. Otherwise the
// question has taken over the press, and both flags are cleared.
void UITradeWindow::OnStackBackBtn(BackButton& back) {
    if (TradeContents::Instance().LstWishItemInfo().empty()) return;
    OnCheckCloseWindowTrade();
    back = {false, false};
}

// With an empty basket `action` does not run: the caller gets true and goes on by itself. It runs
// only after the player has confirmed, and never if the question is declined.
bool UITradeWindow::OnCheckCloseWindowTrade(std::function<void()> action) {
    if (TradeContents::Instance().LstWishItemInfo().empty()) {
        Close();
        return true;
    }
    PopupYesNoParam question{.title = "OBRANTIX_IVENTORY_BAG_WARNING",
                             .body = "UI_Trade_DeleteBasket",
                             .yes = "UI_Common_Confirm",
                             .no = "UI_Common_Cancel"};
    question.onYes = Guarded([this, action = std::move(action)] {
        // A local copy, so that running it after Close does not depend on the captures of this
        // handler still being there.
        auto next = action;
        Close();
        if (next) next();
    });
    UIManager::Instance().ShowPopup(std::move(question));
    return false;
}

void UITradeWindow::OnClickCategory(eTradeMenu menu) {
    // Sets _menu before the menu opens, so that a change reported during the opening is already
    // matched against the new menu.
    ShowMenu(menu);
    switch (menu) {
        case eTradeMenu::Buy:
            return _buy->Open();
        case eTradeMenu::Sell:
            return _sell->Open();
        case eTradeMenu::AccountsHistory:
            SetActive("rdt_history", false);
            return _history->Open();
        default:
            return _bookmarks->Open();
    }
}

void UITradeWindow::ShowMenu(eTradeMenu menu) {
    _menu = menu;
    _buy->Object().SetActive(menu == eTradeMenu::Buy);
    _sell->Object().SetActive(menu == eTradeMenu::Sell);
    _history->Object().SetActive(menu == eTradeMenu::AccountsHistory);
    _bookmarks->Object().SetActive(menu == eTradeMenu::Bookmark);
}

void UITradeWindow::ShowBuyMenu() {
    Element<Toggle>("tgl_buy")->SetOnSilently(true);
    ShowMenu(eTradeMenu::Buy);
}

void UITradeWindow::OpenBookmark(const TradeSummaryPtr& bookmark) {
    ShowBuyMenu();
    _buy->OpenOn(bookmark);
}

void UITradeWindow::ShortcutsTrade(int itemId) {
    ShowBuyMenu();
    _buy->SearchFor(itemId);
}

// The mark is refreshed whichever menu is in view, but the list is requested only if the player is
// looking at it.
void UITradeWindow::UpdateSales() {
    ShowSellMark();
    if (_menu == eTradeMenu::Sell) TradeContents::Instance().ReqSellList();
}

void UITradeWindow::SetBuyResult(const std::vector<TradeBuyResult>& results, const HiddenOutcome& outcome) {
    UIManager& windows = UIManager::Instance();
    // A popup that is already open listens to the same event and takes the results itself.
    if (results.empty() || windows.GetActiveUI<UIPopupTradeBuyResult>()) return;
    windows.ShowUI<UIPopupTradeBuyResult>(
        [results, outcome](UIPopupTradeBuyResult& popup) { popup.SetData(results, outcome); });
}

void UITradeWindow::ShowSellMark() {
    // Either of the two is enough: a sale or expiry marked by the red dots, or something still
    // waiting in TradeContents.
    bool isLit = RedDotManager::Instance().IsDirtyTrade(Mark::Sell) || TradeContents::Instance().HasWaiting();
    SetActive("rdt_sell", isLit);
}

void UITradeWindow::UpdateUI() {
    switch (_menu) {
        case eTradeMenu::Buy:
            return _buy->SetBuyList();
        case eTradeMenu::Sell:
            return _sell->SetSellList();
        case eTradeMenu::AccountsHistory:
            return _history->SetShowAccountHistoryList();
        default:
            return _bookmarks->SetBookmarkList();
    }
}

}
