// The shops of NPCs, by their requests.

#include <limits>
#include <tuple>
#include <utility>

#include <gmock/gmock.h>

#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Shop.h"
#include "demo/server/Goods.h"
#include "demo/server/Tables.h"
#include "tests/client/TableChanges.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

// Buys from and sells to the merchants in the hero's zone through the client's requests, then
// compares purse, bag and purchase counts on the server. A request names both the merchant's actor
// and the shop, and the server must check that they belong together. Purchases map product ids to
// numbers of bundles, while sales map the serials of items to units. Refusals are tested as
// carefully as successes, since one bad entry must stop the whole request.
constexpr int32_t Token = 711;

// Merchants of the village, by their shops.
enum class Shop { Potions = 1, Gear = 2, Books = 3, Rarities = 4, Loot = 5, Festival = 6 };

class ShopTest : public HeroWorld {
protected:
    // Finds the actor by its NPC row, whose function must be a shop and whose value must be the
    // shop's number. The result is the actor's id in the zone, which requests need, and not its id
    // in the tables.
    int32_t FindMerchant(Shop shop) {
        const auto& npcs = demo::Tables::Get<LoaderNpcData>();
        for (const auto& [zId, actor] : Ann().CurrentZone().actors) {
            Row<NpcData> npc = npcs.GetCharacterInteractionNpcData(actor.body->Id);
            bool isMeant = npc && npc->NpcFuncType == eNpcFuncType::InGameShop;
            if (isMeant && npc->NpcFuncTypeValue == static_cast<int>(shop)) return zId;
        }
        throw std::runtime_error("the merchant is not there");
    }
    CS_ShopBuy Purchase(Shop shop, const OrderedMap<int32_t, int32_t>& bundles) {
        return {FindMerchant(shop), static_cast<int32_t>(shop), bundles};
    }
    Result Buy(Shop shop, const OrderedMap<int32_t, int32_t>& bundles) {
        return ann.Ask<SC_ShopBuy>(Purchase(shop, bundles)).result;
    }
    void RefuseToBuy(Result result, Shop shop, const OrderedMap<int32_t, int32_t>& bundles) {
        ExpectRefusal<SC_ShopBuy>(result, Purchase(shop, bundles));
    }
    CS_ShopSell Sale(const OrderedMap<int64_t, int64_t>& counts) {
        return {FindMerchant(Shop::Loot), static_cast<int32_t>(Shop::Loot), counts};
    }
    // Tells -1 for a product that the shop does not list, and 0 for one that is listed but not yet
    // bought.
    int32_t BoughtOf(Shop shop, int32_t productId) {
        auto info = ann.Ask<SC_ShopInfo>(CS_ShopInfo{FindMerchant(shop), static_cast<int32_t>(shop)});
        for (const ShopPacket& product : info.shopList) {
            if (product.shopItemDataId == productId) return product.buyCount;
        }
        return -1;
    }
    int64_t Amount(eItemType currency) { return demo::Goods(Ann()).Amount(currency); }
};

}

TEST_F(ShopTest, WhatIsBoughtCostsWhatTheCartShows) {
    demo::Goods(Ann()).Give(Token, 10);
    const std::tuple<Shop, int32_t, int32_t, int32_t, int32_t, int32_t> cases[] = {
        // 5 % of tax on 50.
        {Shop::Potions, 1, 5, demo::HealingPotion, 5, 52},
        // Bundles of 3, in entries of 10 and 2 with 3 bundles and 1: 90 + 4 and 30 + 1.
        {Shop::Potions, 8, 4, 425, 12, 125},
        {Shop::Rarities, 409, 2, 662, 10, 50},
        {Shop::Festival, 602, 3, 420, 6, 3},
    };
    // Tax is rounded down for each entry of the cart. For product 1 it is 2.5 on 50, so 2, which
    // makes 52. For product 8 it is 4 and 1, so 125; a single tax on all 120 would be 6 and make
    // 126.
    for (const auto& [shop, productId, bundles, itemId, units, price] : cases) {
        // Tokens are items in the bag, while gold and dia are currencies, so the two are counted
        // in different ways.
        auto money = [&] {
            return shop == Shop::Festival ? CountOf(Token)
                                          : Amount(shop == Shop::Rarities ? eItemType::Dia : eItemType::Gold);
        };
        int64_t before = money();
        int64_t held = CountOf(itemId);
        EXPECT_EQ(Buy(shop, {{productId, bundles}}), Result::Success);
        EXPECT_EQ(CountOf(itemId), held + units) << productId;
        EXPECT_EQ(money(), before - price) << productId;
    }
}

