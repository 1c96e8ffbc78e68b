// The exchange's menu for the player's own offers, beside what of the bag can be offered.

#include <gmock/gmock.h>

#include "client/core/CurrencyHelper.h"
#include "client/core/item/EnchantUtil.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/trade/UICardTradeSell.h"
#include "client/features/trade/popups/UIPopupItemConfirm.h"
#include "client/features/trade/popups/UIPopupTradeDecisionSell.h"
#include "client/ui/UIUtil.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/trade/TradeWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using State = eTradeItemState;
using testing::ElementsAre;

// The offer is taken by value, so the caller's packet keeps its own state. The packet holds the
// state as a byte, hence the cast.
TradeItemPacket In(State state, TradeItemPacket offer) {
    offer.state = static_cast<uint8_t>(state);
    return offer;
}

// Drives the player's side of the exchange by touches and reads the cards and lists back from the
// window. Cards are reached by their place in the list, so these tests lean on its order: sales
// first, then expired offers, then those still selling.
class SellMenuTest : public TradeWorld {
protected:
    static constexpr int Hide = 501;

    // Open alone does not lead to the sales, so the toggle is pushed after it. The test of new
    // items relies on that difference.
    void OpenSales() {
        Open();
        Push("tgl_sell");
    }
    // The index is a place in the list's data. A card far down has no object until the list is
    // scrolled to it, so scroll before asking for one.
    static Ref<UICardTradeSell> CardAt(int index) {
        return Window()->Element<ReusableScrollRect>("sellScrolView")->GetSlot(index)->Object().Get<UICardTradeSell>();
    }
    // Taps the first card, then leaves 0.3 seconds for the reply and for the cards to be arranged
    // anew. With a delayed network the caller has to wait longer.
    void PushOnCard(std::string_view key) {
        Me().Tap(*CardAt(0)->Element<Rectangle>(key));
        Me().Wait(0.3);
    }

    void EmptyBag() {
        // The record is cleared before the client asks, so that the client's copy of the bag
        // becomes empty as well.
        Record().items.clear();
        InventoryManager::AskInventoryData();
    }
    static InventoryScrollView& BagList() { return *Window()->Element<InventoryScrollView>("inventoryScrolView"); }
    static std::vector<int> ListedInBag() { return Listed<InstanceItem>("inventoryScrolView", &InstanceItem::itemId); }
    // A touch selects it, and another one uses it.
    void Use(int itemId) {
        // The slot is looked up again for the second touch, because the first one may have changed
        // the list.
        for (int touch = 0; touch < 2; ++touch) {
            Me().Tap(BagList().GetItemSlot(First(itemId))->RectTransform());
            Me().Wait(0.3);
        }
    }
    // The item that the player is asked to offer.
    static int AskedToOffer() {
        // Without an open popup the result is 0, so a comparison with 0 means that nothing is
        // asked.
        Ref<UIPopupTradeDecisionSell> popup = UIManager::Instance().GetActiveUI<UIPopupTradeDecisionSell>();
        return popup ? popup->Element<UICardItemSlot>("icon")->Item()->itemId : 0;
    }
};

