// The cash store, by its requests.

#include <limits>
#include <set>
#include <tuple>

#include <gmock/gmock.h>

#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/protocol/Achievement.h"
#include "client/protocol/CashStore.h"
#include "demo/server/Goods.h"
#include "demo/server/Tables.h"
#include "tests/client/TableChanges.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

// Products are known to the shop by number. One unit of Potions costs 100 diamonds, credits 10
// mileage and brings 50 healing potions, so the tests buy two and expect 200, 20 and 100.
constexpr int32_t Potions = 1;
constexpr int32_t Diamonds = 2;
constexpr int32_t PotionCrate = 18;
constexpr int32_t StorageGift = 26;
// In each of those gifts.
constexpr int32_t TravelBox = 403;
// Sold only by the pages of events.
constexpr int32_t HarvestFeast = 28;
constexpr int32_t RoadPass = 30;
constexpr int32_t Harvest = 1;
constexpr int32_t SlimeOffer = 102;
constexpr int32_t BagOffer = 103;

// Requests go through ann, the connection, while Ann() and Hero() reach the same player's state
// inside the server. The tests set up a situation directly in that state, send a request, and then
// read both the reply and the state. Purchase records, which the sales limits count, are therefore
// easy to add or remove without waiting for a day to pass.
class CashStoreTest : public HeroWorld {
protected:
    SC_BM_Buy Buy(int32_t productId, int32_t count = 1) { return ann.Ask<SC_BM_Buy>(CS_BM_Buy{productId, count}); }
    // One of them is for sale each day.
    Result BuyGift() {
        // Forgets the earlier purchase first, so that a second gift in the same test does not run
        // into the daily limit. This record is kept with the hero, whereas the tests find that of
        // Potions with the household.
        Hero().storePurchases.Remove(StorageGift);
        return Buy(StorageGift).result;
    }
    void RefuseToBuy(Result result, int32_t productId, int32_t count = 1) {
        ExpectRefusal<SC_BM_Buy>(result, CS_BM_Buy{productId, count});
    }
    int64_t Amount(eItemType currency) { return demo::Goods(Ann()).Amount(currency); }
    // Keeps the order in which the server lists the entries. The tests rely on it: the gift bought
    // last is at the back.
    std::vector<int64_t> Stored() {
        std::vector<int64_t> ids;
        for (const CashItemStoragePacket& entry :
             ann.Ask<SC_CashItemStorageList>(CS_CashItemStorageList()).cashItemStorageList) {
            ids.push_back(entry.idx);
        }
        return ids;
    }
    Result TakeOut(const std::vector<int64_t>& ids) {
        return ann.Ask<SC_PopFromCashItemStorage>(CS_PopFromCashItemStorage{ids}).result;
    }
    // Goes from the product to its achievement by the shop table, then to the hero's own record of
    // it. The hero must hold that achievement, since the result of the search is dereferenced at
    // once. What comes back is a reference, so assigning to it changes the server's state.
    AchievementPacket& AchievementOf(int32_t offeredProduct) {
        int id = demo::Tables::Get<LoaderBMStoreData>().GetAchievementIdByBMId(offeredProduct);
        return *Hero().achievements.held.Find(id);
    }
    void FillBag() {
        while (!demo::Goods(Ann()).IsFull()) demo::Goods(Ann()).Give(302);
    }
};

}

// The compound assignments inside the expectations move the baselines along, so each later check
// counts from the purchase before it and the order of the purchases matters.
TEST_F(CashStoreTest, EachCurrencyBuysAndMileageIsCredited) {
    int64_t diamonds = Amount(eItemType::Dia);
    int64_t mileage = Amount(eItemType::Mileage);
    int64_t potions = CountOf(demo::HealingPotion);
    SC_BM_Buy bought = Buy(Potions, 2);
    EXPECT_EQ(bought.result, Result::Success);
    EXPECT_EQ(bought.bmInfo.buyCount, 2);
    EXPECT_EQ(Amount(eItemType::Dia), diamonds -= 200);
    EXPECT_EQ(Amount(eItemType::Mileage), mileage += 20);
    EXPECT_EQ(CountOf(demo::HealingPotion), potions += 100);

    EXPECT_EQ(Buy(PotionCrate).result, Result::Success);
    // Here the baseline is not moved. The crate costs the 20 mileage that the potions had just
    // credited, so the hero is back at the amount from before the first purchase.
    EXPECT_EQ(Amount(eItemType::Mileage), mileage - 20);
    EXPECT_EQ(CountOf(demo::HealingPotion), potions + 100);
    // Real money.
    EXPECT_EQ(Buy(Diamonds, 3).result, Result::Success);
    // Three units of 100 each, on top of a baseline already lowered by 200, leave the hero 100
    // diamonds above the start.
    EXPECT_EQ(Amount(eItemType::Dia), diamonds + 300);
}

