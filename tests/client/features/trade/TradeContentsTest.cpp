// What the client knows of the exchange: also when replies fail, come late or never.

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "client/features/trade/TradeContents.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Lists.h"
#include "tests/client/Happened.h"
#include "tests/client/features/trade/TradeWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using State = eTradeItemState;
using testing::ElementsAre;

// Talks to the client's model of the exchange without opening its window. The helpers ask the
// server, wait for the reply and hand out what the client holds then, so a request that is ignored
// leaves them with the earlier list.
class TradeContentsTest : public TradeWorld {
protected:
    // Happened hands out the notes and clears them, so nothing noted earlier gets into a test.
    TradeContentsTest() { Happened(); }

    // The offers of that item, as the player sees them.
    TradeItems OffersOf(int itemId, int enchantLevel = 0) {
        // The list depends on the item and its enchant level together: blades of level 3 are
        // another list than those of level 0.
        Trade().ReqItemList(InstanceTradeSummary(itemId, enchantLevel));
        Me().Wait(0.1);
        return Trade().LstItemInfo();
    }
    TradeItems OwnOffers() {
        Trade().ReqSellList();
        Me().Wait(0.1);
        return Trade().LstSellItemInfo();
    }
    // How many there are in the bag and on sale.
    int64_t Seen(int itemId) {
        // The player's own offers have to be in the list for the sum to hold: a blade that is put
        // on sale leaves the bag and turns up there.
        return Bag().GetItemStackCount(itemId) + Sum(OffersOf(itemId), [](const auto& offer) { return offer->count; });
    }
    static std::vector<int> Bookmarks() {
        std::vector<int> ids;
        for (const auto& [id, bookmark] : Trade().GetBookMarkAllTradeItems()) ids.push_back(id);
        return ids;
    }
    static bool HasDot(int64_t serial) { return RedDotManager::Instance().IsDirtyTrade(serial); }
};

TEST_F(TradeContentsTest, NothingIsDoubledOrLostWithTheConnection) {
    struct Case {
        const char* name;
        // In frames, from the request until nothing is on its way any more but the last reply.
        int time;
        // Runs after the offers of its round are set up, so it looks up the current ones by
        // itself.
        std::function<void()> request;
    };
    // OwnOffers has the seven potions on sale at 0 and the five that are sold at 1, in the order
    // in which they were made. Taking back uses the first, collecting the second.
    const Case cases[] = {
        {"buy", 1, [&] { Trade().ReqTradeBuyItem(OffersOf(Potion)); }},
        {"offer", 1, [&] { Trade().ReqTradeSellItem(Blade, Bag().GetItemsByItemID(Blade).back()->serial, 1, 100); }},
        {"take back", 1, [&] { Trade().ReqCacelTrade(OwnOffers().at(0), false); }},
        {"offer anew", 3, [&] { Trade().ReqCacelTrade(OwnOffers().at(0), true); }},
        {"collect", 1, [&] { Trade().ReqTradeAccounts(OwnOffers().at(1)->idx); }},
    };
    for (const auto& [name, time, request] : cases) {
        // Includes both ends, so "offer anew" is cut after 0, 1, 2 and 3 frames. At 0 the
        // connection goes before a frame has run since the request.
        for (int moment = 0; moment <= time; ++moment) {
            SCOPED_TRACE(Format("{0}, cut after {1} frames", name, moment));
            // An earlier round may have bought, sold or withdrawn something, so each one starts
            // with its own offers and another blade.
            Offers().clear();
            OfferOwn({.itemId = Potion, .count = 7, .price = 100});
            OfferOwn({.itemId = Potion, .count = 5, .price = 100}, State::Selled);
            Offer({.itemId = Potion, .count = 3, .price = 100});
            Give(Blade);
            // Counted before the request. Whether the server carries it out or it is lost, the sum
            // of bag and offers has to be the same afterwards.
            int64_t blades = Seen(Blade);
            int64_t potions = Seen(Potion);

            request();
            for (int frame = 0; frame < moment; ++frame) game->run.Step();
            servers->network.Cut();
            // The loss has to be noticed first, and after reconnecting the client needs time to
            // fetch its state again.
            Me().Wait(1);
            AwaitReconnection();
            Me().Wait(1);

            ExpectTheServersBag();
            // Collecting and buying change the diamonds, so the client's balance is compared with
            // the server's and not with an amount from before.
            EXPECT_EQ(UIUtil::GetBalance(ePriceType::Diamond), demo::Goods(ServerPlayer()).Amount(eItemType::Dia));
            EXPECT_EQ(Seen(Blade), blades);
            EXPECT_EQ(Seen(Potion), potions);
        }
    }
}

