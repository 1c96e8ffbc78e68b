// The buy menu: what each of its steps lists, and how offers get into the basket and are bought.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/features/trade/UICardTradeBuyItem.h"
#include "client/features/trade/popups/UIPopupTradeDecisionBuy.h"
#include "client/features/trade/popups/UIPopupTradeMultiDecision.h"
#include "client/features/trade/popups/UIPopupTradeSearch.h"
#include "engine/ui/Dropdown.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/trade/TradeWorld.h"

namespace vanta {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

class BuyMenuTest : public TradeWorld {
protected:
    // Rings, in the order of their ranks.
    static constexpr int BrokenRing = 310;
    static constexpr int HunterRing = 301;
    static constexpr int Greatsword = 132;
    static constexpr int BrokenBlade = 122;

    // Items and their levels share one list; the offers have two, as equipment and stacks use
    // different cards.
    static constexpr const char* Summaries = "itemGroupsScrolView";
    static constexpr const char* Equipment = "itemScrolView";
    static constexpr const char* Consumables = "itemConsumeScrolView";

    // The items or levels, as "item+level: number of offers".
    static std::string ListedItems() {
        std::string text;
        for (const std::string& line : Listed<InstanceTradeSummary>(Summaries, [](const InstanceTradeSummary& item) {
                 return Format("{0}+{1}:{2} ", item.itemId, item.enchantLevel, item.count);
             })) {
            text += line;
        }
        return text;
    }
    // The price is that of the whole offer, not of one piece.
    static std::vector<int32_t> Prices(const char* list) {
        return Listed<InstanceTradeItem>(list, &InstanceTradeItem::price);
    }
    // Taken from the exchange's contents in the order of ticking, so it can be read whichever list
    // is open.
    static std::vector<int32_t> Basket() {
        std::vector<int32_t> prices;
        for (const TradeItemPtr& offer : Trade().LstWishItemInfo()) prices.push_back(offer->price);
        return prices;
    }
    static std::string Text(const char* label) { return TextIn(*Window(), label); }
    static std::string TextOnCard(const char* list, int index, const char* label) {
        SceneObject& card = Window()->Element<ReusableScrollRect>(list)->GetSlot(index)->Object();
        return TextIn(*card.Get<UIBase>(), label);
    }
    static bool IsUsable(const char* button) { return Window()->Element<Button>(button)->IsInteractable(); }

