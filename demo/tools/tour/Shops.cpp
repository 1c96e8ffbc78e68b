// The merchants of the village: what they sell, and what they take.

#include "client/features/shop/UIWindowShop.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacter.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Rows of CharacterBase and of ItemData.
constexpr int32_t BookSeller = 2011;
constexpr int32_t Jeweller = 2012;
constexpr int32_t Buyer = 2013;
constexpr int32_t LanternMaker = 2014;
constexpr int32_t Potion = 401;
constexpr int32_t Elixir = 405;
constexpr int32_t Antidote = 407;

// Needs an open shop, so AwaitShop or Visit has to come before it.
UIWindowShop& Shop() {
    return *UIManager::Instance().GetActiveUI<UIWindowShop>();
}

// Scrolls the list to the entry with this item id, so a card can be touched wherever it stands in
// the list. The default list holds the goods; BuyByList names the other one.
Rectangle& ShowCard(Guide& guide, int32_t itemId, std::string_view list = "obj_listcontainer") {
    auto isMeant = [itemId](const InstanceShopItem& product) { return product.itemId == itemId; };
    return guide.ScrollToEntry<InstanceShopItem>(Shop(), list, isMeant);
}

void AwaitShop(Guide& guide, std::string_view stage) {
    guide.Await("obj_cart");
    guide.Reach(stage, 1);
}

// Works from any state: obj_cart shows that a shop is still open, and that one is closed before
// the next merchant is picked. The wait gives the old window time to go, or AwaitShop could take
// its cart for the new one.
void Visit(Guide& guide, int32_t merchant, std::string_view stage) {
    if (Guide::Sees("obj_cart")) guide.Hit(Key::Escape);
    guide.Wait(1);
    ZonePlayer::Instance().Picking(&Guide::FindCharacter(merchant));
    AwaitShop(guide, stage);
}

void CloseDeal(Guide& guide) {
    guide.Push("btn_execute");
    guide.Push("btn_yes");
    // The trade counts as done when the cart holds no item slots any more, so the cart must have
    // something in it when this is called.
    guide.Await("the trade", [] { return !Shop().Element("obj_cart")->Find<UICardItemSlot>(); }, 5);
}

void Buy(Guide& guide) {
    // The first card of the HUD's list is the Elder's.
    guide.ChooseCard("gridContents", 1);
    AwaitShop(guide, "goods");
    guide.Push("btn_tooltip");
    guide.Reach("details", 0.5);
    guide.Hit(Key::Escape);
    // The card is looked up anew for the second touch, so no reference is kept across a change of
    // the window.
    for (int touch = 0; touch < 2; ++touch) guide.Tap(ShowCard(guide, Potion));
    guide.Push("btn_add10");
    guide.Tap(ShowCard(guide, Elixir));
    // Asks for the maximum of the elixir, so the stage after btn_ok shows the limit that the shop
    // sets.
    guide.Push("btn_howMany");
    guide.Reach("how-many", 0.3);
    guide.Push("btn_max");
    guide.Push("btn_ok");
    guide.Reach("no-more-than-that", 0.3);
    CloseDeal(guide);
    guide.Reach("bought", 0.5);
}

// Fills the cart with the maximum three times over. This deal is meant to be refused, so CloseDeal
// would wait in vain for an empty cart; btn_empty clears it for BuyByList instead.
void BuyTooMuch(Guide& guide) {
    guide.Tap(ShowCard(guide, Potion));
    for (int stacks = 0; stacks < 3; ++stacks) {
        guide.Push("btn_howMany");
        guide.Push("btn_max");
        guide.Push("btn_ok");
    }
    guide.Push("btn_execute");
    guide.Push("btn_yes");
    guide.Reach("too-heavy", 0.3);
    guide.Push("btn_empty");
}

void BuyByList(Guide& guide) {
    guide.PushIn(Shop(), "btn_auto");
    // Touches the slider inside the antidote's card, not the card itself, to set an amount in the
    // shopping list.
    guide.Tap(ShowCard(guide, Antidote, "obj_autolist").Object().Find<Slider>()->Element());
    guide.Reach("shopping-list", 0.3);
    guide.PushIn(Shop(), "btn_auto");
    guide.Push("tgl_Func2");
    // Moves what the list calls for into the cart, which CloseDeal then needs to find filled.
    guide.PushIn(Shop(), "btn_addauto");
    guide.Reach("what-is-missing", 0.3);
    CloseDeal(guide);
}

void Sell(Guide& guide) {
    Visit(guide, Buyer, "a-shop-that-buys");
    guide.Push("tapshowetc");
    // Slots are chosen by position, not by item id, so the tab pushed above decides what is sold.
    for (int index : {0, 1}) {
        guide.Use(Shop().Element<ItemScrollView>("ivenscroll")->GetSlot(index)->Object().Get<UICardItemSlot>());
    }
    guide.Push("btn_most");
    guide.Reach("for-sale", 0.3);
    CloseDeal(guide);
    // The second deal: what is ticked in the selling list goes into the cart through btn_addauto,
    // without a touch on its slot in the bag.
    guide.PushIn(Shop(), "btn_auto");
    guide.Push("tgl_check");
    guide.Reach("selling-list", 0.3);
    guide.PushIn(Shop(), "btn_auto");
    guide.PushIn(Shop(), "btn_addauto");
    guide.Reach("always-sold", 0.3);
    CloseDeal(guide);
}

const Tour shops(
    "shops",
    [](Guide& guide) {
        // Buy opens the first shop from the HUD, and the two steps after it go on in that same
        // window. Visit then changes merchants, and Sell visits its own.
        Buy(guide);
        BuyTooMuch(guide);
        BuyByList(guide);
        Visit(guide, BookSeller, "books");
        Visit(guide, Jeweller, "for-diamonds");
        Visit(guide, LanternMaker, "for-tokens");
        Sell(guide);
    },
    Tour::Begin::InZone);

}
}