TEST_F(TradeContentsTest, AnItemIsOfferedAnewOnlyWhenThePlayerWantsThat) {
    OfferOwn({.itemId = Blade, .count = 1, .price = 100});
    OfferOwn({.itemId = Blade, .count = 1, .price = 200});
    TradeItems own = OwnOffers();
    Conditions().ignored = {ePacketId::CS_TradeSellCancel};
    // This wish to offer anew gets no reply. It must not pass to the next withdrawal, which is
    // made without it.
    Trade().ReqCacelTrade(own[0], true);
    Me().Wait(1);
    Conditions().ignored = {};
    Trade().ReqCacelTrade(own[1], false);
    Me().Wait(0.3);
    EXPECT_TRUE(TakeSent<CS_TradeSell>().empty()) << "the first reply was lost";

    // Now the reply comes, and the item is sold again at its old price of 100. The offer at 200
    // was taken back above, so one is left.
    Trade().ReqCacelTrade(own[0], true);
    Me().Wait(0.3);
    EXPECT_EQ(TakeSent<CS_TradeSell>().size(), 1u);
    EXPECT_EQ(Trade().LstSellItemInfo().at(0)->price, 100);
    EXPECT_EQ(Offers().size(), 1u);

    GiveUpReplies();
    // What the bag has no room for stays where it is.
    const struct {
        Result result;
        bool isOfferedAnew;
        const char* message;
    } refusals[] = {
        {Result::TakeFailByWeightOver, false, "SystemMessage_3101"},
        {Result::NotEnoughInventoryCapacity, true, "SystemMessage_Trade_FailRegistration"},
        {Result::NotEnoughInventoryCapacity, false, "SystemMessage_310"},
    };
    // The server keeps quiet, so that the refusals below are the only replies.
    Conditions().ignored = {ePacketId::CS_TradeSellCancel};
    for (const auto& [result, isOfferedAnew, message] : refusals) {
        TradeItems kept = OwnOffers();
        Trade().ReqCacelTrade(kept.at(0), isOfferedAnew);
        // The same refusal for a full bag has two messages, depending on whether the item was to
        // be offered anew.
        Tell(SC_TradeSellCancel{result, *kept.at(0)});
        AwaitText(message);
        EXPECT_EQ(Trade().LstSellItemInfo(), kept);
        // After a refusal nothing is sold again, even where that was wanted: the item has not left
        // the exchange.
        EXPECT_TRUE(TakeSent<CS_TradeSell>().empty());
    }
}

TEST_F(TradeContentsTest, AnOfferIsListedOnceThoughTheListOvertakesItsReply) {
    TradeItemPacket offer{.idx = 1, .itemId = Potion, .count = 1, .serial = 1, .price = 10};
    Tell(SC_TradeSellList{.result = Result::Success, .tradeItemList = {offer}});
    // The reply names the offer that the list has already brought. It has to be recognised, not
    // added a second time.
    Tell(SC_TradeSell{Result::Success, offer});
    EXPECT_THAT(Trade().LstSellItemInfo(), testing::SizeIs(1));
}

