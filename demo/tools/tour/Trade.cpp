// The exchange: from a category to a purchase, several at once, the search, the player's own offers, the history and
// the bookmarks; and what becomes of it if the diamonds do not suffice or somebody else is faster.

#include <algorithm>
#include <functional>
#include <utility>

#include "client/core/ClientSettings.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/ui/UIManager.h"
#include "demo/server/Goods.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Rows of ItemData.
constexpr int32_t CaptainBlade = 121;
constexpr int32_t PriciestSword = 141;
constexpr int32_t GuardSword = 131;

// Looks the window up anew at each call, so no step holds on to a closed one. It may be called
// only while the exchange is open.
UITradeWindow& Exchange() {
    return *UIManager::Instance().GetActiveUI<UITradeWindow>();
}

// Touches the first item or enchant level that matches.
void ChooseSummary(Guide& guide, std::string_view list, std::function<bool(const InstanceTradeSummary&)> isMeant) {
    guide.Tap(guide.ScrollToEntry<InstanceTradeSummary>(Exchange(), list, std::move(isMeant)));
    guide.Wait(0.5);
}

// Serves the list of items and the list of bookmarks alike, as both hold InstanceTradeSummary
// entries.
auto IsItem(int32_t itemId) {
    return [itemId](const InstanceTradeSummary& item) { return item.itemId == itemId; };
}

void ChooseItem(Guide& guide, int32_t itemId) {
    ChooseSummary(guide, "itemGroupsScrolView", IsItem(itemId));
}

void ChooseLevel(Guide& guide) {
    // Passes over levels with a count of 0, so that there are offers on the page that follows. The
    // levels appear in the same list as the items, which is why ChooseItem has to come first.
    ChooseSummary(guide, "itemGroupsScrolView", [](const InstanceTradeSummary& level) { return level.count > 0; });
}

// On the card of the first own offer in that state.
void PushOnOwn(Guide& guide, eTradeItemState state, std::string_view button) {
    auto isMeant = [state](const InstanceTradeItem& offer) { return offer.state == static_cast<uint8_t>(state); };
    Rectangle& card = guide.ScrollToEntry<InstanceTradeItem>(Exchange(), "sellScrolView", isMeant);
    // The list returns only the card's rectangle. The button is looked up from the card's own
    // UIBase, so that it is this offer's and not a neighbour's.
    guide.PushIn(*card.Object().Get<UIBase>(), button);
}

// Opens the exchange and closes only the popup of the purchase, because the parts that follow work
// in the same window.
void BuyOne(Guide& guide) {
    guide.Push("btn_menu_Menu");
    guide.Reach("menu", 0.5);
    guide.Push("btn_menu_Trade");
    guide.Await("tgl_buy");
    guide.Reach("all", 1);
    // Weapons.
    guide.ChooseCard("menuContents", 1);
    guide.Reach("category", 0.5);
    ChooseItem(guide, CaptainBlade);
    guide.Reach("levels");
    ChooseLevel(guide);
    guide.Reach("offers");
    guide.Tap(*Exchange().Element<ReusableScrollRect>("itemScrolView")->GetSlot(0));
    guide.Await("toggleWeek");
    guide.Reach("prices", 0.5);
    guide.Push("toggleMonth");
    guide.Reach("prices-of-a-month");
    guide.Push("btnOK");
    guide.Reach("bought", 1.5);
    guide.Push("btnClose");
}

void BuySeveral(Guide& guide) {
    // Consumables.
    guide.ChooseCard("menuContents", 6);
    guide.Wait(0.5);
    // A potion leads straight to its offers, so there is no ChooseLevel here as there is for the
    // swords.
    ChooseItem(guide, demo::HealingPotion);
    guide.PushIn(Exchange(), "btnSelect");
    guide.Reach("ticked");
    guide.PushIn(Exchange(), "btn_basket");
    guide.Await("itemScrollview");
    guide.Reach("basket", 0.5);
    // Somebody else is faster.
    int64_t wanted = TradeContents::Instance().LstWishItemInfo().back()->idx;
    // Takes the last offer of the basket away on the server only. The client still lists it and
    // asks for it, so that this one purchase fails while the others can succeed.
    std::erase_if(guide.server.realm.trades,
                  [wanted](const demo::TradeRecord& offer) { return offer.item.idx == wanted; });
    guide.Push("btnOK");
    guide.Reach("not-all-bought", 5);
    guide.Push("btnClose");
}

void AskForTooMuch(Guide& guide) {
    guide.ChooseCard("menuContents", 0);
    guide.Wait(0.5);
    ChooseItem(guide, PriciestSword);
    ChooseLevel(guide);
    // Raises every offer of this sword, so that whichever is first in the list costs too much.
    for (demo::TradeRecord& offer : guide.server.realm.trades) {
        if (offer.item.itemId == PriciestSword) offer.item.price = 99'999;
    }
    // The client still holds the prices it got before they were raised; without this the first
    // card would offer the old one.
    guide.PushIn(Exchange(), "btnRefresh");
    guide.Tap(*Exchange().Element<ReusableScrollRect>("itemScrolView")->GetSlot(0));
    guide.Await("toggleWeek");
    guide.Push("btnOK");
    guide.Reach("too-expensive", 0.5);
    // Two things are open, and are closed from the top down: first the question about the
    // diamonds, then the purchase beneath it.
    guide.Push("btn_no");
    guide.Push("btnCancel");
    guide.ChooseCard("menuContents", 0);
}