TEST_F(SellMenuTest, TheProceedsOfAllSalesAreSummedUpAfterTax) {
    constexpr int Most = std::numeric_limits<int>::max();
    struct Case {
        std::vector<int> prices;
        std::string proceeds;
    };
    // At a tax of 5% the rest of a price is rounded down: 1 leaves 0.95, shown as 0; 21 leaves
    // 19.95, shown as 19; 999 leaves 949.05, shown as 949. Two sales at the highest price bring
    // more than an int can hold, so the sum has to be wider than the prices.
    const Case cases[] = {
        {{100, 101}, "190"}, {{1}, "0"}, {{21}, "19"}, {{999}, "949"}, {{Most, Most}, "408021만 8926"}, {{}, "0"},
    };
    OpenSales();
    for (const Case& each : cases) {
        SC_TradeSellList reply{.result = Result::Success, .commisionRate = 5, .serverNow = TroskUtil::ServerTime()};
        // This brings nothing.
        reply.tradeItemList = {In(State::Expired, {.idx = 1, .itemId = Potion, .count = 1, .price = 1000})};
        // The sales are added behind the expired offer, so the list has an entry even in the case
        // without prices.
        for (int price : each.prices) {
            reply.tradeItemList.push_back(In(State::Selled, {.itemId = Potion, .count = 1, .price = price}));
        }
        Tell(reply);
        EXPECT_EQ(TextIn(*Window(), "lbl_totalsell"), each.proceeds);
        EXPECT_EQ(Window()->Element<Button>("btn_calculate_all")->IsInteractable(), !each.prices.empty());
        // The expired offer keeps the list in view although it adds nothing to the proceeds.
        EXPECT_TRUE(Window()->Element("rdt_sell")->IsActive());
    }
    // A reply without offers replaces what the previous one listed, and the notice for an empty
    // list takes the list's place.
    Tell(SC_TradeSellList{.result = Result::Success});
    EXPECT_TRUE(Window()->Element("obj_empty_sell")->IsActive());
    EXPECT_FALSE(Window()->Element("rdt_sell")->IsActive());
    EXPECT_EQ(TextIn(*Window(), "lbl_sellcount"), "판매 등록 0/10");
}

TEST_F(SellMenuTest, ProceedsCanBeCollectedOnceASaleIsKnown) {
    // Set before the window opens, so that there is a time in which the list has been requested
    // but is not there.
    servers->network.delay = 0.8;
    // The order of the states matters. In the second round the client still knows the unsold offer
    // of the first, so the button stays off until the new list arrives. After that round it knows
    // a sale, which the last check needs.
    for (State state : {State::Selling, State::Selled}) {
        Offers().clear();
        OfferOwn({.itemId = Potion, .count = 1, .price = 100}, state);
        OpenSales();
        auto canCollect = [] { return Window()->Element<Button>("btn_calculate_all")->IsInteractable(); };
        EXPECT_FALSE(canCollect()) << "the list is still on its way";
        // Two seconds cover the delay of 0.8 seconds even if it applies to the request and the
        // reply.
        Me().Wait(2);
        EXPECT_EQ(canCollect(), state == State::Selled);
        UIManager::Instance().CloseScreenUI();
    }
    // Here the sale is known from the last opening, so the button works at once, without waiting
    // for the list.
    OpenSales();
    EXPECT_TRUE(Window()->Element<Button>("btn_calculate_all")->IsInteractable());
}

TEST_F(SellMenuTest, SalesComeFirstThenWhatHasProgressedMostThenWhatExpiresFirst) {
    DateTime now = TroskUtil::ServerTime();
    // The idx of an offer is the place it should end up in. The expiry counts from one common
    // moment, so offers with the same hours tie exactly.
    auto offer = [now](int64_t idx, State state, int hours, std::vector<int32_t> options = {}) {
        return In(state, {.idx = idx,
                          .itemId = Blade,
                          .count = 1,
                          .optionStatList = std::move(options),
                          .expireTime = now + TimeSpan::FromHours(hours)});
    };
    OpenSales();
    // The offers arrive in reverse. The state goes before the expiry: the sale comes first with 20
    // hours left, and the offer in Register comes last with 1. Among those selling, 2 hours go
    // before 5 and 5 before 9, whatever their options. Of the two with 5 hours, the one without
    // options goes first.
    Tell(SC_TradeSellList{.result = Result::Success,
                          .tradeItemList = {offer(8, State::Register, 1), offer(7, State::Selling, 9),
                                            offer(6, State::Selling, 5, {601}), offer(5, State::Selling, 5),
                                            offer(4, State::Selling, 2, {601, 602}), offer(3, State::Expired, 0),
                                            offer(2, State::CancelWait_Expired, 0), offer(1, State::Selled, 20)},
                          .serverNow = now});
    EXPECT_THAT(Listed<InstanceTradeItem>("sellScrolView", &InstanceTradeItem::idx),
                ElementsAre(1, 2, 3, 4, 5, 6, 7, 8));
}