TEST_F(CashStoreTest, TheClientLearnsHowOftenAndSinceWhenItHasBought) {
    constexpr int32_t Unknown = 9999;
    // Lies a minute in the past, so that it cannot be mistaken for the time of a purchase made
    // during the test.
    DateTime begun = server->world.now - TimeSpan::FromMinutes(1);
    Ann().Household().storePurchases.Set(HarvestFeast, {.count = 1, .begun = begun});
    auto expect = [](const BMPacket& count, int32_t productId, int32_t times, DateTime since) {
        EXPECT_EQ(count.bmStoreId, productId);
        EXPECT_EQ(count.buyCount, times);
        EXPECT_EQ(count.lastRefreshDate, since);
    };
    BMPacket bought = Buy(Potions, 2).bmInfo;
    expect(bought, Potions, 2, Ann().Household().storePurchases.At(Potions).begun);
    EXPECT_GT(bought.lastRefreshDate, begun);

    // The answer follows the order of the request, and a product that the shop does not know is
    // left out instead of being reported with a count of zero.
    auto counts = ann.Ask<SC_BM_BuyList>(CS_BM_BuyList{{HarvestFeast, Unknown, Potions}}).buyList;
    ASSERT_EQ(counts.size(), 2u);
    expect(counts[0], HarvestFeast, 1, begun);
    expect(counts[1], Potions, 2, bought.lastRefreshDate);
    auto ofEvents = ann.Ask<SC_EventBMList>(CS_EventBMList()).eventBMList;
    ASSERT_EQ(ofEvents.size(), 2u);
    expect(ofEvents[0], HarvestFeast, 1, begun);
    // A product of an event is listed even if it was never bought, with a count of zero.
    EXPECT_EQ(std::pair(ofEvents[1].bmStoreId, ofEvents[1].buyCount), std::pair(RoadPass, 0));
}

// The limit counts units over all requests: after two of Weekly, or five of Potions, a single
// further one is refused.
TEST_F(CashStoreTest, ALimitHoldsForAllPurchasesTogether) {
    constexpr int32_t Weekly = 5;
    EXPECT_EQ(Buy(Weekly, 2).result, Result::Success);
    EXPECT_EQ(Buy(Potions, 5).result, Result::Success);
    for (int32_t productId : {Weekly, Potions}) RefuseToBuy(Result::OverBMSalesLimit, productId);
}

TEST_F(CashStoreTest, APurchaseThatIsRefusedChangesNothing) {
    using enum Result;
    constexpr int32_t Many = std::numeric_limits<int32_t>::max();
    TableChanges tables;
    // With this period the event counts as over, which is why HarvestFeast is refused for its date
    // below.
    tables.Set(demo::Tables::Get<LoaderEventHubPage>().GetEventPageDataByEventId(Harvest)->EventPeriod, 1);
    // Each row is a result, a product and a count. The largest int32_t times 100 diamonds does not
    // fit into 32 bits, and such an order has to fail as an invalid amount. A thousand crates
    // would cost 20000 mileage and also weigh more than the 25 that are already too heavy, so that
    // row shows that the price is checked before the weight.
    const std::tuple<Result, int32_t, int32_t> cases[] = {
        {InvalidBMStoreId, 9999, 1},
        {InvalidAmount, Potions, 0},
        {InvalidAmount, Potions, -1},
        {InvalidAmount, Diamonds, Many},
        {OverBMSalesLimit, Potions, 6},
        {NotEnoughBuyLevel, 3, 1},
        // Its sale or its event is over, or the sale has not begun.
        {InvalidBuyBmDate, 8, 1},
        {InvalidBuyBmDate, 9, 1},
        {InvalidBuyBmDate, HarvestFeast, 1},
        {NotEnoughCurrencyAmount, PotionCrate, 1000},
        {TakeFailByWeightOver, PotionCrate, 25},
    };
    for (const auto& [result, productId, count] : cases) RefuseToBuy(result, productId, count);
    // Comes after the table, because a full bag could otherwise decide the result of the cases
    // above.
    FillBag();
    RefuseToBuy(InventoryFull, 25);
}

