// The exchange, by its requests.

#include <algorithm>
#include <functional>
#include <limits>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Contents.h"
#include "client/protocol/Trade.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

// Ann and Ben trade with each other.
class TradeTest : public HeroWorld {
protected:
    // Ann comes from the base and plays for player 7. Ben is a member with an initializer, so he
    // is connected by the time this body runs.
    TradeTest() { ben.Enter(8); }

    // The server's own list, with the offers of players and of traders in whatever state. Tests
    // change it directly to bring about what would take days.
    std::vector<demo::TradeRecord>& Offers() { return server->world.realm.trades; }
    int64_t Amount(int64_t player, eItemType currency) { return demo::Goods(PlayerOf(player)).Amount(currency); }

    // Only builds the request, so that the same helper serves for sales that succeed and for those
    // that have to be refused.
    static CS_TradeSell SaleOf(const ItemPacket& item, int32_t count, int32_t price) {
        return {item.serial, item.itemId, count, price};
    }
    // The packet in the reply carries the idx under which the offer is bought, taken back or paid
    // out later.
    TradeItemPacket Sell(const ItemPacket& item, int32_t count, int32_t price) {
        auto reply = ann.Ask<SC_TradeSell>(SaleOf(item, count, price));
        EXPECT_EQ(reply.result, Result::Success);
        return reply.itemInfo;
    }
    // The request as a whole succeeds even if no item can be bought; each item has its own result,
    // in the order asked for. Refusals of the whole request go through ExpectRefusal instead.
    static std::vector<Result> Buy(Traveller& who, std::vector<TradeItemPacket> items) {
        auto reply = who.Ask<SC_TradeBuy>(CS_TradeBuy{std::move(items)});
        EXPECT_EQ(reply.result, Result::Success);
        std::vector<Result> results;
        for (const TradeBuyResult& each : reply.itemInfoList) results.push_back(each.result);
        return results;
    }
    static std::vector<TradeItemPacket> OffersOf(Traveller& who, int32_t itemId, int32_t level = 0) {
        return who.Ask<SC_TradeDetailList>(CS_TradeDetailList{itemId, level}).tradeItemList;
    }
    // There has to be such an offer, as the result of the search is dereferenced unchecked. The
    // veteran starts with some in each state.
    TradeItemPacket OwnOffer(eTradeItemState state) {
        auto own = ann.Ask<SC_TradeSellList>(CS_TradeSellList()).tradeItemList;
        return *std::ranges::find(own, static_cast<uint8_t>(state), &TradeItemPacket::state);
    }
    std::vector<int32_t> ItemsUnder(eTradeGroup group, eTradeSubGroup subGroup) {
        auto reply = ann.Ask<SC_TradeSummaryList>(CS_TradeSummaryList{
            eTradeSummaryType::SubGroup, static_cast<int32_t>(group), static_cast<int32_t>(subGroup)});
        std::vector<int32_t> ids;
        for (const TradeSummaryPacket& summary : reply.tradeSummaryList) ids.push_back(summary.itemId);
        return ids;
    }
    // On sale for so long that a trader may buy it.
    demo::TradeRecord& OfferLongAgo(TradeItemPacket item) {
        // Goes past the request: nothing leaves Ann's bag, no fee is paid, and the limits for
        // price and level are not asked. The records lie in a vector, so callers take what they
        // need from the reference before they make another offer.
        demo::TradeRecord& trade = server->world.market.Offer(Hero().info.charProfile.charId, std::move(item));
        // How long an offer has been on sale shows in the time it has left, so a near end makes it
        // an old one.
        trade.item.expireTime = server->world.now + TimeSpan::FromHours(1);
        return trade;
    }
    Result TakeBack(Traveller& who, const TradeItemPacket& item) {
        return who.Ask<SC_TradeSellCancel>(CS_TradeSellCancel{item}).result;
    }

    Traveller ben{run, server->Port()};
};

}

TEST_F(TradeTest, TheVeteranHasOffersInEachStateAndAHistory) {
    using enum eTradeItemState;
    auto own = ann.Ask<SC_TradeSellList>(CS_TradeSellList()).tradeItemList;
    // Two in each of three states make six, on which the test of the greatest number of offers
    // relies.
    for (eTradeItemState state : {Selling, Selled, Expired}) {
        EXPECT_GE(std::ranges::count(own, static_cast<uint8_t>(state), &TradeItemPacket::state), 2);
    }
    auto history = ann.Ask<SC_TradeHistoryList>(CS_TradeHistoryList());
    EXPECT_EQ(history.buyHistoryList.size(), 3);
    EXPECT_EQ(history.sellHistoryList.size(), 2);
}