TEST_F(SellMenuTest, ACardOffersWhatCanBeDoneInItsState) {
    struct Case {
        State state;
        std::string buttons;
        std::string text;
    };
    const Case cases[] = {
        {State::Register, "btn_prepare ", ""},
        {State::RegisterWait, "btn_prepare ", ""},
        {State::Selling, "btn_sellcancel ", "1분"},
        {State::Expired, "btn_retrieve btn_reregistration ", "미판매"},
        {State::Selled, "btn_calculation ", "판매 완료"},
        {State::Calculated, "", ""},
        {State::CancelWait_Expired, "", ""},
    };
    // One card is used for all states, so an update also has to hide what the previous state has
    // shown.
    Ref<UICardTradeSell> card = UIManager::Instance().CreateUI<UICardTradeSell>();
    for (const Case& each : cases) {
        SCOPED_TRACE(EnumName(each.state));
        // 90 seconds are left, which the card rounds down to one minute. The end is taken anew for
        // each state, so the time that passes in the loop does not use it up.
        DateTime end = Trade().TradeServerTime() + TimeSpan::FromSeconds(90);
        card->UpdateItemData(std::make_shared<InstanceTradeItem>(
            In(each.state, {.itemId = Potion, .count = 4, .price = 10, .expireTime = end})));
        std::string buttons;
        // The order of these keys is the order of the names in the expected strings.
        for (const char* key :
             {"btn_prepare", "btn_sellcancel", "btn_retrieve", "btn_reregistration", "btn_calculation"}) {
            if (card->Element(key)->IsActive()) buttons += std::string(key) + " ";
        }
        EXPECT_EQ(buttons, each.buttons);
        // The three texts are joined to check at once that the right one is shown and the others
        // are not.
        EXPECT_EQ(TextIn(*card, "lbl_sellcanceltime") + TextIn(*card, "obj_sellfail") + TextIn(*card, "obj_sold"),
                  each.text);
        // The price of a single piece: 10 for 4 potions makes 2.50.
        EXPECT_EQ(TextIn(*card, "lbl_price2"), "2.50");
    }
    // The first option has the last text, and its colour.
    card->UpdateItemData(std::make_shared<InstanceTradeItem>(
        TradeItemPacket{.itemId = Blade, .count = 1, .optionStatList = {603, 0, 601}, .price = 10}));
    // The options are 603, 0 and 601. The 0 is skipped without leaving a gap, so 603 gets the
    // third text, 601 the second, and the first stays empty.
    EXPECT_EQ(TextIn(*card, "attachOptionText3"), "최대 HP +50");
    EXPECT_EQ(TextIn(*card, "attachOptionText2"), "최대 HP +10");
    EXPECT_EQ(TextIn(*card, "attachOptionText1"), "");
    EXPECT_EQ(card->Element("attachOptionText3")->Find<Image>()->GetColor(),
              EnchantUtil::GetItemAttachOptionStatColor(603));
    // For a single piece the price per piece is left out.
    EXPECT_EQ(TextIn(*card, "lbl_price2"), "");
}