TEST_F(ShopTest, ANewDayIsToldToWhoeverLooksAtAShop) {
    constexpr int32_t TenADay = 9;
    ASSERT_EQ(Buy(Shop::Potions, {{TenADay, 1}}), Result::Success);
    EXPECT_EQ(BoughtOf(Shop::Potions, TenADay), 1);
    // Moves both the last notice and the start of the purchase period back by a day, so the server
    // meets a new day without a step of the clock.
    Ann().shopVisit->told = Ann().shopVisit->told - TimeSpan::FromDays(1);
    Hero().shopPurchases.At(TenADay).begun = Ann().shopVisit->told;
    run.Run(0.1);
    // Nobody has asked for this list: the server sends it because the player is still at the shop,
    // and the count in it is back from 1 to 0.
    std::vector<ShopPacket> told = ann.Take<SC_ShopInfo>().value().shopList;
    EXPECT_EQ(std::ranges::find(told, TenADay, &ShopPacket::shopItemDataId)->buyCount, 0);
}

TEST_F(ShopTest, AQuestCountsWhatIsBought) {
    constexpr int32_t Provisions = 502;
    // Only the first product counts for the quest: its 4 units are expected and not all 9.
    EXPECT_EQ(Buy(Shop::Potions, {{1, 4}, {2, 5}}), Result::Success);
    EXPECT_EQ(Hero().quests.quests.At(Provisions).proceedingValueCountList, std::vector{4});
}

// Each notice names the whole amount.
TEST_F(ShopTest, WhatAQuestPaysForAPurchaseIsToldAfterItsPrice) {
    constexpr int32_t Provisions = 502;
    TableChanges tables;
    // Makes the quest pay by itself, so that its reward falls into the same purchase that fulfils
    // it.
    tables.Set(demo::Tables::Get<LoaderQuestData>().GetQuestData(Provisions)->AutoRewardType, true);
    ASSERT_EQ(Buy(Shop::Potions, {{1, 10}}), Result::Success);
    int64_t told = 0;
    while (auto notice = ann.Take<SC_NotifyGoods>()) {
        for (const NotifyCurrencyPacket& change : notice->notifyCurrencyPacketList) {
            const CurrencyPacket& purse = change.notifyCurrency;
            // Keeps the last amount told. If the notice of the price came after that of the
            // reward, the client would end with a sum that lacks the reward.
            if (purse.currencyType == static_cast<int32_t>(eItemType::Gold)) told = purse.amount;
        }
    }
    EXPECT_EQ(told, Amount(eItemType::Gold));
}

