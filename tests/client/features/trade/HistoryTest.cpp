// What the player has traded at the exchange, and its bookmarks there.

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/UICardTradeHistory.h"
#include "client/features/trade/UICardTradeMainItem.h"
#include "client/features/trade/UICardTradeSell.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/RedDotManager.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/trade/TradeWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

class TradeHistoryTest : public TradeWorld {
protected:
    void SetMost(std::string_view constant, int most) {
        tables.Set(DataManager::Get<LoaderConstantConfig>().Expect(constant).Value1, most);
    }
};

TEST_F(TradeHistoryTest, ACardTellsThePriceAndWhatTheSellerHasGot) {
    struct Case {
        eTradeMenu menu;
        TradeHistoryPacket entry;
        std::string text;
    };
    DateTime date(2026, 3, 7, 18, 5, 0);
    const Case cases[] = {
        {eTradeMenu::Sell,
         {.itemId = Potion, .count = 10, .price = 1000, .commisionPrice = 50, .regDate = date},
         "판매 1000 (100), 950 (95)"},
        {eTradeMenu::Sell,
         {.itemId = Blade, .count = 1, .price = 21, .commisionPrice = 2, .regDate = date},
         "판매 21 (), 19 ()"},
        {eTradeMenu::Buy, {.itemId = Potion, .count = 8, .price = 20, .regDate = date}, "구매 20 (2.50),  ()"},
        {eTradeMenu::Buy, {.itemId = Potion, .count = 0, .price = 20, .regDate = date}, "구매 20 (0.00),  ()"},
    };
    Ref<UICardTradeHistory> card = UIManager::Instance().CreateUI<UICardTradeHistory>();
    for (const Case& each : cases) {
        card->UpdateItemData(std::make_shared<InstanceTradeItem>(each.entry, each.menu));
        EXPECT_EQ(TextIn(*card, "obj_buy") + TextIn(*card, "obj_sell") +
                      Format(" {0} ({1}), {2} ({3})", TextIn(*card, "lbl_originAccounts_price"),
                             TextIn(*card, "lbl_originAccounts_eachPrice"), TextIn(*card, "lbl_balanceAccounts_price"),
                             TextIn(*card, "lbl_balanceAccounts_eachPrice")),
                  each.text);
        EXPECT_EQ(TextIn(*card, "lbl_value3"), "2026.03.07 18:05");
    }
}

TEST_F(TradeHistoryTest, TheLatestTradesAreListedAndTheRarestOfAMoment) {
    constexpr int Rarer = 142;
    DateTime now = TroskUtil::ServerTime();
    auto entry = [now](int itemId, int price, int hoursAgo) {
        return TradeHistoryPacket{
            .itemId = itemId, .count = 1, .price = price, .regDate = now - TimeSpan::FromHours(hoursAgo)};
    };
    Record().tradePurchases = {entry(Blade, 1, 1), entry(Blade, 2, 3), entry(Blade, 3, 5)};
    Record().tradeSales = {entry(Rarer, 4, 3), entry(Blade, 5, 2), entry(Blade, 6, 4)};
    auto prices = [] { return Listed<InstanceTradeItem>("historyScrolView", &InstanceTradeItem::price); };
    auto choose = [](int group) {
        Window()->Element<TradeHistoryMenu>("obj_accountNhistory")->Element<Dropdown>("obj_fillter")->SetValue(group);
    };
    SetMost("TradeSellHistoryMaxCount", 5);
    RedDotManager::Instance().AddTrade(RedDotManager::TradeMenuType::Account);
    Open();
    EXPECT_TRUE(Window()->Element("rdt_history")->IsActive());
    Push("tgl_accountNhistory");
    EXPECT_FALSE(Window()->Element("rdt_history")->IsActive());
    EXPECT_FALSE(RedDotManager::Instance().IsDirtyTrade(RedDotManager::TradeMenuType::Account));
    EXPECT_THAT(prices(), ElementsAre(1, 5, 4, 2, 6));
    choose(static_cast<int>(eAccountGroup::Sell));
    EXPECT_THAT(prices(), ElementsAre(5, 4, 6));
    choose(static_cast<int>(eAccountGroup::Buy));
    EXPECT_THAT(prices(), ElementsAre(1, 2, 3));
    Push("tgl_accountNhistory");
    EXPECT_THAT(prices(), ElementsAre(1, 2, 3)) << "that tab was open";
    // It begins with all of them again.
    Push("tgl_buy");
    Push("tgl_accountNhistory");
    EXPECT_THAT(prices(), ElementsAre(1, 5, 4, 2, 6));
    EXPECT_EQ(TextIn(*Window(), "lbl_filltername"), "전체");
    // Even before the reply.
    choose(static_cast<int>(eAccountGroup::Buy));
    Push("tgl_buy");
    servers->network.delay = 0.8;
    Push("tgl_accountNhistory");
    EXPECT_THAT(prices(), ElementsAre(1, 5, 4, 2, 6));
}