TEST_F(CashStoreTest, WhatNeedsNoRoomWaitsInTheStorage) {
    std::vector<int64_t> before = Stored();
    // Without this, a stack of boxes left in the bag might take in more of them, and a full bag
    // would then be no obstacle to taking the gift out.
    demo::Goods(Ann()).TakeAny(TravelBox, CountOf(TravelBox));
    FillBag();
    EXPECT_EQ(BuyGift(), Result::Success);
    std::vector<int64_t> stored = Stored();
    EXPECT_EQ(stored.size(), before.size() + 1);
    ExpectRefusal<SC_PopFromCashItemStorage>(Result::InventoryFull, CS_PopFromCashItemStorage{stored});
    ExpectRefusal<SC_PopFromCashItemStorage>(Result::InvalidCashItemStorage, CS_PopFromCashItemStorage{{-1}});

    // Makes room, so that the next refusal is due to the id being named twice and not to a lack of
    // slots.
    demo::Goods(Ann()).AddSlots(5);
    ExpectRefusal<SC_PopFromCashItemStorage>(Result::InvalidCashItemStorage,
                                             CS_PopFromCashItemStorage{{stored.back(), stored.back()}});
    // The tables have changed since it was bought.
    Ann().Household().storeStorage.push_back({-7, 9999});
    // The entry that cannot be delivered is asked for first. The others must still come out after
    // it, while it stays in the storage itself; asked for alone, it is refused.
    stored.insert(stored.begin(), -7);
    int64_t boxes = CountOf(TravelBox);
    EXPECT_EQ(TakeOut(stored), Result::Success);
    EXPECT_EQ(CountOf(TravelBox), boxes + 3);
    EXPECT_THAT(Stored(), testing::ElementsAre(-7));
    ExpectRefusal<SC_PopFromCashItemStorage>(Result::InvalidBMStoreId, CS_PopFromCashItemStorage{{-7}});
    // An id never comes back.
    EXPECT_EQ(BuyGift(), Result::Success);
    // Index 0 is the entry -7 that stayed behind, so the new gift is at 1. A number derived from
    // what is left in the storage, such as -7 plus one, would fail here: the new id has to exceed
    // even those of gifts already taken out.
    EXPECT_GT(Stored().at(1), stored.back());
}

TEST_F(CashStoreTest, AnAchievementOpensItsOfferForAWhile) {
    constexpr int32_t Slime = 1001;
    AchievementPacket& hunt = AchievementOf(SlimeOffer);
    // Keeps the id but resets progress and state, so that the kills below are what completes the
    // achievement.
    hunt = {hunt.achievementId, 0, eAchievementState::Proceeding};
    RefuseToBuy(Result::InvalidBuyBmDate, SlimeOffer);
    Kill(Ann(), Slime, 12);
    EXPECT_EQ(Buy(SlimeOffer).result, Result::Success);
    RefuseToBuy(Result::OverBMSalesLimit, SlimeOffer);
    // Removes the record of the purchase, so that the last refusal comes from the time that has
    // passed and not from the sales limit.
    Hero().storePurchases.Remove(SlimeOffer);
    AchievementOf(SlimeOffer).completeDate = server->world.now - TimeSpan::FromSeconds(3001);
    RefuseToBuy(Result::InvalidBuyBmDate, SlimeOffer);
}

TEST_F(CashStoreTest, OnlyAFullBagCountsAsOne) {
    // Sends the client's claim that its bag is full and reads from the server's state what became
    // of it. The claim alone is not believed: with free slots left, the achievement stays as it
    // was.
    auto notice = [&] {
        ann.Send(CS_ConfirmInventoryLack());
        return AchievementOf(BagOffer).state;
    };
    EXPECT_EQ(notice(), eAchievementState::Proceeding);
    FillBag();
    EXPECT_EQ(notice(), eAchievementState::Completed);
    // The offer is the reward, and helps even so.
    ExpectRefusal<SC_AchievementReward>(Result::CannotRewardAchievement,
                                        CS_AchievementReward{AchievementOf(BagOffer).achievementId});
    // Takes away the items that the offer contains, so that no stack of them can receive more, and
    // the bag is then filled up again. The purchase has to succeed although nothing in the bag has
    // room for it.
    for (int32_t content : {413, 402}) demo::Goods(Ann()).TakeAny(content, CountOf(content));
    FillBag();
    EXPECT_EQ(Buy(BagOffer).result, Result::Success);
}