TEST_F(TradeTest, WhatOnePlayerOffersAnotherOneBuysAsItIs) {
    int64_t gold = Amount(7, eItemType::Gold);
    int64_t annsDiamonds = Amount(7, eItemType::Dia);
    int64_t bensDiamonds = Amount(8, eItemType::Dia);
    ItemPacket sword = Spare(141);
    TradeItemPacket offer = Sell(sword, 1, 999);
    // The fee is paid at once and in gold, ten for each diamond of the price: 999 * 10 = 9990.
    EXPECT_EQ(Amount(7, eItemType::Gold), gold - 9990);
    EXPECT_EQ(std::ranges::count(Items(), sword.serial, &ItemPacket::serial), 0);

    EXPECT_EQ(Buy(ann, {offer}), std::vector{Result::CannotBuySelfTradeItem});
    // Throws away older notices, so that the one expected below can only come from this sale.
    while (ann.Take<SC_ContentNotify>()) {
    }
    auto seen = OffersOf(ben, 141, sword.enchantLevel);
    ASSERT_EQ(std::ranges::count(seen, offer.idx, &TradeItemPacket::idx), 1);
    // The same offer twice in one request: the first purchase takes effect before the second is
    // looked at, and Ben pays once.
    EXPECT_EQ(Buy(ben, {offer, offer}), (std::vector{Result::Success, Result::AlreadySelled}));
    EXPECT_EQ(Amount(8, eItemType::Dia), bensDiamonds - 999);
    // Found by the serial it had in Ann's bag: the item itself changes hands, with its level and
    // options, not a new one of its kind.
    const ItemPacket& bought = demo::Goods(PlayerOf(8)).Find(sword.serial);
    EXPECT_EQ(bought.enchantLevel, sword.enchantLevel);
    EXPECT_EQ(bought.optionStatList, sword.optionStatList);

    // Ann is told, and collects what is left of the price.
    EXPECT_TRUE(ann.Take<SC_ContentNotify>());
    EXPECT_EQ(TakeBack(ann, offer), Result::AlreadySelled);
    // Only the seller can collect, and for Ben the offer looks as if it did not exist.
    EXPECT_EQ(ben.Ask<SC_TradeCalculate>(CS_TradeCalculate{offer.idx}).result, Result::InvalidTradeIdx);
    // A twentieth of the price is kept: 999 / 20 = 49.95 is rounded up to 50, and 999 - 50 = 949.
    EXPECT_EQ(ann.Ask<SC_TradeCalculate>(CS_TradeCalculate{offer.idx}).addCash, 949);
    EXPECT_EQ(Amount(7, eItemType::Dia), annsDiamonds + 949);
    // Collecting ends the offer, so the money cannot be had twice.
    ExpectRefusal<SC_TradeCalculate>(Result::InvalidTradeIdx, CS_TradeCalculate{offer.idx});
    EXPECT_EQ(ann.Ask<SC_TradeHistoryList>(CS_TradeHistoryList()).sellHistoryList.at(0).commisionPrice, 50);
    EXPECT_EQ(ben.Ask<SC_TradeHistoryList>(CS_TradeHistoryList()).buyHistoryList.at(0).serial, sword.serial);
}