TEST_F(TradeContentsTest, WhatIsBoughtOrGoneLeavesTheBasket) {
    for (int price : {10, 20, 30}) Offer({.itemId = Blade, .count = 1, .price = price});
    for (const TradeItemPtr& offer : OffersOf(Blade)) Trade().AddToBasket(offer);
    // Taken away on the server alone. The client still lists this offer and has it in the basket.
    std::erase_if(Offers(), [](const demo::TradeRecord& offer) { return offer.item.price == 20; });

    std::vector<Result> results;
    // Listening lasts as long as this object, so it has to be kept in a variable.
    Subscription listening =
        Trade().OnBuyResult.Subscribe([&](const std::vector<TradeBuyResult>& bought, const HiddenOutcome&) {
            for (const TradeBuyResult& each : bought) results.push_back(each.result);
        });
    // A copy, because the basket gets shorter while its former entries are still needed.
    TradeItems wished = Trade().LstWishItemInfo();
    Trade().ReqTradeBuyItem({wished[0], wished[1]});
    Me().Wait(0.1);
    // One request brings a result for each offer. The one at 20 fails, but it is gone as well, so
    // both leave the basket and the list, and the offer at 30 stays.
    EXPECT_THAT(results, ElementsAre(Result::Success, Result::AlreadySelled));
    EXPECT_EQ(Trade().LstWishItemInfo(), TradeItems{wished[2]});
    EXPECT_EQ(Trade().LstItemInfo(), TradeItems{wished[2]});

    // A list of other items says nothing about those in the basket.
    Offers().clear();
    OffersOf(Blade, 3);
    EXPECT_TRUE(Trade().IsInBasket(wished[2]->serial));
    // This is the list that the offer would be in, so its absence now counts.
    OffersOf(Blade);
    EXPECT_FALSE(Trade().IsInBasket(wished[2]->serial));
}

TEST_F(TradeContentsTest, AListThatTheServerSkipsEmptiesNoBasket) {
    Offer({.itemId = Potion, .count = 1, .price = 10});
    Conditions().ignored = {ePacketId::CS_TradeDetailList};
    // The reply to this request never comes. If the client went on expecting it, it would take the
    // next list for that of the blades, and the empty list at the end for that of the potions,
    // which would empty the basket.
    OffersOf(Blade);
    Conditions().ignored = {};
    for (const TradeItemPtr& offer : OffersOf(Potion)) Trade().AddToBasket(offer);
    // Nobody offers any.
    OffersOf(Blade, 3);
    EXPECT_THAT(Trade().LstWishItemInfo(), testing::SizeIs(1));
}

