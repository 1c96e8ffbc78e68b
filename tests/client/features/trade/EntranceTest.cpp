// How players get to the exchange, and what calls them there.

#include <gmock/gmock.h>

#include "client/player/PlayerInfo.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UINeighbours.h"
#include "tests/client/features/trade/TradeWorld.h"

namespace vanta {
namespace {

class EntranceTest : public TradeWorld {
protected:
    void OpenFromDetails(int itemId) {
        GameInventory::Get().ShowItemDetail(First(itemId), {});
        Me().Push("btn_trade");
        Me().Wait(0.5);
    }
};

TEST_F(EntranceTest, AnItemLeadsToItsOffersOnceACharacterHasTheLevel) {
    Give(Potion);
    PlayerInfo::Instance().TopLevel = 2;
    OpenFromDetails(Potion);
    AwaitText(Localization::Format("SystemMessage_321", 3));
    EXPECT_FALSE(Window());

    PlayerInfo::Instance().TopLevel = 3;
    OpenFromDetails(Potion);
    ASSERT_TRUE(Window());
    EXPECT_THAT(Listed<InstanceTradeSummary>("itemGroupsScrolView", &InstanceTradeSummary::itemId),
                testing::ElementsAre(Potion));
}

TEST_F(EntranceTest, NoMenuSaysThatItIsEmptyBeforeItsReplyHasCome) {
    OfferOwn({.itemId = Blade, .count = 1, .price = 100});
    Record().tradeSales = {{.itemId = Blade, .count = 1, .price = 2}};
    servers->network.delay = 0.8;
    for (auto [tab, notice] : {std::pair("tgl_sell", "obj_empty_sell"), {"tgl_accountNhistory", "obj_noitemnotice"}}) {
        Open();
        Push(tab);
        for (int moment = 0; moment < 12; ++moment) {
            EXPECT_FALSE(Me().Sees(notice)) << moment;
            Me().Wait(0.2);
        }
        UIManager::Instance().CloseScreenUI();
    }
}

TEST_F(EntranceTest, NoSignTurnsOverWhatHasCome) {
    using enum ePacketId;
    for (auto [tab, sign] :
         {std::pair("tgl_buy", "buyWaiting"), {"tgl_sell", "sellWaiting"}, {"tgl_accountNhistory", "historyWaiting"}}) {
        SCOPED_TRACE(tab);
        Conditions().ignored = {CS_TradeSummaryList, CS_TradeSellList, CS_TradeHistoryList};
        Open();
        Push(tab);
        EXPECT_TRUE(Me().Sees(sign));
        UIManager::Instance().CloseScreenUI();
        Conditions().ignored = {};
        // One reply is missing now.
        Open();
        Push(tab);
        EXPECT_FALSE(Me().Sees(sign));
        UIManager::Instance().CloseScreenUI();
    }
}

TEST_F(EntranceTest, TheRedDotOfASaleGoesOutOnceItIsCollected) {
    RedDotManager::Instance().RemoveDirty(eRedDotFlag::All);
    servers->game.world.market.Sell(OfferOwn({.itemId = Blade, .count = 1, .price = 100}));
    Me().Await("obj_menu_reddot");
    Me().Push("btn_menu_Menu");
    Me().Await("obj_reddot_Trade");
    Me().Push("btn_menu_Trade");
    Me().Await("rdt_sell");

    Push("tgl_sell");
    Push("btn_calculate_all");
    EXPECT_FALSE(Me().Sees("rdt_sell"));
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_FALSE(Window() || Me().Sees("obj_menu_reddot"));
    Me().Push("btn_menu_Menu");
    EXPECT_FALSE(Me().Sees("obj_reddot_Trade"));
}

TEST_F(EntranceTest, TheRedDotOfASaleGoesOutWhereverThePlayerIsWhenItsProceedsCome) {
    for (bool isLeaving : {false, true}) {
        SCOPED_TRACE(isLeaving);
        servers->network.delay = 0;
        RedDotManager::Instance().RemoveDirty(eRedDotFlag::All);
        servers->game.world.market.Sell(OfferOwn({.itemId = Blade, .count = 1, .price = 100}));
        Me().Await("obj_menu_reddot");
        Open();
        Push("tgl_sell");
        servers->network.delay = 0.8;
        Push("btn_calculate_all");
        isLeaving ? Me().Hit(Key::Escape) : Push("tgl_buy");
        Me().Wait(2);
        EXPECT_FALSE(Me().Sees("rdt_sell") || Me().Sees("obj_menu_reddot"));
        UIManager::Instance().CloseScreenUI();
    }
}

TEST_F(EntranceTest, TheRedDotOfASaleGoesOutThoughTheReplyToItsCollectionIsLost) {
    RedDotManager::Instance().RemoveDirty(eRedDotFlag::All);
    servers->game.world.market.Sell(OfferOwn({.itemId = Blade, .count = 1, .price = 100}));
    Me().Await("obj_menu_reddot");
    Trade().ReqSellList();
    Me().Wait(0.1);
    Trade().ReqTradeAccounts(0);
    game->run.Step();
    Reconnect();
    EXPECT_TRUE(Offers().empty());
    Trade().ReqSellList();
    Me().Wait(0.1);
    EXPECT_FALSE(RedDotManager::Instance().IsDirty(eRedDotFlag::Trade));
}

}
}