TEST_F(SellMenuTest, TheBagShowsWhatCanBeSoldInFourTabs) {
    EmptyBag();
    for (int itemId : {Potion, Hide, Blade, Blade}) Give(itemId);
    // Locks one of the two blades. It may not be sold, so the lists below have one blade and the
    // total is 3, not 4.
    Bag().ItemLock(First(Blade), true);
    Me().Wait(0.1);
    struct Tab {
        std::string key;
        std::string count;
        std::vector<int> items;
    };
    // Tabs are matched with their count labels by position, so the rows have to come in the order
    // of Counts. The items are compared in the order shown, which is not the order in which they
    // were given.
    auto expect = [&](const std::vector<Tab>& tabs) {
        constexpr const char* Counts[] = {"slotcount", "lblEquipSlotCount", "lblUseSlotCount", "lblEtcSlotCount"};
        for (size_t i = 0; i < tabs.size(); ++i) {
            SCOPED_TRACE(tabs[i].key);
            Push(tabs[i].key);
            EXPECT_EQ(ListedInBag(), tabs[i].items);
            EXPECT_EQ(TextIn(*Window(), Counts[i]), tabs[i].count);
        }
    };
    OpenSales();
    expect({{"tapshowall", "3", {Blade, Potion, Hide}},
            {"tapshowequip", "1", {Blade}},
            {"tapshowuse", "1", {Potion}},
            {"tapshowetc", "1", {Hide}}});
    // What summons a companion is listed among the rest, but not counted there.
    tables.Set(DataManager::Get<LoaderItemData>().GetItemData(Hide)->ItemCategory, eItemCategory::Call);
    // Going to the other side and back makes the menu sort the bag again, now with the changed
    // category.
    Push("tgl_buy");
    Push("tgl_sell");
    expect({{"tapshowall", "3", {Blade, Potion, Hide}},
            {"tapshowequip", "1", {Blade}},
            {"tapshowuse", "1", {Potion}},
            {"tapshowetc", "0", {Hide}}});
}

TEST_F(SellMenuTest, AFullBagCanBeScrolledToItsEnd) {
    constexpr int Many = 60;
    EmptyBag();
    // Blades do not stack, so these take 60 slots.
    Give(Blade, Many);
    OpenSales();
    EXPECT_EQ(ListedInBag().size(), Many);
    // The data has all 60 entries, but the last one gets no slot while it is far out of view.
    EXPECT_FALSE(BagList().GetSlot(Many - 1));
    // The drag is much longer than the list needs, so it ends at the last entry whatever the
    // height of a row.
    Me().Drag(*BagList().GetSlot(0), {0, 5000});
    EXPECT_TRUE(BagList().GetSlot(Many - 1));
}

TEST_F(SellMenuTest, NewItemsStayNewUntilTheyHaveBeenSeenHere) {
    EmptyBag();
    Give(Blade);
    Open();
    // The bag changes while the exchange is open on its other side. This must not count as having
    // seen the blade.
    Give(Potion);
    Me().Hit(Key::Escape);
    EXPECT_TRUE(First(Blade)->newItem);
    OpenSales();
    EXPECT_EQ(ListedInBag().at(0), Blade);
    // The mark goes when the menu is left after the blade was listed there.
    Me().Hit(Key::Escape);
    EXPECT_FALSE(First(Blade)->newItem);
}

TEST_F(SellMenuTest, AFailedPriceCheckDoesNotLeadToTheNextItem) {
    EmptyBag();
    Give(Potion);
    Give(Blade);
    OpenSales();
    // The server stays silent, so the test decides when a price check is answered and how.
    Conditions().ignored = {ePacketId::CS_TradeItemPriceCheck};
    Use(Blade);
    Tell(SC_TradeItemPriceCheck{.result = Result::InvalidTradeItemId});
    EXPECT_EQ(AskedToOffer(), 0);
    // If the failed check left the blade waiting for prices, the reply to this one could open the
    // popup for the blade.
    Use(Potion);
    Tell(SC_TradeItemPriceCheck{.result = Result::Success});
    Me().Wait(0.3);
    EXPECT_EQ(AskedToOffer(), Potion);
}

