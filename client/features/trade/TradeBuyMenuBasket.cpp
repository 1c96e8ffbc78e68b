// What the player ticks and buys.

#include <algorithm>
#include <iterator>
#include <utility>

#include "client/features/trade/TradeBuyMenu.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UICardTradeBuyItem.h"
#include "client/features/trade/popups/UIPopupTradeDecisionBuy.h"
#include "client/features/trade/popups/UIPopupTradeMultiDecision.h"
#include "client/ui/LateWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

constexpr ptrdiff_t AutoSelected = 5;

}

// Offers in the basket that belong to another list are left out. The order is that of _offers,
// which decides whose price CheckPrices asks for.
TradeItems TradeBuyMenu::Selected() const {
    TradeItems selected;
    std::ranges::copy_if(_offers, std::back_inserter(selected),
                         [](const TradeItemPtr& offer) { return TradeContents::Instance().IsInBasket(offer->serial); });
    return selected;
}

void TradeBuyMenu::ShowBasket() {
    // The two numbers differ: with three offers in the basket and one of them in sight,
    // lbl_autocount shows 3 and lbl_buy is made for 1.
    int inBasket = static_cast<int>(TradeContents::Instance().LstWishItemInfo().size());
    SetText("lbl_autocount", std::to_string(inBasket));
    UIUtil::Interactable(Element<Button>("btn_basket"), inBasket > 0);
    int selected = static_cast<int>(Selected().size());
    SetText("lbl_buy", UIPopupTradeMultiDecision::BuyAllText(selected));
    UIUtil::Interactable(Element<Button>("btnBuy"), selected > 0);
    for (const Ref<ReusableScrollRect>& list : {_items, _consumables}) {
        for (const auto& card : list->reusableContent().GetSlotObjectList<UICardTradeOffer>()) card->ShowTick();
    }
}

void TradeBuyMenu::OnClickAutoSelect() {
    // Takes the first five in the order shown, or fewer: of eight offers five, of three offers
    // three. AddToBasket skips what is in the basket already.
    TradeItems first(_offers.begin(), _offers.begin() + std::min(AutoSelected, std::ssize(_offers)));
    for (const TradeItemPtr& offer : first) TradeContents::Instance().AddToBasket(offer);
}

TradeBuyMenu::Wanted TradeBuyMenu::Single(const TradeItemPtr& offer) const {
    return [this, offer] {
        // Compared by serial, as a new reply puts new objects in _offers for the same offers.
        bool isInSight = std::ranges::count(_offers, offer->serial, &TradeItemPacket::serial) > 0;
        return isInSight ? TradeItems{offer} : TradeItems();
    };
}

void TradeBuyMenu::CheckPrices(const Wanted& wanted, bool isBasket) {
    // Evaluated now to learn whose price to ask for, and again when the reply comes.
    TradeItems items = wanted();
    if (items.empty()) return;
    // The mark of an earlier touch goes out.
    ShowBasket();
    TradeItemKey asked = KeyOf(*items.front());
    auto offer = Guarded([=, this, popup = LateWindow::Ask()](const SC_TradeItemPriceCheck& prices) {
        if (!popup.MayOpen()) return ShowBasket();
        // The player may have gone to another menu or list, or have changed its mind about some of them.
        TradeItems left = IsActive() ? wanted() : TradeItems();
        if (left.empty()) return;
        // The prices were asked for the first item and level only. If the basket has meanwhile
        // come to start with another one, they are dropped and asked anew for that.
        if (KeyOf(*left.front()) == asked) return Offer(left, isBasket, prices);
        // What is ticked in another list was not meant.
        if (isBasket) CheckPrices(wanted, isBasket);
    });
    TradeContents::Instance().ReqTradeItemInfo(asked.first, asked.second, std::move(offer));
}

void TradeBuyMenu::Offer(const TradeItems& items, bool isBasket, const SC_TradeItemPriceCheck& prices) {
    // A single offer has a window of its own, also when it comes from the basket; two or more
    // share the other.
    if (items.size() == 1) {
        return UIPopupTradeDecisionBuy::Open(items.front(), prices, Guarded([this] { ShowBasket(); }));
    }
    UIManager::Instance().ShowUI<UIPopupTradeMultiDecision>(
        [=](UIPopupTradeMultiDecision& popup) { popup.SetItemData(items, isBasket, prices); });
}

}