TEST_F(TradeTest, ItemsComeBackAndCanBeOfferedAgain) {
    constexpr int32_t RuneDust = 661;
    int64_t all = 1300;
    // Tops her up to exactly 1300, whatever the veteran has at the start, as long as it is no more
    // than that.
    demo::Goods(Ann()).Give(RuneDust, all - CountOf(RuneDust));
    TradeItemPacket offer = Sell(Spare(RuneDust), 900, 40);
    EXPECT_EQ(CountOf(RuneDust), all - 900);
    EXPECT_EQ(TakeBack(ben, offer), Result::InvalidTradeIdx);
    EXPECT_EQ(TakeBack(ann, offer), Result::Success);
    EXPECT_EQ(CountOf(RuneDust), all);
    // Ben still holds the packet of the offer that was taken back. He is told why it is gone, and
    // gets nothing.
    EXPECT_EQ(Buy(ben, {offer}), std::vector{Result::CanceledByBuyer});
    // They have filled up a stack and begun another. Offered again, they are named by the serial of the offer.
    auto renewed = ann.Ask<SC_TradeSell>(CS_TradeSell{offer.serial, RuneDust, 900, 40});
    EXPECT_EQ(renewed.itemInfo.count, 900);
    EXPECT_EQ(CountOf(RuneDust), all - 900);

    // An offer past its time can no longer be bought, but its item still belongs to Ann and waits
    // for her to fetch it.
    TradeItemPacket expired = OwnOffer(eTradeItemState::Expired);
    EXPECT_EQ(Buy(ben, {expired}), std::vector{Result::ExpiredItemSell});
    while (!demo::Goods(Ann()).IsFull()) demo::Goods(Ann()).Give(302);
    // Taking back needs room in the bag, which the line above has filled up; otherwise the item
    // would have nowhere to go.
    ExpectRefusal<SC_TradeSellCancel>(Result::NotEnoughInventoryCapacity, CS_TradeSellCancel{expired});
}