void Search(Guide& guide) {
    bool isKorean = ClientSettings::Instance().language == Language::Korean;
    guide.PushIn(Exchange(), "btn_searchname");
    // In Korean the initials of the syllables do.
    guide.SearchFor(isKorean ? "ㄱㅂㅂ" : "guard", "names");
    guide.Reach("found", 0.5);
    guide.PushIn(Exchange(), "btn_search");
    // Touching "all" first clears the choice of every grade, so that grade 5 is then the only one.
    // Together with the name still searched for, it leaves nothing.
    guide.Push("tgl_gradeAll");
    guide.Push("tgl_grade5");
    guide.Reach("options");
    guide.Push("btn_OK");
    guide.Reach("nothing-matches", 0.5);
    // Opens the options again to lift the filter. KeepBookmarks looks for the guard's sword in
    // this list, and would throw if it stayed empty.
    guide.PushIn(Exchange(), "btn_search");
    guide.Push("tgl_gradeAll");
    guide.Push("btn_OK");
}

void KeepBookmarks(Guide& guide) {
    Rectangle& sword = guide.ScrollToEntry<InstanceTradeSummary>(Exchange(), "itemGroupsScrolView", IsItem(GuardSword));
    // Two elements share this name: the one on the card marks the sword, and the one looked up
    // from the window next opens the list of bookmarks.
    guide.PushIn(*sword.Object().Get<UIBase>(), "tgl_bookmark");
    guide.PushIn(Exchange(), "tgl_bookmark");
    guide.Reach("bookmarks", 0.5);
    ChooseSummary(guide, "favoriteScrollView", IsItem(GuardSword));
    guide.Reach("from-a-bookmark", 0.5);
}

void SellOwn(Guide& guide) {
    guide.PushIn(Exchange(), "tgl_sell");
    guide.Reach("own-offers", 0.5);
    guide.PushIn(Exchange(), "tapshowuse");
    // Touching the card in the first slot twice, as in the bag, opens the form for the sale.
    guide.Use(
        Exchange().Element<InventoryScrollView>("inventoryScrolView")->GetSlot(0)->Object().Get<UICardItemSlot>());
    guide.Await("btn_sellprice");
    guide.Push("btn_sellprice");
    // Typed digit by digit, the price is 150.
    for (const char* digit : {"btn_num1", "btn_num5", "btn_num0"}) guide.Push(digit);
    guide.Reach("price");
    guide.Push("btn_ok");
    guide.Reach("sell");
    guide.Push("btnOK");
    guide.Reach("on-sale", 0.5);
    // Takes the first offer on sale in the list, which need not be the one just made.
    PushOnOwn(guide, eTradeItemState::Selling, "btn_sellcancel");
    guide.Reach("withdraw");
    guide.Push("btnOK");
    // The potions weigh a lot.
    guide.Reach("too-heavy-to-take-back");
    // The expired and the sold offer are not made here: the player must already have both when the
    // tour begins, or the search for a card throws. Each state has a button of its own, to offer
    // again or to collect.
    PushOnOwn(guide, eTradeItemState::Expired, "btn_reregistration");
    guide.Reach("offer-again");
    guide.Push("btnOK");
    guide.Wait(0.5);
    PushOnOwn(guide, eTradeItemState::Selled, "btn_calculation");
    guide.Reach("collected");
}

void LookBack(Guide& guide) {
    guide.PushIn(Exchange(), "tgl_accountNhistory");
    guide.Reach("history", 0.5);
    guide.PushIn(Exchange(), "obj_fillter");
    guide.Reach("filter");
    // Closes the filter but not the exchange, in which Leave goes on.
    guide.Hit(Key::Escape);
}

void Leave(Guide& guide) {
    guide.PushIn(Exchange(), "tgl_buy");
    ChooseItem(guide, demo::HealingPotion);
    // Something must be ticked, for only then does Escape ask before it closes the window.
    guide.PushIn(Exchange(), "btnSelect");
    guide.Hit(Key::Escape);
    guide.Reach("leave-the-basket", 0.5);
    guide.Push("btn_yes");
    // The window does not vanish at the touch itself, so its end is awaited rather than checked
    // once.
    guide.Await("the end of the window", [] { return !UIManager::Instance().GetActiveUI<UITradeWindow>(); });
}

// The order matters: BuyOne opens the exchange, Leave closes it, and each part between them starts
// from the page that the one before has left, such as the search results in which KeepBookmarks
// finds its sword.
const Tour trade(
    "trade",
    [](Guide& guide) {
        BuyOne(guide);
        BuySeveral(guide);
        AskForTooMuch(guide);
        Search(guide);
        KeepBookmarks(guide);
        SellOwn(guide);
        LookBack(guide);
        Leave(guide);
    },
    Tour::Begin::InZone);

}
}