TEST_F(TradeHistoryTest, AFilterTellsOfNothingBeforeTheReplyHasCome) {
    Record().tradePurchases = {{.itemId = Blade, .count = 1, .price = 1}};
    Open();
    servers->network.delay = 0.8;
    Push("tgl_accountNhistory");
    Window()->Element<Dropdown>("obj_fillter")->SetValue(static_cast<int>(eAccountGroup::Sell));
    EXPECT_TRUE(Me().Sees("historyWaiting"));
    EXPECT_FALSE(Me().Sees("obj_noitemnotice"));
    Me().Wait(2);
    EXPECT_TRUE(Me().Sees("obj_noitemnotice")) << "there are only purchases";
}

TEST_F(TradeHistoryTest, AnotherCharacterFindsNoneOfThem) {
    Record().tradePurchases = {{.itemId = Blade, .count = 1, .price = 1}};
    Record().tradeSales = {{.itemId = Blade, .count = 1, .price = 2}};
    Trade().ReqTradeHistoryList();
    Me().Wait(0.1);
    EXPECT_EQ(Trade().LstBuyHistoryItemInfo().size() + Trade().LstSellHistoryItemInfo().size(), 2u);
    ContentsManager::Instance().ResetAllContents();
    EXPECT_EQ(Trade().LstBuyHistoryItemInfo().size() + Trade().LstSellHistoryItemInfo().size(), 0u);
}

TEST_F(TradeHistoryTest, BookmarksStayInTheirOrderAndTellTheLowestPrice) {
    constexpr int Hide = 501;
    auto items = [] { return Listed<InstanceTradeSummary>("favoriteScrollView", &InstanceTradeSummary::itemId); };
    auto cardAt = [](int index) {
        Ref<Rectangle> card = Window()->Element<ReusableScrollRect>("favoriteScrollView")->GetSlot(index);
        return card->Object().Get<UICardTradeMainItem>();
    };
    auto touchStar = [&](int index) {
        Me().Tap(*cardAt(index)->Element<Rectangle>("toggle_favorite"));
        Me().Wait(0.2);
    };
    auto reopen = [&] {
        Push("tgl_buy");
        Push("tgl_bookmark");
    };
    Offer({.itemId = Potion, .count = 1, .price = 70});
    Offer({.itemId = Potion, .count = 100, .price = 30});
    for (int itemId : {Blade, Potion, Hide}) Trade().SetBookMark(itemId, true);
    Open();
    Push("tgl_bookmark");
    EXPECT_THAT(items(), ElementsAre(Blade, Potion, Hide));
    EXPECT_EQ(TextIn(*cardAt(0), "lbl_price"), "0");
    EXPECT_EQ(TextIn(*cardAt(1), "lbl_price"), "0.3") << "of a single one";
    Offers().clear();
    reopen();
    EXPECT_EQ(TextIn(*cardAt(1), "lbl_price"), "0") << "nobody offers any";
    touchStar(1);
    SetMost("TradeBookMarkMaxCount", 2);
    touchStar(1);
    AwaitText("SystemMessage_323");
    EXPECT_FALSE(cardAt(1)->Element<Toggle>("toggle_favorite")->IsOn());
    SetMost("TradeBookMarkMaxCount", 3);
    touchStar(1);
    reopen();
    EXPECT_THAT(items(), ElementsAre(Blade, Hide, Potion));
    EXPECT_EQ(TextIn(*Window(), "lbl_bookmarkTextGuide"), "즐겨찾기 3/3");
    for (int i = 0; i < 3; ++i) touchStar(i);
    reopen();
    EXPECT_TRUE(Window()->Element("obj_favoriteempty")->IsActive());
}