    template <class Card, class Category>
    void ChooseCard(Category category) {
        // The card is found by the text it shows, so the order of the categories does not matter.
        // The type of the card tells main categories from those below them.
        std::string name = Localization::Get(DataManager::Get<LoaderTradeData>().GetTradeCategoryString(category));
        for (const Ref<Card>& card : Window()->Object().FindAll<Card>()) {
            if (TextIn(*card, "lbl_menu") == name) Me().Tap(card->RectTransform());
        }
        Me().Wait(0.3);
    }
    void ChooseClass(eCharacterClass of) {
        // The entries of the dropdown have the numbers of the classes; None stands for all of
        // them.
        Window()->Element<Dropdown>("btnClassDrop")->SetValue(static_cast<int>(of));
        Me().Wait(0.1);
    }
    // To the offers of a potion.
    void ShowPotions() {
        ChooseCard<UICardTradeMenu>(eTradeGroup::Consume);
        // Items with offers come first, so the first card is the potion as long as nothing else in
        // the category is offered.
        Pick(Summaries, 0);
    }
    void OfferPotions(std::initializer_list<int32_t> prices) {
        // The tests tell the offers apart by their prices, so these should differ.
        for (int32_t price : prices) Offer({.itemId = Potion, .count = 10, .price = price});
    }
    void Tick(const char* list, int index) {
        Ref<Rectangle> card = Window()->Element<ReusableScrollRect>(list)->GetSlot(index);
        // The touch has to hit the check box, as one on the rest of the card begins to buy the
        // offer. Ticking a second time takes it out again.
        Me().Tap(*card->Object().Get<UICardTradeOffer>()->Element<Rectangle>("toggle_check"));
        Me().Wait(0.1);
    }
};

TEST_F(BuyMenuTest, ACategoryListsWhatIsOfferedFirstAndThenTheRest) {
    Offer({.itemId = HunterRing, .count = 1, .price = 100});
    Offer({.itemId = HunterRing, .count = 1, .enchantLevel = 2, .price = 300});
    Offer({.itemId = BrokenRing, .count = 1, .price = 300});
    Open();
    ChooseCard<UICardTradeMenu>(eTradeGroup::Accessory);
    ChooseCard<UICardTradeMenuSub>(eTradeSubGroup::Ring);
    // Both offers of ring 301 count for the item, whatever their level. Ring 310 precedes it with
    // a single offer, so the number of offers does not decide the order.
    EXPECT_EQ(ListedItems(), "310+0:1 301+0:2 309+0:0 ");

    // A touch on the open category goes back to its first part.
    ChooseCard<UICardTradeMenu>(eTradeGroup::Accessory);
    EXPECT_THAT(ListedItems(), testing::HasSubstr("304+0:0"));

    // What comes for a category that the player has left again says nothing about the next one.
    Offer({.itemId = Blade, .count = 1, .price = 100});
    servers->network.delay = 0.8;
    ChooseCard<UICardTradeMenu>(eTradeGroup::Weapon);
    // Too short for the reply about weapons, which therefore arrives when accessories are open
    // again.
    Me().Wait(0.3);
    ChooseCard<UICardTradeMenu>(eTradeGroup::Accessory);
    // Looks again and again over two seconds, so that even a short appearance of the wrong list is
    // noticed.
    for (int moment = 0; moment < 10; ++moment) {
        EXPECT_THAT(ListedItems(), testing::HasSubstr("301+0:2")) << moment;
        Me().Wait(0.2);
    }
}

TEST_F(BuyMenuTest, ALateListIsNotTakenForThatOfAnotherCategory) {
    Offer({.itemId = Blade, .count = 1, .price = 100});
    OfferPotions({10});
    Open();
    EXPECT_THAT(ListedItems(), testing::HasSubstr("121+0:1 "));
    servers->network.delay = 0.5;
    // The two requests go out about 0.3 seconds apart, and so do their replies; the check falls
    // between them.
    ChooseCard<UICardTradeMenu>(eTradeGroup::Consume);
    ChooseCard<UICardTradeMenu>(eTradeGroup::All);
    // The potions have come, and the rest has not.
    Me().Wait(0.5);
    EXPECT_THAT(ListedItems(), testing::HasSubstr("121+0:1 "));
}

TEST_F(BuyMenuTest, OnASlowNetworkEachCategoryListsItsOwnGoods) {
    Offer({.itemId = Blade, .count = 1, .price = 100});
    Offer({.itemId = HunterRing, .count = 1, .price = 100});
    OfferPotions({10});
    Open();
    servers->network.delay = 0.8;
    using enum eTradeGroup;
    // The categories are visited repeatedly, so a late reply may meet another category or a later
    // visit to its own.
    for (eTradeGroup group : {Weapon, Consume, Accessory, Weapon, Consume, Accessory, Weapon}) {
        ChooseCard<UICardTradeMenu>(group);
        Me().Wait(0.9);
    }
    Me().Wait(1);
    // Weapons were opened last: the blade has to lead, and no potion may be left from an earlier
    // reply.
    EXPECT_THAT(ListedItems(), testing::StartsWith("121+0:1 "));
    EXPECT_THAT(ListedItems(), testing::Not(testing::HasSubstr("401+")));
}

TEST_F(BuyMenuTest, EquipmentLeadsOverItsLevelsToItsOffersAndBack) {
    Offer({.itemId = Blade, .count = 1, .enchantLevel = 3, .price = 300});
    // Offer returns the server's record, which can still be changed. Of the two blades for 200,
    // the one offered first now expires a day later.
    DateTime& expires = Offer({.itemId = Blade, .count = 1, .enchantLevel = 3, .price = 200}).item.expireTime;
    expires = expires + TimeSpan::FromDays(1);
    Offer({.itemId = Blade, .count = 1, .enchantLevel = 3, .price = 200});
    Offer({.itemId = Blade, .count = 1, .enchantLevel = 1, .price = 50});
    Open();

    // A second touch, before the levels have come, changes nothing.
    Conditions().ignored = {ePacketId::CS_TradeSummaryList};
    Pick(Summaries, 0);
    // The list still shows items, so this touch must not be taken for one on a level, which would
    // ask for offers.
    Pick(Summaries, 0);
    Conditions().ignored.clear();
    EXPECT_THAT(TakeSent<CS_TradeDetailList>(), IsEmpty());
    Push("btnRefresh");
    // Levels with offers come first, then the empty ones, both in ascending order.
    EXPECT_THAT(ListedItems(), testing::StartsWith("121+1:1 121+3:3 121+0:0 121+2:0 "));
    // The lowest of the three prices at level 3.
    EXPECT_EQ(TextOnCard(Summaries, 1, "lbl_price"), "200");

    Pick(Summaries, 1);
    EXPECT_THAT(Prices(Equipment), ElementsAre(200, 200, 300));
    EXPECT_EQ(TextOnCard(Equipment, 2, "lbl_price"), "300");
    auto times = Listed<InstanceTradeItem>(Equipment, &InstanceTradeItem::expireTime);
    // At the same price the offer that expires sooner comes first, against the order in which they
    // were added.
    EXPECT_LT(times[0], times[1]);
    Push("btnPrestep");
    EXPECT_THAT(ListedItems(), testing::StartsWith("121+1:1 "));
    Push("btnPrestep");
    // The item's card counts the offers of all levels: one at level 1 and three at level 3.
    EXPECT_THAT(ListedItems(), testing::StartsWith("121+0:4 "));
    EXPECT_FALSE(Window()->Element("btnPrestep")->IsActive());
}

TEST_F(BuyMenuTest, EquipmentCanBeSortedAnew) {
    DateTime now = Trade().TradeServerTime();
    // Two prices are equal but the remaining hours are not, so the hours serve as names in the
    // checks.
    for (auto [price, hours] : {std::pair{300, 1}, {100, 3}, {100, 2}}) {
        Offer({.itemId = Blade, .count = 1, .price = price}).item.expireTime = now + TimeSpan::FromHours(hours);
    }
    Open();
    Pick(Summaries, 0);
    // The first touch leads to the levels, this one to the offers at level 0.
    Pick(Summaries, 0);
    auto sorted = [&](SortingOrder order) {
        Window()->Element<TradeBuyMenu>("obj_buy")->SetSortOrder(order);
        std::string hours;
        for (DateTime expires : Listed<InstanceTradeItem>(Equipment, &InstanceTradeItem::expireTime)) {
            hours += std::to_string((expires - now).Hours());
        }
        return hours;
    };
    // The offer for 300 leads, and the two for 100 follow with the shorter time first. With rising
    // prices the same two come first, hence "231".
    EXPECT_EQ(sorted(SortingOrder::DecPrice), "123");
    EXPECT_EQ(sorted(SortingOrder::IncPrice), "231");
    EXPECT_EQ(sorted(SortingOrder::DecExpireTime), "321");
    EXPECT_EQ(sorted(SortingOrder::IncExpireTime), "123");
    EXPECT_EQ(sorted(SortingOrder::DecEachPrice), "123") << "equipment has no price for each";
}

TEST_F(BuyMenuTest, StacksAreSortedByThePriceOfOne) {
    Offer({.itemId = Potion, .count = 10, .price = 30});
    Offer({.itemId = Potion, .count = 20, .price = 40});
    Offer({.itemId = Potion, .count = 10, .price = 20});
    Open();
    ShowPotions();
    // One potion costs 3, 2 and 2 in the order of offering. Of the two at 2, the smaller total
    // leads, and the offer for 30 comes last although 40 is more.
    EXPECT_THAT(Prices(Consumables), ElementsAre(20, 40, 30));
    EXPECT_EQ(TextOnCard(Consumables, 2, "lbl_price1"), "30");
    // The first label has the price of the stack, the second that of one piece: 30 / 10, with two
    // decimals.
    EXPECT_EQ(TextOnCard(Consumables, 2, "lbl_price2"), "3.00");
}

TEST_F(BuyMenuTest, ABrokenItemHasTheLevelsAtWhichEnchantingCanBreakIt) {
    // The sample's broken items have no levels.
    SetItem(BrokenRing, &ItemData::EnchantGroup, 3);
    Open();
    ChooseCard<UICardTradeMenu>(eTradeGroup::Accessory);
    ChooseCard<UICardTradeMenuSub>(eTradeSubGroup::Ring);
    Pick(Summaries, 1);
    // The levels begin at 3 rather than 0, and they are listed although nobody offers any.
    EXPECT_EQ(ListedItems(), "310+3:0 310+4:0 310+5:0 310+6:0 310+7:0 310+8:0 310+9:0 ");
}

TEST_F(BuyMenuTest, WhatBrokeAtALevelIsFoundThere) {
    Offer({.itemId = BrokenBlade, .count = 1, .enchantLevel = 5, .price = 300});
    Open();
    // The exchange opens with the class of the player; without a class the broken blade is listed
    // in any case.
    ChooseClass(eCharacterClass::None);
    auto hasMark = [](const char* list) {
        SceneObject& card = Window()->Element<ReusableScrollRect>(list)->GetSlot(0)->Object();
        return card.Get<UIBase>()->Element<UICardItemSlot>("icon")->Element("appraisalItemIcon")->IsActive();
    };
    EXPECT_THAT(ListedItems(), testing::StartsWith("122+0:1 "));
    EXPECT_FALSE(hasMark(Summaries)) << "some of them may have been appraised";
    Pick(Summaries, 0);
    // The item has no levels of its own, so the level of the offer is the one that is listed.
    EXPECT_EQ(ListedItems(), "122+5:1 ");
    Pick(Summaries, 0);
    EXPECT_THAT(Prices(Equipment), ElementsAre(300));
    // This card stands for one certain offer, so it can tell that the item is not appraised.
    EXPECT_TRUE(hasMark(Equipment));
    Push("btnPrestep");
    EXPECT_EQ(ListedItems(), "122+5:1 ");
}

TEST_F(BuyMenuTest, TickedOffersStayInTheBasketFromListToList) {
    // Two more than the basket can hold.
    OfferPotions({10, 20, 30, 40, 50, 60, 70});
    Open();
    EXPECT_FALSE(IsUsable("btn_basket"));
    ShowPotions();
    EXPECT_EQ(Text("lbl_buy"), "구매 ");
    EXPECT_FALSE(IsUsable("btnBuy"));
    Tick(Consumables, 1);
    // Fills the basket up from the top of the list and keeps what was ticked: after 20 come 10,
    // 30, 40 and 50, and there is no room for 60 and 70.
    Push("btnSelect");
    EXPECT_THAT(Basket(), ElementsAre(20, 10, 30, 40, 50));
    EXPECT_EQ(Text("lbl_buy") + "/" + Text("lbl_autocount"), "구매 5/5");
    Tick(Consumables, 0);
    EXPECT_THAT(Basket(), ElementsAre(20, 30, 40, 50));

    Push("btnPrestep");
    Me().Push("btn_no");
    // After a "no" the list of offers is still open; after the "yes" below it is left, but the
    // basket stays.
    EXPECT_THAT(Prices(Consumables), testing::SizeIs(7));
    Push("btnPrestep");
    Me().Push("btn_yes");
    Me().Wait(0.3);
    EXPECT_EQ(Text("lbl_autocount"), "4");

    // One of them is withdrawn. That some other item has no offers at all means nothing to the basket.
    std::erase_if(Offers(), [](const demo::TradeRecord& offer) { return offer.item.price == 30; });
    Pick(Summaries, 1);
    // An empty list of another item is no reason to drop the potions from the basket.
    EXPECT_THAT(Prices(Consumables), IsEmpty());
    EXPECT_THAT(Basket(), ElementsAre(20, 30, 40, 50));
    Push("btnPrestep");
    Pick(Summaries, 0);
    // The new list of potions lacks the offer for 30, so it leaves the basket.
    EXPECT_THAT(Basket(), ElementsAre(20, 40, 50));
    EXPECT_EQ(Text("lbl_buy"), "구매 3");
}

TEST_F(BuyMenuTest, ThePlayerBuysOneOfferOrAllThatAreTicked) {
    OfferPotions({10, 20, 30, 40});
    Open();
    ShowPotions();
    Pick(Consumables, 3);
    Me().Push("btnOK");
    Me().Wait(1);
    // The fourth card was the offer for 40. Touching the card itself buys that one, without the
    // basket.
    EXPECT_THAT(Prices(Consumables), ElementsAre(10, 20, 30));
    Me().Hit(Key::Escape);

    Tick(Consumables, 0);
    Tick(Consumables, 2);
    // Touched twice, before the prices have come.
    Me().Tap(*Window()->Element<Rectangle>("btnBuy"));
    Me().Tap(*Window()->Element<Rectangle>("btnBuy"));
    Me().Wait(0.5);
    Me().Push("btnOK");
    Me().Wait(1);
    // The ticked offers were those for 10 and 30.
    EXPECT_THAT(Prices(Consumables), ElementsAre(20));
    EXPECT_THAT(Basket(), IsEmpty());
    // One purchase before and two now; the second touch has not bought anything twice.
    EXPECT_EQ(Record().tradePurchases.size(), 3);
    Me().Hit(Key::Escape);

    Tick(Consumables, 0);
    Push("btnPrestep");
    Me().Push("btn_yes");
    Me().Wait(0.3);
    EXPECT_THAT(ListedItems(), testing::HasSubstr("401+0:1 "));
    // Buys the basket from the list of items, where no offers are shown. The count on the potion's
    // card has to follow from 1 to 0.
    Push("btn_basket");
    Me().Wait(0.5);
    Me().Push("btnOK");
    Me().Wait(1);
    EXPECT_THAT(ListedItems(), testing::HasSubstr("401+0:0 ")) << "what was bought is no longer counted";
}

TEST_F(BuyMenuTest, AHurriedPlayerBuysOnceAndHearsOfIt) {
    OfferPotions({10, 20, 30});
    Open();
    ShowPotions();
    Pick(Consumables, 0);
    Me().Await("btnOK");
    // Later touches go to the same place.
    engine::Player::Place button("btnOK");
    for (int touch = 0; touch < 6; ++touch) Me().Tap(button);
    Me().Wait(0.5);
    EXPECT_EQ(Record().tradePurchases.size(), 1);
    UIManager::Instance().ClosePopupUI();

    Pick(Consumables, 0);
    Me().Tap("btnOK");
    // The popup is closed before the reply; the purchase still goes through, and the player has to
    // be told.
    Me().Hit(Key::Escape);
    Me().Wait(1);
    EXPECT_EQ(Record().tradePurchases.size(), 2);
    EXPECT_TRUE(Me().Sees("lbl_success"));
}

TEST_F(BuyMenuTest, OnlyTheLastTouchCounts) {
    OfferPotions({10, 20, 30});
    Open();
    ShowPotions();
    // All three are ticked, so that the basket has something to buy in the second round of
    // touches.
    Push("btnSelect");
    auto card = [](int index) -> UICardTradeOffer& {
        return *Window()->Element<ReusableScrollRect>(Consumables)->GetSlot(index)->Object().Get<UICardTradeOffer>();
    };
    auto isMarked = [&](int index) { return card(index).Element("obj_select")->IsActive(); };
    // The price in the popup, as often as it changes, or the number of offers in the one for several.
    auto shown = [&] {
        std::vector<std::string> texts;
        for (int frame = 0; frame < 60; ++frame) {
            game->run.Step();
            std::string text;
            if (auto one = UIManager::Instance().GetActiveUI<UIPopupTradeDecisionBuy>()) {
                text += TextIn(*one, "lbl_buyprice1");
            }
            if (auto several = UIManager::Instance().GetActiveUI<UIPopupTradeMultiDecision>()) {
                text += "all " + TextIn(*several, "lbl_basket_count");
            }
            if (!text.empty() && (texts.empty() || texts.back() != text)) texts.push_back(text);
        }
        Me().Push("btnCancel");
        Me().Wait(0.5);
        return texts;
    };
    // The second touch comes before the prices, or while the popup is opening.
    for (bool isSlow : {true, false}) {
        SCOPED_TRACE(isSlow);
        auto touch = [&](const Rectangle& first, const Rectangle& second) {
            // Keeps the server from answering, so that the test can send both replies itself after
            // the second touch.
            if (isSlow) Conditions().ignored = {ePacketId::CS_TradeItemPriceCheck};
            Me().Tap(first);
            Me().Tap(second);
            Conditions().ignored = {};
            if (!isSlow) return;
            // The mark has to leave the first card with the second touch, not when the prices
            // come.
            EXPECT_FALSE(isMarked(0));
            // One reply for each touch. The first belongs to a choice that has been replaced, and
            // must not open a second popup.
            for (int reply = 0; reply < 2; ++reply) {
                Tell(SC_TradeItemPriceCheck{.result = ePacketCommonResult::Success});
                game->run.Step();
            }
        };
        touch(card(0).RectTransform(), card(1).RectTransform());
        EXPECT_THAT(shown(), testing::SizeIs(1));
        // The same with an offer followed by the whole basket, which uses the other popup.
        touch(card(0).RectTransform(), *Window()->Element<Rectangle>("btn_basket"));
        EXPECT_THAT(shown(), testing::SizeIs(1));
    }

    Conditions().ignored = {ePacketId::CS_TradeItemPriceCheck};
    Me().Tap(card(2).RectTransform());
    EXPECT_TRUE(isMarked(2));
    Tell(SC_TradeItemPriceCheck{.result = ePacketCommonResult::InvalidTradeItemId});
    // A refusal takes the mark away again, as no popup will follow.
    EXPECT_FALSE(isMarked(2));
}

TEST_F(BuyMenuTest, APlayerWhoChangesItsMindIsOfferedWhatIsLeft) {
    OfferPotions({10, 20, 30});
    Open();
    ShowPotions();
    Push("btnSelect");
    servers->network.delay = 0.5;
    for (const char* button : {"btnBuy", "btn_basket"}) {
        Push(button);
        // Takes the offer for 10 out while its price is being checked, so the popup has to show 20
        // + 30 = 50 and not the 60 of the request.
        Tick(Consumables, 0);
        Me().Wait(2);
        auto popup = UIManager::Instance().GetActiveUI<UIPopupTradeMultiDecision>();
        ASSERT_TRUE(popup) << button;
        EXPECT_EQ(TextIn(*popup, "lbl_buyprice1"), "50") << button;
        popup->Close();
        Push(button);
        // Puts it back in the same way. The total is 60 again, and the basket is as before for the
        // next button.
        Tick(Consumables, 0);
        Me().Wait(2);
        popup = UIManager::Instance().GetActiveUI<UIPopupTradeMultiDecision>();
        ASSERT_TRUE(popup) << button;
        EXPECT_EQ(TextIn(*popup, "lbl_buyprice1"), "60") << button;
        popup->Close();
    }
    // Of the only one that is ticked.
    Trade().ClearBasket();
    Tick(Consumables, 0);
    Push("btnBuy");
    // Nothing is left to buy when the reply comes, so no popup may open.
    Tick(Consumables, 0);
    Me().Wait(2);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupTradeDecisionBuy>());
    UIManager::Instance().ClosePopupUI();

