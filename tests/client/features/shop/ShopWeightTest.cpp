/*
 * Checks the arithmetic that decides how many bundles fit under a weight step, first for one
 * product and then for a list whose products share the room. Limits are fractions of a capacity of
 * 1000, so 0.59 allows 590. The second test needs an open shop, and for each case it sets the
 * limit, the count of purchases and the bag before it asks.
 */
#include <limits>

#include "client/features/shop/ShopWeight.h"
#include "tests/client/features/shop/ShopWorld.h"

namespace vanta {
namespace {

using Counts = NpcShopSaveOptions::Counts;

class ShopWeightTest : public ShopWorld {};

TEST_F(ShopWeightTest, FillsUpToAStep) {
    struct Case {
        float bundle, carried, limit;
        int count;
    };
    constexpr int All = std::numeric_limits<int>::max();
    Carry(0);
    // 590 less 500 leaves 90, room for nine bundles of 10. From 591 on nothing fits, not even what
    // weighs nothing; below that, such a bundle has no bound. Parts are cut, so 290 of room holds
    // one bundle of 200.
    for (const Case& test : {Case{10, 500, 0.59f, 9}, Case{10, 591, 0.59f, 0}, Case{0, 500, 0.59f, All},
                             Case{0, 591, 0.59f, 0}, Case{200, 500, 0.79f, 1}}) {
        EXPECT_EQ(ShopWeight::GetCanBuyCountForWeight(test.bundle, test.carried, test.limit), test.count);
    }
}

TEST_F(ShopWeightTest, WhatIsMissingSharesTheRoom) {
    struct Case {
        const char* what;
        float ballast;
        int potions, limit, bought;
        Counts wanted, bundles;
        bool isFull;
    };
    constexpr int Drinks = 5;
    constexpr int Stones = 2;
    // In the first case 190 of room meets a wish of 20 bundles at 10 and 40 at 1, which is 240.
    // Each count is scaled by 190/240 and cut: 15.8 gives 15 and 31.7 gives 31. What is owned
    // counts in whole bundles, so 12 potions are two. An empty result means a full bag only when
    // the weight is the reason.
    const Case cases[] = {
        {"by weight", 400, 0, 0, 0, {{Potions, 20}, {Stones, 40}}, {{Potions, 15}, {Stones, 31}}, false},
        {"the bag has two bundles", 0, 12, 0, 0, {{Potions, 20}}, {{Potions, 18}}, false},
        {"three are left of the limit", 0, 0, 10, 7, {{Potions, 20}}, {{Potions, 3}}, false},
        {"the bag has them all", 0, 100, 0, 0, {{Potions, 20}}, {}, false},
        {"it is too heavy already", 600, 0, 0, 0, {{Potions, 20}}, {}, true},
        {"what can't be bought takes no room",
         400,
         0,
         5,
         5,
         {{Potions, 20}, {Stones, 200}, {Drinks, 200}},
         {{Stones, 95}, {Drinks, 95}},
         false},
        {"products that are gone", 0, 0, 0, 0, {{777777, 20}}, {}, false},
    };
    SetItem(Potion, &ItemData::ItemWeight, 2.0f);
    for (int product : {Drinks, Stones}) {
        SetItem(DataManager::Get<LoaderShopItemData>().GetShopItemData(product)->ItemId, &ItemData::ItemWeight, 1.0f);
    }
    // Five potions of weight 2 make a bundle of 10.
    SetProduct(Potions, &ShopItemData::GroupSaleCount, 5);
    Visit();
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        SetProduct(Potions, &ShopItemData::LimitedAbleCount, test.limit);
        Tell(SC_ShopInfo{ePacketCommonResult::Success, {{.shopItemDataId = Potions, .buyCount = test.bought}}});
        Carry(test.ballast, test.potions);
        EXPECT_EQ(ShopWeight::GetAutoListByWeight(test.wanted), test.bundles);
        EXPECT_EQ(ShopWeight::IsFullFor(test.wanted), test.isFull);
    }
}

}
}