TEST_F(ShopTest, APurchaseThatIsRefusedChangesNothing) {
    using enum Result;
    constexpr int32_t Many = std::numeric_limits<int32_t>::max();
    // The entries share one untouched state, which works only as long as each refusal leaves
    // nothing behind.
    const std::tuple<Result, Shop, OrderedMap<int32_t, int32_t>> cases[] = {
        {InvalidShopItemDataId, Shop::Potions, {{9999, 1}}},
        {InvalidShopItemDataId, Shop::Potions, {{201, 1}}},
        {InvalidShopId, Shop::Loot, {{506, 1}}},
        {InvalidAmount, Shop::Potions, {{1, 0}}},
        {InvalidAmount, Shop::Potions, {{1, -1}}},
        {InvalidAmount, Shop::Potions, {{1, Many}}},
        // More than the cart has slots for.
        {InvalidAmount, Shop::Gear, {{208, 21}}},
        // Gear of another class.
        {NotMatchClassType, Shop::Gear, {{202, 1}}},
        // The first of them could be bought.
        {CannotBuyShopItemOverCount, Shop::Potions, {{1, 1}, {9, 11}}},
        {NotEnoughCurrencyAmount, Shop::Festival, {{601, 100}}},
        {TakeFailByWeightOver, Shop::Potions, {{1, 15000}}},
    };
    for (const auto& [result, shop, bundles] : cases) RefuseToBuy(result, shop, bundles);
    ExpectRefusal<SC_ShopBuy>(InvalidShopNpcZId, CS_ShopBuy{-5, 1, {{1, 1}}});
    // The merchant is real but keeps another shop, so a valid shop id alone is not enough.
    ExpectRefusal<SC_ShopBuy>(InvalidShopId, CS_ShopBuy{FindMerchant(Shop::Potions), 4, {{401, 1}}});
    EXPECT_EQ(ann.Ask<SC_ShopInfo>(CS_ShopInfo{FindMerchant(Shop::Potions), 4}).result, InvalidShopId);

    while (!demo::Goods(Ann()).IsFull()) demo::Goods(Ann()).Give(302);
    RefuseToBuy(InventoryFull, Shop::Gear, {{201, 1}});
    demo::Goods(Ann()).Pay(eItemType::Gold, Amount(eItemType::Gold) - 10);
    // The tax is missing.
    RefuseToBuy(NotEnoughCurrencyAmount, Shop::Potions, {{1, 2}});
}

TEST_F(ShopTest, ALimitHoldsForAllPurchasesTogether) {
    EXPECT_EQ(BoughtOf(Shop::Potions, 9), 0);
    EXPECT_EQ(Buy(Shop::Potions, {{9, 4}, {11, 5}}), Result::Success);
    EXPECT_EQ(BoughtOf(Shop::Potions, 9), 4);
    EXPECT_EQ(BoughtOf(Shop::Potions, 11), 5);
    // With the 4 bought before, 7 more make 11, one over the limit of ten. The 5 of product 11 are
    // counted apart.
    RefuseToBuy(Result::CannotBuyShopItemOverCount, Shop::Potions, {{9, 7}});
}

TEST_F(ShopTest, OnlyWhatIsSpareAndHasAPriceCanBeSold) {
    using enum Result;
    int64_t hides = Spare(501).serial;
    int64_t count = Spare(501).count;
    int64_t sword = Spare(111).serial;
    int64_t gold = Amount(eItemType::Gold);
    EXPECT_EQ(ann.Ask<SC_ShopSell>(Sale({{hides, 10}})).result, Success);
    // Ten hides bring 60, so 6 apiece.
    EXPECT_EQ(Amount(eItemType::Gold), gold + 60);
    EXPECT_EQ(demo::Goods(Ann()).Find(hides).count, count - 10);

    auto worn = std::ranges::find_if(Items(), demo::IsWorn);
    // Locked only after the first sale. The hides beside the sword could be sold by themselves,
    // but the locked sword must stop both.
    Spare(111).isLocked = true;
    const std::pair<Result, OrderedMap<int64_t, int64_t>> cases[] = {
        {NotFoundInventoryItem, {{12345, 1}}},
        {InvalidAmount, {{hides, 0}}},
        {InvalidAmount, {{hides, std::numeric_limits<int64_t>::min()}}},
        {InvalidAmount, {{hides, std::numeric_limits<int64_t>::max()}}},
        {InvalidShopSellItem, {{worn->serial, 1}}},
        {InvalidShopSellItem, {{hides, 1}, {sword, 1}}},
        // It has no price.
        {InvalidShopSellItem, {{Spare(403).serial, 1}}},
    };
    for (const auto& [result, counts] : cases) ExpectRefusal<SC_ShopSell>(result, Sale(counts));
    // The merchant and his shop match here, but this shop does not buy from players.
    ExpectRefusal<SC_ShopSell>(InvalidShopId, CS_ShopSell{FindMerchant(Shop::Potions), 1, {{hides, 1}}});
}