    Trade().ClearBasket();
    Pick(Consumables, 0);
    Push("btn_searchname");
    Me().Wait(2);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupTradeDecisionBuy>()) << "nothing covers the search";
    UIManager::Instance().ClosePopupUI();
    Pick(Consumables, 0);
    // Leaving the list gives up the purchase that was about to be offered.
    Push("btnPrestep");
    Me().Wait(2);
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupTradeDecisionBuy>());
}

TEST_F(BuyMenuTest, FiltersNarrowTheList) {
    for (int level : {0, 3, 7}) Offer({.itemId = Blade, .count = 1, .enchantLevel = level, .price = 100});
    Offer({.itemId = Greatsword, .count = 1, .price = 100});
    Offer({.itemId = HunterRing, .count = 1, .price = 100});
    // Hands the result straight to the popup's callback, as if the names had been picked for the
    // typed text.
    auto search = [&](std::vector<AutocomplateObject> names, const std::string& text) {
        Push("btn_searchname");
        Ref<UIPopupTradeSearch> popup = UIManager::Instance().GetActiveUI<UIPopupTradeSearch>();
        popup->onResultCallback(std::move(names), text);
        popup->Close();
        Me().Wait(0.3);
    };
    Open();
    ChooseCard<UICardTradeMenu>(eTradeGroup::Weapon);
    // The greatsword is missing here and appears without the class, so it is not for the knight.
    EXPECT_THAT(ListedItems(), testing::StartsWith("121+0:3 ")) << "what the knight can use";
    ChooseClass(eCharacterClass::None);
    EXPECT_THAT(ListedItems(), testing::StartsWith("121+0:3 132+0:1 "));

    // A name is searched for in all categories, until the player chooses one.
    search({{.name = "Ring", .itemId = HunterRing}}, "ri");
    // The ring is found although the weapons are open.
    EXPECT_EQ(ListedItems(), "301+0:1 ");
    EXPECT_EQ(Text("UI_Trade_NameSearch"), "Ring");
    ChooseCard<UICardTradeMenu>(eTradeGroup::Weapon);
    search({}, "nothing");
    // A text without any matching name gives an empty list, not an unfiltered one.
    EXPECT_EQ(ListedItems(), "");
    EXPECT_EQ(Text("lbl_empty"), "조건에 맞는 아이템이 없습니다.");
    ChooseClass(eCharacterClass::Warrior);
    // Another class leaves the search as it is; choosing a category ends it.
    EXPECT_EQ(ListedItems(), "") << "nothing has that name";
    ChooseCard<UICardTradeMenu>(eTradeGroup::All);
    EXPECT_THAT(ListedItems(), testing::StartsWith("132+0:1 301+0:1 "));

    ChooseClass(eCharacterClass::None);
    // Set directly instead of in the popup. The list of items does not look at it: the blade still
    // counts three offers.
    TradeFilter::searchOption = {.minEnchantLevel = 1, .maxEnchantLevel = 4};
    ChooseCard<UICardTradeMenu>(eTradeGroup::Weapon);
    EXPECT_THAT(ListedItems(), testing::StartsWith("121+0:3 132+0:1 "));
    Push("btn_search");
    Me().Push("tgl_gradeAll");
    // The toggles are numbered from one below the rank.
    Me().Push(Format("tgl_grade{0}", static_cast<int>(eItemRank::Rare) - 1));
    Me().Push("btn_OK");
    EXPECT_EQ(ListedItems(), "121+0:3 162+0:0 163+0:0 164+0:0 165+0:0 166+0:0 ");
    Pick(Summaries, 0);
    // Here the levels count: 0 and 7 are outside 1 to 4 and left out though they have offers,
    // while 1, 2 and 4 are listed without any.
    EXPECT_EQ(ListedItems(), "121+3:1 121+1:0 121+2:0 121+4:0 ");
}

