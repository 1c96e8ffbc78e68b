// How purchases in shops and in the cash store are counted.

#include <utility>

#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "demo/server/Purchases.h"
#include "demo/server/Tables.h"
#include "tests/demo/server/ServerWorld.h"

using namespace vanta;

namespace {

// Works on the records directly, without a client. Each call makes its own Purchases, so a count
// can only be found again if it was kept outside of that object. The household is shared by all
// characters, and that is what sets account products apart.
class PurchasesTest : public ServerWorld {
protected:
    // A product of a shop, and one of the cash store.
    struct Pair {
        int32_t inShop;
        int32_t inStore;
    };
    using Counts = std::pair<int32_t, int32_t>;

    void Buy(Pair products) {
        demo::Purchases purchases(server->world, household, ann);
        purchases.Add(InShop(products), 1);
        purchases.Add(InStore(products), 1);
    }
    // The first number is for the shop, the second for the cash store.
    Counts CountsOf(Pair products, demo::CharacterRecord& character) {
        demo::Purchases purchases(server->world, household, character);
        return {purchases.CountOf(InShop(products)).buyCount, purchases.CountOf(InStore(products)).buyCount};
    }

    demo::HouseholdRecord household;
    demo::CharacterRecord ann;

private:
    // The result of the lookup is used unchecked, so the products named in the tests must exist in
    // the tables.
    static const ShopItemData& InShop(Pair products) {
        return *demo::Tables::Get<LoaderShopItemData>().GetShopItemData(products.inShop);
    }
    static const BMStoreData& InStore(Pair products) {
        return *demo::Tables::Get<LoaderBMStoreData>().GetBMStoreData(products.inStore);
    }
};

}

TEST_F(PurchasesTest, TheyCountForTheCharacterOrAllOfTheAccount) {
    constexpr Pair OfCharacter{9, 5};
    constexpr Pair OfAccount{11, 1};
    demo::CharacterRecord bob;
    for (Pair products : {OfCharacter, OfAccount}) {
        Buy(products);
        EXPECT_EQ(CountsOf(products, ann), Counts(1, 1));
    }
    // Same household, other character: he sees only what counts for the whole account.
    EXPECT_EQ(CountsOf(OfCharacter, bob), Counts(0, 0));
    EXPECT_EQ(CountsOf(OfAccount, bob), Counts(1, 1));
}

TEST_F(PurchasesTest, TheyBeginAnewWithEachDayWeekOrMonth) {
    // Weeks and months run from the purchase, not by the calendar. Bought on Thursday, January 28,
    // a product still counts late on Thursday, February 4, and is free again at midnight. From
    // January 31 a month reaches to February 28, as there is no 31st.
    const struct {
        Pair products;
        DateTime bought;
        // The last time at which that counts, and the first one at which it does not.
        DateTime last;
        DateTime first;
    } cases[] = {
        {{9, 1}, {2027, 1, 31, 23, 0, 0}, {2027, 1, 31, 23, 59, 59}, {2027, 2, 1, 0, 0, 0}},
        {{10, 5}, {2027, 1, 28, 12, 0, 0}, {2027, 2, 4, 23, 0, 0}, {2027, 2, 5, 0, 0, 0}},
        {{406, 6}, {2027, 1, 31, 12, 0, 0}, {2027, 2, 28, 23, 0, 0}, {2027, 3, 1, 0, 0, 0}},
        // Once and for all.
        {{603, 23}, {2027, 1, 31, 12, 0, 0}, {2029, 1, 31, 23, 0, 0}, DateTime()},
    };
    // No product appears in two rows, so although the records are shared, each count starts from
    // zero.
    for (const auto& [products, bought, last, first] : cases) {
        server->world.now = bought;
        Buy(products);
        server->world.now = last;
        EXPECT_EQ(CountsOf(products, ann), Counts(1, 1)) << products.inShop;
        // An empty time marks the row that never begins anew.
        if (first == DateTime()) continue;
        server->world.now = first;
        EXPECT_EQ(CountsOf(products, ann), Counts(0, 0)) << products.inShop;
    }
}