TEST_F(TradeContentsTest, PricesComeToWhoHasAskedForThemLast) {
    Subscription listening = Trade().OnPricesRefused.Subscribe([] { Note("none"); });
    // The callback notes its name, so the notes show whose request was answered. A refusal notes
    // "none" instead.
    auto ask = [](int itemId, const char* what) {
        Trade().ReqTradeItemInfo(itemId, 0, [what](const SC_TradeItemPriceCheck&) { Note(what); });
    };
    ask(Blade, "first");
    ask(999'999, "refused");
    ask(Potion, "last");
    Me().Wait(0.1);
    // Of three requests in a row the last is answered. The refusal in the middle is not reported
    // either, as nobody waits for it any more.
    EXPECT_EQ(Happened(), "last");
    ask(999'999, "refused");
    Me().Wait(0.1);
    EXPECT_EQ(Happened(), "none");

    Conditions().ignored = {ePacketId::CS_TradeItemPriceCheck};
    ask(Blade, "ignored");
    ask(Potion, "slow");
    Me().Wait(0.1);
    // Prices of the blade arrive, but the potion was asked for last, so they are dropped and the
    // request for the potion stays open.
    Tell(servers->game.world.market.Prices(Blade, 0));
    EXPECT_EQ(Happened(), "");
    Tell(servers->game.world.market.Prices(Potion, 0));
    EXPECT_EQ(Happened(), "slow");
    Conditions().ignored = {};
    ask(Blade, "later");
    Me().Wait(0.1);
    EXPECT_EQ(Happened(), "later");

    ask(Blade, "lost");
    // The connection takes the request with it. Its callback must not be called with the prices
    // that are asked for afterwards.
    Reconnect();
    ask(Blade, "after");
    Me().Wait(0.1);
    EXPECT_EQ(Happened(), "after");
}

TEST_F(TradeContentsTest, ADotTellsWhatWaits) {
    // An hour ahead of the clock, to show that the exchange goes by the time in the server's
    // reply.
    DateTime now = TroskUtil::ServerTime() + TimeSpan::FromHours(1);
    auto offer = [&](State state, int64_t serial, double seconds) {
        return TradeItemPacket{.idx = serial,
                               .itemId = Potion,
                               .count = 1,
                               .serial = serial,
                               .price = 1000,
                               .expireTime = now + TimeSpan::FromSeconds(seconds),
                               .state = static_cast<uint8_t>(state)};
    };
    Tell(SC_TradeSellList{.result = Result::Success,
                          .tradeItemList = {offer(State::Selling, 1, 5), offer(State::Expired, 2, -5),
                                            offer(State::Selled, 3, 10), offer(State::Selled, 4, 10)},
                          .commisionRate = 5,
                          .serverNow = now});
    // 1000 less 5%. The list keeps the order of the reply, so this is the offer with serial 3.
    EXPECT_EQ(Trade().LstSellItemInfo().at(2)->accountPrice, 950);
    EXPECT_TRUE(HasDot(2));
    // The expired item has its dot at once, but a sale waits for its expireTime, which is 10
    // seconds away.
    EXPECT_FALSE(HasDot(3));
    // Collected before its time has come, so no dot may appear for it later.
    Tell(SC_TradeCalculate{Result::Success, 4});
    // Goes past the 10 seconds of both sales.
    Me().Wait(15);
    EXPECT_TRUE(HasDot(3));
    EXPECT_FALSE(HasDot(4)) << "its proceeds were collected before";
    EXPECT_NEAR((Trade().TradeServerTime() - now).TotalSeconds(), 15, 1);

    // All proceeds are collected, but an item waits as well.
    RedDotManager::Instance().AddTrade(RedDotManager::TradeMenuType::Sell);
    // An idx of 0 collects all proceeds. The offers with serials 1 and 2 are not sold and stay.
    Tell(SC_TradeCalculate{Result::Success, 0});
    EXPECT_EQ(Trade().LstSellItemInfo().size(), 2u);
    EXPECT_FALSE(HasDot(3));
    EXPECT_TRUE(RedDotManager::Instance().IsDirtyTrade(RedDotManager::TradeMenuType::Sell));
    // The expired item was the last thing that waited, so the dot of the menu goes with it.
    Tell(SC_TradeSellCancel{Result::Success, offer(State::Expired, 2, -5)});
    EXPECT_FALSE(RedDotManager::Instance().IsDirtyTrade(RedDotManager::TradeMenuType::Sell));

    // The item is taken back, but proceeds still wait.
    Tell(SC_TradeSellList{.result = Result::Success,
                          .tradeItemList = {offer(State::Expired, 5, -5), offer(State::Selled, 6, 10)},
                          .serverNow = now});
    // The menu's dot was cleared above and is set again for the opposite order: the item goes
    // first, the proceeds second.
    RedDotManager::Instance().AddTrade(RedDotManager::TradeMenuType::Sell);
    Tell(SC_TradeSellCancel{Result::Success, offer(State::Expired, 5, -5)});
    EXPECT_TRUE(RedDotManager::Instance().IsDirty(eRedDotFlag::Trade));
    Tell(SC_TradeCalculate{Result::Success, 0});
    EXPECT_FALSE(RedDotManager::Instance().IsDirty(eRedDotFlag::Trade));
}

TEST_F(TradeContentsTest, BookmarksSurviveDamage) {
    // Reads the bookmarks from the options, as on entering the game.
    auto enterGame = [] {
        ContentsManager::Instance().ExecuteAllTriggerSchedule(ContentsScheduleTrigger::OnEnterGame);
    };
    // Holds extra spaces, a word, a repeated id, an unknown one, a negative one and one too large
    // for an integer. The two good ids survive, once each and in their order.
    VantaOptions::trade.BookMark = Format("{0}  x {1} {0} 999999 -1 99999999999999999999 ", Blade, Potion);
    VantaOptions::trade.Apply();
    enterGame();
    EXPECT_THAT(Bookmarks(), ElementsAre(Blade, Potion));

    constexpr int Hide = 501;
    // A row without a place at the exchange, and none at all.
    for (int itemId : {Hide, Potion, 0, 999'999}) Trade().SetBookMark(itemId, true);
    // Removing a bookmark and setting it again moves it to the end.
    Trade().SetBookMark(Blade, false);
    Trade().SetBookMark(Blade, true);
    // What was unreadable or unknown is gone from the stored text too, and the rejected ids have
    // not got into it.
    EXPECT_EQ(VantaOptions::trade.BookMark, Format("{0} {1} {2} ", Potion, Hide, Blade));
    enterGame();
    EXPECT_THAT(Bookmarks(), ElementsAre(Potion, Hide, Blade));
}

}
}