TEST_F(BuyMenuTest, AShortcutShowsItsItemToEveryClass) {
    Offer({.itemId = Greatsword, .count = 1, .price = 100});
    servers->network.delay = 0.8;
    UITradeWindow::Open(Greatsword);
    Me().Await("the exchange", [] { return static_cast<bool>(Window()); });
    EXPECT_NE(Text("UI_Trade_NameSearch"), "") << "what is searched for is known before the reply";
    Me().Wait(2);
    // The knight cannot use the greatsword, so the shortcut has to go without the class that the
    // exchange otherwise starts with.
    EXPECT_EQ(ListedItems(), "132+0:1 ");
}

TEST_F(BuyMenuTest, LeavingAsksAsLongAsThereIsABasket) {
    OfferPotions({10});
    Open();
    ShowPotions();
    Push("btnSelect");
    Me().Hit(Key::Escape);
    Me().Push("btn_no");
    Me().Wait(0.3);
    EXPECT_THAT(Basket(), ElementsAre(10));
    // The close button has to ask as Escape does.
    Me().Push("btn_close");
    Me().Push("btn_yes");
    Me().Wait(0.3);
    EXPECT_FALSE(Window());
    Open();
    // Leaving has emptied the basket, so Escape now closes the window without a question.
    EXPECT_THAT(Basket(), IsEmpty());
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_FALSE(Window());
}

}
}