TEST_F(SellMenuTest, ASlowNetworkAsksNothingThatIsOutdated) {
    EmptyBag();
    Give(Blade);
    // The expired offer gets the first card and the one on sale the second, which is why the
    // withdrawal below uses card 1.
    OfferOwn({.itemId = Potion, .count = 3, .price = 100}, State::Expired);
    OfferOwn({.itemId = Potion, .count = 1, .price = 100});
    OpenSales();
    // Slowed down after the sales are open, so that their list is already there.
    servers->network.delay = 0.8;
    Use(Blade);
    // Touched while the blade's prices are on their way. When they arrive, the confirmation is
    // open and must not be covered by a second question.
    Me().Tap(*CardAt(1)->Element<Rectangle>("btn_sellcancel"));
    Me().Wait(2);
    EXPECT_TRUE(UIManager::Instance().GetActiveUI<UIPopupItemConfirm>());
    EXPECT_EQ(AskedToOffer(), 0) << "the player is being asked something else";
    UIManager::Instance().ClosePopupUI();
    Use(Blade);
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "?", .body = "?"});
    Me().Wait(2);
    EXPECT_EQ(AskedToOffer(), 0) << "so it is here";
    UIManager::Instance().ClosePopupUI();

    Use(Blade);
    Me().Wait(2);
    Me().Push("btnOK");
    // Shorter than the delay, so the offer is still on its way and the blade can be used once
    // more.
    Me().Wait(0.3);
    Use(Blade);
    Me().Wait(3);
    // The two offers from the start and the blade, which was offered once.
    EXPECT_THAT(Offers(), testing::SizeIs(3));
    EXPECT_EQ(AskedToOffer(), 0) << "it is on sale by now";

    PushOnCard("btn_reregistration");
    Me().Wait(2);
    Me().Push("btnOK");
    // Offering anew withdraws the item and then sells it again. During 4.5 seconds the cards have
    // to follow the client's list through both steps, without showing an entry that is gone.
    for (int moment = 0; moment < 15; ++moment) {
        EXPECT_EQ(Window()->Element<ReusableScrollRect>("sellScrolView")->GetDataList().size(),
                  Trade().LstSellItemInfo().size());
        Me().Wait(0.3);
    }
    EXPECT_FALSE(CardAt(0)->Element("btn_reregistration")->IsActive());
}

TEST_F(SellMenuTest, WhatSomebodyHasBoughtMeanwhilePaysOutInPlaceOfComingBack) {
    OfferOwn({.itemId = Blade, .count = 1, .price = 100});
    OpenSales();
    // Lists are held back before the sale, so that the client cannot learn of it and the card
    // still offers to withdraw.
    Conditions().ignored = {ePacketId::CS_TradeSellList};
    ServerPlayer().world.market.Sell(Offers().front());
    PushOnCard("btn_sellcancel");
    // Lists are answered again before the player confirms, so that the card can turn into a sale
    // after the refusal.
    Conditions().ignored = {};
    Me().Push("btnOK");
    AwaitText("UIPK_AlreadySelled");
    int64_t diamonds = CurrencyHelper::Currency().Cash;
    PushOnCard("btn_calculation");
    // 100 less the tax of 5%.
    EXPECT_EQ(CurrencyHelper::Currency().Cash, diamonds + 95);
}

TEST_F(SellMenuTest, ProceedsAndItemsComeBackOnce) {
    OfferOwn({.itemId = Potion, .count = 1, .price = 100}, State::Selled);
    OfferOwn({.itemId = Potion, .count = 1, .price = 101}, State::Selled);
    OfferOwn({.itemId = Potion, .count = 1, .price = 21}, State::Selled);
    OfferOwn({.itemId = Blade, .count = 1, .enchantLevel = 7, .price = 500}, State::Expired);
    OfferOwn({.itemId = Potion, .count = 1, .price = 40});
    int64_t diamonds = CurrencyHelper::Currency().Cash;
    OpenSales();
    // The first card is one of the sales. Those at 100 and 101 both leave 95, so the sum does not
    // depend on which comes first.
    PushOnCard("btn_calculation");
    EXPECT_EQ(CurrencyHelper::Currency().Cash, diamonds + 95);
    EXPECT_TRUE(Window()->Element("rdt_history")->IsActive());
    // A notice tells of this sale.
    ServerPlayer().world.market.Sell(Offers().back());
    Me().Wait(0.3);
    // The sales at 101 and 21 are left, so the offer that has just been sold is the third card.
    EXPECT_TRUE(CardAt(2)->Element("btn_calculation")->IsActive());
    Push("btn_calculate_all");
    // The first 95 is already paid. The rest is 95 of 101, 19 of 21 and 38 of 40, each rounded
    // down by itself.
    EXPECT_EQ(CurrencyHelper::Currency().Cash, diamonds + 95 + 95 + 19 + 38);
    // With the sales gone, the expired blade has moved up to the first card.
    PushOnCard("btn_retrieve");
    EXPECT_TRUE(Offers().empty());
    EXPECT_THAT(Listed<InstanceTradeItem>("sellScrolView", &InstanceTradeItem::itemId), ElementsAre());
    // The blade comes back with its enchantment, not as a new one.
    EXPECT_THAT(Listed<InstanceItem>("inventoryScrolView", &InstanceItem::enchantLevel), testing::Contains(7));
    ExpectTheServersBag();
}