TEST_F(TradeHistoryTest, ABookmarkLeadsToTheOffersOfItsItem) {
    Offer({.itemId = Potion, .count = 1, .price = 70});
    Offer({.itemId = Blade, .count = 1, .enchantLevel = 2, .price = 500});
    Trade().SetBookMark(Blade, true);
    Trade().SetBookMark(Potion, true);
    Open();
    Push("tgl_bookmark");
    Pick("favoriteScrollView", 1);
    auto prices = [] { return Listed<InstanceTradeItem>("itemConsumeScrolView", &InstanceTradeItem::price); };
    EXPECT_THAT(prices(), ElementsAre(70));
    Push("tgl_buy");
    EXPECT_THAT(prices(), ElementsAre(70)) << "that tab is open";
    EXPECT_TRUE(Window()->Element<Toggle>("tgl_buy")->IsOn());
    Push("tgl_bookmark");
    Ref<Rectangle> card = Window()->Element<ReusableScrollRect>("favoriteScrollView")->GetSlot(0);
    Me().Tap(*card->Object().Get<UICardTradeMainItem>()->Element<Rectangle>("icon"));
    Me().Wait(0.3);
    EXPECT_EQ(Listed<InstanceTradeSummary>("itemGroupsScrolView", &InstanceTradeSummary::itemId).at(0), Blade);
    EXPECT_THAT(Listed<InstanceTradeSummary>("itemGroupsScrolView", &InstanceTradeSummary::minPrice),
                testing::Contains(500));

    // The offers of the item before are not taken for its own.
    constexpr int Hide = 501;
    Trade().SetBookMark(Hide, true);
    for (int index : {1, 2}) {
        Push("tgl_bookmark");
        if (index == 2) servers->network.delay = 0.8;
        Pick("favoriteScrollView", index);
        EXPECT_THAT(prices(), testing::SizeIs(2 - index));
    }
}

TEST_F(TradeHistoryTest, BookmarksAreSavedWhenTheExchangeCloses) {
    Open();
    Trade().SetBookMark(Blade, true);
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_EQ(VantaOptions::trade.BookMark, Format("{0} ", Blade));
}

// The server may be newer than the tables.
TEST_F(TradeHistoryTest, WhatTheTablesLackHasNoName) {
    constexpr int Unknown = 987654;
    UIManager& windows = UIManager::Instance();
    auto offer = std::make_shared<InstanceTradeItem>(TradeItemPacket{.itemId = Unknown, .count = 1, .price = 5});
    Ref<UICardTradeHistory> entry = windows.CreateUI<UICardTradeHistory>();
    entry->UpdateItemData(offer);
    EXPECT_EQ(TextIn(*entry, "lbl_itemname"), "");
    EXPECT_EQ(TextIn(*entry, "lbl_originAccounts_price"), "5");
    Ref<UICardTradeSell> own = windows.CreateUI<UICardTradeSell>();
    own->UpdateItemData(offer);
    EXPECT_EQ(TextIn(*own, "lbl_itemname"), "");
    EXPECT_EQ(TextIn(*own, "lbl_cost"), "5");
}

}
}