TEST_F(TradeTest, AnOfferThatIsRefusedChangesNothing) {
    using enum Result;
    // The extremes would overflow if a price or count were multiplied or negated before it is
    // checked.
    constexpr int32_t Most = std::numeric_limits<int32_t>::max();
    constexpr int32_t Least = std::numeric_limits<int32_t>::min();
    ItemPacket hides = Spare(501);
    ItemPacket sword = Spare(111);
    ItemPacket locked = Spare(131);
    // Set on the item in the bag. The copy made above stays as it was, which does not matter,
    // since the request takes only the serial and the id from it.
    demo::Goods(Ann()).Find(locked.serial).isLocked = true;
    ItemPacket worn = *std::ranges::find_if(Items(), demo::IsWorn);
    ItemPacket others = Spare(PlayerOf(8).Hero().items, 132);
    // Prices of 9 and 100'001 lie just outside the range; 10 is accepted further down. A count of
    // 0 or less is invalid by itself, while one that is too large is measured against what she
    // has.
    const std::pair<Result, CS_TradeSell> cases[] = {
        {InvalidTradePrice, SaleOf(sword, 1, 9)},
        {InvalidTradePrice, SaleOf(sword, 1, 100'001)},
        {InvalidTradePrice, SaleOf(sword, 1, Most)},
        {InvalidTradePrice, SaleOf(sword, 1, Least)},
        {InvalidAmount, SaleOf(hides, 0, 100)},
        {InvalidAmount, SaleOf(hides, Least, 100)},
        {NotEnoughItemCount, SaleOf(hides, Most, 100)},
        {InvalidAmount, SaleOf(sword, 2, 100)},
        {NotEnoughItemCount, SaleOf(others, 1, 100)},
        {InvalidTradeItemId, SaleOf(worn, 1, 100)},
        {InvalidTradeItemId, SaleOf(locked, 1, 100)},
        // The item is named as another one, or cannot be traded.
        {InvalidTradeItemId, {sword.serial, 141, 1, 100}},
        {InvalidTradeItemId, SaleOf(Spare(402), 1, 100)},
        {InvalidTradeItemId, {sword.serial, 999'999, 1, 100}},
    };
    for (const auto& [result, sale] : cases) ExpectRefusal<SC_TradeSell>(result, sale);

    Hero().info.charProfile.maxLevel = 2;
    ExpectRefusal<SC_TradeSell>(NotEnoughTradeUseLevel, SaleOf(sword, 1, 100));
    ExpectRefusal<SC_TradeBuy>(NotEnoughTradeUseLevel, CS_TradeBuy{{Offers().front().item}});
    // Back to a level that may trade, so that the refusals below have only the reason that is
    // named.
    Hero().info.charProfile.maxLevel = 10;
    // Six are there already.
    for (int i = 0; i < 4; ++i) Sell(hides, 1, 10);
    // Four more offers and the six from the start make ten, and an eleventh is refused.
    ExpectRefusal<SC_TradeSell>(MaxTradeSellCount, SaleOf(sword, 1, 100));
    // With the offers gone, their number can no longer be the reason for the next refusal.
    Offers().clear();
    // Leaves 999 gold, one less than the fee of 100 * 10 = 1000.
    demo::Goods(Ann()).Pay(eItemType::Gold, Amount(7, eItemType::Gold) - 999);
    ExpectRefusal<SC_TradeSell>(NotEnoughCurrencyAmount, SaleOf(sword, 1, 100));
}

TEST_F(TradeTest, OfSeveralOffersThoseAreBoughtForWhichThereIsMoneyAndRoom) {
    using enum Result;
    // Keeps the traders from adding wares of their own, so that the market holds what this test
    // puts there.
    server->world.conditions.stocksMarket = false;
    demo::Goods(Ann()).Pay(eItemType::Dia, Amount(7, eItemType::Dia) - 100);
    // Offers by charId 0, that is by no player. The items come out of no bag, so each needs a
    // fresh serial from the realm's counter.
    auto offer = [&](int32_t itemId, int64_t count, int32_t price) {
        int64_t serial = ++server->world.realm.lastItemSerial;
        return server->world.market.Offer(0, {.itemId = itemId, .count = count, .serial = serial, .price = price}).item;
    };
    std::vector<TradeItemPacket> offers = {offer(131, 1, 60), offer(131, 1, 60), offer(132, 1, 40), offer(133, 1, 1)};
    // Out of 100 diamonds, 60 are paid and 40 are left; the second 60 is too much, 40 still fits,
    // and then not even 1 is left. One refusal does not stop the offers after it.
    EXPECT_EQ(Buy(ann, offers), (std::vector{Success, NotEnoughCurrencyAmount, Success, NotEnoughCurrencyAmount}));
    EXPECT_EQ(Amount(7, eItemType::Dia), 0);

    demo::Goods(Ann()).AddCurrency(eItemType::Dia, 100);
    // Ten diamonds are at hand, so it is the weight of 990 hides that stands in the way.
    EXPECT_EQ(Buy(ann, {offer(501, 990, 10)}), std::vector{TakeFailByWeightOver});
    while (!demo::Goods(Ann()).IsFull()) demo::Goods(Ann()).Give(302);
    // A potion still joins the others.
    EXPECT_EQ(Buy(ann, {offer(131, 1, 10), offer(401, 1, 10)}), (std::vector{InventoryFull, Success}));
}

TEST_F(TradeTest, TradersOfferGoodsOfAllKindsAndBuyWhatIsFair) {
    for (int32_t group = 3; group <= 9; ++group) {
        EXPECT_FALSE(ItemsUnder(static_cast<eTradeGroup>(group), eTradeSubGroup::All).empty()) << group;
    }
    EXPECT_EQ(ItemsUnder(eTradeGroup::SubWeapon, eTradeSubGroup::All), (std::vector{151, 152}));
    EXPECT_EQ(ItemsUnder(eTradeGroup::Weapon, eTradeSubGroup::Dagger), (std::vector{133, 163}));
    // Somebody is faster than whoever sees a bargain.
    auto rings = OffersOf(ann, 301);
    // Wares of traders, among which the lowest price is the bargain. The attempt to buy it fails
    // and takes it off the list, so that one ring fewer is on offer afterwards.
    TradeItemPacket cheapest = *std::ranges::min_element(rings, {}, &TradeItemPacket::price);
    EXPECT_EQ(Buy(ann, {cheapest}), std::vector{Result::AlreadySelled});
    EXPECT_EQ(OffersOf(ann, 301).size(), rings.size() - 1);

    TradeItemPacket fair = Sell(Spare(131), 1, 60);
    TradeItemPacket dear = Sell(Spare(132), 1, 6000);
    // Both offers are new, and a trader lets about a minute pass before he buys. Then the fair
    // price is taken and the excessive one is left.
    run.Run(62);
    EXPECT_TRUE(server->world.market.Find(fair.idx)->Is(eTradeItemState::Selled));
    EXPECT_TRUE(server->world.market.Find(dear.idx)->Is(eTradeItemState::Selling));
    // Ends the offer now instead of waiting for its time; the server notices on one of its next
    // rounds.
    server->world.market.Find(dear.idx)->item.expireTime = server->world.now;
    run.Run(2);
    EXPECT_TRUE(server->world.market.Find(dear.idx)->Is(eTradeItemState::Expired));
}

TEST_F(TradeTest, PricesTellOfAMonthAndOfTheLastSales) {
    using enum eTradePricePeriod;
    auto ask = [&] { return ann.Ask<SC_TradeItemPriceCheck>(CS_TradeItemPriceCheck{131, 2}); };
    SC_TradeItemPriceCheck before = ask();
    // The days before today, the oldest first.
    std::vector<int32_t> days;
    for (const auto& [day, price] : before.avgPriceInfo) days.push_back(day);
    EXPECT_EQ(days, (std::vector{5, 4, 3, 2}));
    EXPECT_GT(before.priceInfo.At(Monthly).count, before.priceInfo.At(Weekly).count);
    auto offer = OffersOf(ann, 131, 2).at(0);
    // Changed on the server only, so Ben's counterpart here, the packet in Ann's hands, still has
    // the old price. The statistics must show the 5000 of the record.
    server->world.market.Find(offer.idx)->item.price = 5000;
    EXPECT_EQ(Buy(ann, {offer}), std::vector{Result::Success});
    SC_TradeItemPriceCheck after = ask();
    for (eTradePricePeriod period : {Daily, Weekly, Monthly}) {
        // A sale of today counts for the day, the week and the month alike.
        EXPECT_EQ(after.priceInfo.At(period).count, before.priceInfo.At(period).count + 1);
        EXPECT_EQ(after.priceInfo.At(period).maxPrice, 5000);
    }
    // An item that cannot be traded, levels on both sides of the range, and a potion, which has no
    // levels. The first pair is spelled out because the type of the others is taken from it.
    for (auto [itemId, level] : {std::pair(402, 0), {131, -1}, {131, 11}, {401, 1}}) {
        ExpectRefusal<SC_TradeItemPriceCheck>(Result::InvalidTradeItemId, CS_TradeItemPriceCheck{itemId, level});
    }
    // What has broken keeps its level.
    EXPECT_EQ(ann.Ask<SC_TradeItemPriceCheck>(CS_TradeItemPriceCheck{122, 5}).result, Result::Success);
    // A skill book costs as much as a weapon of its rank.
    EXPECT_EQ(demo::Market::UsualPrice(432, 0), demo::Market::UsualPrice(131, 0));
}

TEST_F(TradeTest, NobodyEarnsBySellingToTradersWhatTheySell) {
    // The bargain goes.
    OffersOf(ann, 301);
    // A copy, as the list itself is emptied below. Without the offers of players it holds what the
    // traders sell.
    std::vector<demo::TradeRecord> wares = Offers();
    std::erase_if(wares, std::mem_fn(&demo::TradeRecord::IsPlayers));
    // With few or no wares the loops below would pass without having tested anything.
    ASSERT_GT(wares.size(), 60);
    Offers().clear();
    // A ware for 100 is offered again for 100 + 10 + 1 = 111. The tax on that is 6, so 105 would
    // remain and the round trip would earn 5 if a trader bought it.
    for (demo::TradeRecord& ware : wares) {
        // So much that the tax leaves a profit.
        ware.item.price += ware.item.price / 10 + 1;
        OfferLongAgo(ware.item);
    }
    // Enough for the traders to buy an old offer with a fair price, as another test shows, so that
    // what is unsold here was judged too dear.
    run.Run(2);
    for (const demo::TradeRecord& trade : Offers()) {
        EXPECT_FALSE(trade.Is(eTradeItemState::Selled)) << trade.item.itemId << " for " << trade.item.price;
    }
}

TEST_F(TradeTest, ExpiredWaresAreReplacedAndEachSellerIsToldOnce) {
    // The veteran's own offers would expire along with the others and blur both the count and the
    // notice.
    std::erase_if(Offers(), std::mem_fn(&demo::TradeRecord::IsPlayers));
    size_t wares = Offers().size();
    OfferLongAgo({.itemId = 131, .count = 1, .price = 5000});
    OfferLongAgo({.itemId = 132, .count = 1, .price = 5000});
    while (ann.Take<SC_ContentNotify>()) {
    }
    // Everything ends in the same moment, so that Ann's two offers fall into one round of the
    // server.
    for (demo::TradeRecord& trade : Offers()) trade.item.expireTime = server->world.now;
    run.Run(2);
    // Counts the offers for which IsPlayers is false: for each ware that has expired there is a
    // new one.
    EXPECT_EQ(std::ranges::count(Offers(), false, &demo::TradeRecord::IsPlayers), wares);
    auto notice = ann.Take<SC_ContentNotify>();
    ASSERT_TRUE(notice);
    EXPECT_EQ(notice->notifyInfoList.at(0).type, eContentNotifyType::TradeExpired);
    // Two offers have expired, but a seller gets a single notice for them.
    EXPECT_FALSE(ann.Take<SC_ContentNotify>());
}

TEST_F(TradeTest, AnOfferWhoseItemTheTablesLackStopsNoOther) {
    // Put in front of the good offer, so that a server which gave up at the unknown item would
    // never reach the second.
    OfferLongAgo({.itemId = 999'999, .count = 1, .price = 10});
    int64_t fair = OfferLongAgo({.itemId = 131, .count = 1, .price = 10}).item.idx;
    auto marked = ann.Ask<SC_TradeSummaryList>(
        CS_TradeSummaryList{.type = eTradeSummaryType::BookMark, .bookMarkItemIdList = {999'999, 131}});
    // The unknown item is left out of the answer instead of making the whole request fail.
    ASSERT_EQ(marked.tradeSummaryList.size(), 1);
    EXPECT_EQ(marked.tradeSummaryList[0].itemId, 131);
    run.Run(2);
    EXPECT_TRUE(server->world.market.Find(fair)->Is(eTradeItemState::Selled));
}

TEST_F(TradeTest, OffersSalesAndTheHistoryLast) {
    auto own = [](Traveller& who) { return who.Ask<SC_TradeSellList>(CS_TradeSellList()).tradeItemList; };
    auto sales = [](Traveller& who) {
        return who.Ask<SC_TradeItemPriceCheck>(CS_TradeItemPriceCheck{141, 0}).priceInfo.At(eTradePricePeriod::Daily);
    };
    demo::Goods(PlayerOf(8)).AddCurrency(eItemType::Dia, 99'999);
    // The price is higher than other sales of this item, so that it can be recognised as the
    // maximum after the restart.
    TradeItemPacket sword = OfferLongAgo({.itemId = 141, .count = 1, .price = 99'999}).item;
    int32_t before = sales(ben).count;
    EXPECT_EQ(Buy(ben, {sword}), std::vector{Result::Success});
    // The latest 50 trades are kept.
    for (int32_t price = 1; price <= 51; ++price) demo::RememberSale(Hero(), {.itemId = 131, .price = price});
    // Taken before the restart to compare with afterwards. The sold sword is among them, as Ann
    // has not collected her money.
    size_t anns = own(ann).size();
    auto bens = own(ben);
    EXPECT_EQ(std::ranges::count(bens, sword.idx, &TradeItemPacket::idx), 0);

    StartServer();
    // Ann and Ben are connected to the former server, so from here on a new traveller asks in
    // Ann's place.
    Traveller again(run, server->Port());
    again.Enter(7);
    EXPECT_EQ(own(again).size(), anns);
    EXPECT_EQ(std::ranges::count(own(again), sword.idx, &TradeItemPacket::idx), 1);
    EXPECT_EQ(sales(again).count, before + 1);
    EXPECT_EQ(sales(again).maxPrice, 99'999);
    auto history = again.Ask<SC_TradeHistoryList>(CS_TradeHistoryList()).sellHistoryList;
    // Prices 1 to 51 are one too many. The newest comes first, so the list runs from 51 down to 2,
    // and 1 has dropped out together with all that was older.
    ASSERT_EQ(history.size(), 50);
    EXPECT_EQ(history.front().price, 51);
    EXPECT_EQ(history.back().price, 2);
}

TEST_F(TradeTest, NothingIsOfferedByADeletedCharacter) {
    // Copied beforehand, because the record it comes from is not to be used once the character has
    // been forgotten.
    int64_t charId = Hero().info.charProfile.charId;
    // Makes sure that there is something to remove.
    ASSERT_GT(std::ranges::count(Offers(), charId, &demo::TradeRecord::charId), 0);
    demo::ForgetCharacter(server->world, Hero());
    EXPECT_EQ(std::ranges::count(Offers(), charId, &demo::TradeRecord::charId), 0);
}