TEST_F(SellMenuTest, TheListStaysWhereItIsWhileProceedsAreCollected) {
    for (int sale = 0; sale < 10; ++sale) OfferOwn({.itemId = Potion, .count = 1, .price = 100}, State::Selled);
    OpenSales();
    Me().Drag(CardAt(0)->RectTransform(), {0, 2000});
    Me().Wait(1);
    // Asserted because the lines below reach into this card, which exists after scrolling to the
    // end.
    ASSERT_TRUE(CardAt(9));
    Conditions().ignored = {ePacketId::CS_TradeCalculate};
    auto height = [] { return Player::Place(CardAt(9)->RectTransform()).point.y; };
    float place = height();
    Me().Tap(*CardAt(9)->Element<Rectangle>("btn_calculation"));
    Me().Wait(0.3);
    // Compared exactly: the list may not move at all, neither while the reply is awaited nor when
    // it is given up.
    EXPECT_EQ(height(), place);
    GiveUpReplies();
    EXPECT_EQ(height(), place);
    Push("tgl_buy");
    Push("tgl_sell");
    // After coming back the list starts at its top again, so the first card has its object.
    EXPECT_TRUE(CardAt(0));
}

TEST_F(SellMenuTest, ASecondTouchSendsNothing) {
    OfferOwn({.itemId = Potion, .count = 1, .price = 100}, State::Selled);
    OpenSales();
    // Without replies the first request stays pending, which is what has to keep the second touch
    // from sending.
    Conditions().ignored = {ePacketId::CS_TradeCalculate, ePacketId::CS_TradeSellCancel};
    auto touchTwice = [&](const Rectangle& button) {
        Me().Tap(button);
        Me().Tap(button);
    };
    touchTwice(*CardAt(0)->Element<Rectangle>("btn_calculation"));
    EXPECT_EQ(TakeSent<CS_TradeCalculate>().size(), 1u);
    // Giving up the reply ends the wait, so the next button can send again. Further down a failed
    // reply has to do the same.
    GiveUpReplies();
    touchTwice(*Window()->Element<Rectangle>("btn_calculate_all"));
    EXPECT_EQ(TakeSent<CS_TradeCalculate>().size(), 1u);
    Tell(SC_TradeCalculate{.result = Result::InvalidTradeIdx});
    touchTwice(*Window()->Element<Rectangle>("btn_calculate_all"));
    EXPECT_EQ(TakeSent<CS_TradeCalculate>().size(), 1u);

    OfferOwn({.itemId = Blade, .count = 1, .price = 500}, State::Expired);
    // Removes the potion's sale, so that the expired blade is left as the first card.
    Offers().erase(Offers().begin());
    Trade().ReqSellList();
    Me().Wait(0.3);
    // The list comes anew while the finger is down.
    Me().Press(*CardAt(0)->Element<Rectangle>("btn_retrieve"));
    Trade().ReqSellList();
    Me().Wait(0.1);
    Me().Release();
    Me().Tap(*CardAt(0)->Element<Rectangle>("btn_retrieve"));
    // The interrupted touch and the one after it may send one request together.
    EXPECT_EQ(TakeSent<CS_TradeSellCancel>().size(), 1u);
}

}
}
