/*
 * Drives the cart component by itself, with a stub in place of the shop window, and checks which
 * entries it makes and what they cost. For buying, each row of a table edits the game tables,
 * makes a product and an empty cart, and applies its changes in order. For selling, the stub is
 * switched to the other cart type and the entries come from items in the bag.
 */
#include "client/core/CurrencyHelper.h"
#include "client/features/shop/UICartComponentByNpcShop.h"
#include "tests/client/features/shop/ShopWorld.h"

namespace vanta {
namespace {

// Says yes to IsUseTax for both cart types, although a sale is expected to come without tax. The
// clicks do nothing, because the tests call the cart directly.
class Host : public ICartUI {
public:
    eCartType type = eCartType::NpcShopBuy;
    // Handed out by GetSourceItem whatever id is asked for. It stays null in the selling test.
    std::shared_ptr<InstanceShopItem> product;

    bool IsUseTax() const override { return true; }
    eCartType CartType() const override { return type; }
    int GetSelectedItemId() override { return 0; }
    std::shared_ptr<InstanceShopItem> GetSourceItem(int) const override { return product; }
    void OnCallback_ClickIncCount(int) override {}
    void OnCallback_ClickShowPad() override {}
    void OnCallback_ClickFunc(int) override {}
    void OnClickCartSlot(int) override {}
    void UpdateAddCartItem(int, int64_t) override {}
};

class ShopCartTest : public ShopWorld {
protected:
    Host host;
    Ref<SceneObject> anchor = SceneObject::Create("anchor", UIManager::Instance().GetCanvas(eUIDrawType::Popup));

    // How many units its entries have, and what they cost.
    static std::string Describe(const UICartComponentByNpcShop& cart) {
        std::string text;
        for (const BriefItem& entry : cart.LstCartItems()) text += Format("{0} ", entry.count);
        return text + Format("for {0}", cart.GetTotalCartCost());
    }
};

TEST_F(ShopCartTest, BundlesGoIntoStacksAndAllArePaid) {
    // Limit, bought and changes count bundles, and the price is for one bundle; stack and the
    // expected entries count units. So 4 bundles of 3 are 12 units, an entry of 10 and one of 2,
    // for 400 plus 20 of tax. A limit of 0 means that there is none.
    struct Case {
        const char* what;
        int stack, bundle, limit, bought, price;
        std::vector<int> changes;
        const char* cart;
    };
    // The tax on 39 is 1.95, cut to 1, so two entries cost 80; taxing their sum of 78 would give
    // 81. Seven bundles of 3 would need 21 entries of one unit, so only six go in.
    constexpr int All = std::numeric_limits<int>::max();
    // The tax is 5 percent, cut for each entry.
    const Case cases[] = {
        {"a bundle begins in one stack and ends in the next", 10, 3, 0, 0, 100, {4}, "10 2 for 420"},
        {"the same one by one", 10, 3, 0, 0, 100, {1, 1, 1, 1}, "10 2 for 420"},
        {"a bundle less", 10, 3, 0, 0, 100, {4, -1}, "9 for 315"},
        {"the last bundle", 10, 3, 0, 0, 100, {1, -1}, "for 0"},
        {"never below none", 10, 3, 0, 0, 100, {2, -3}, "6 for 210"},
        {"the tax of each entry is cut", 1, 1, 0, 0, 39, {2}, "1 1 for 80"},
        {"what is left of a limit", 99, 1, 5, 3, 100, {1, 9, 1}, "2 for 210"},
        {"a limit in bundles", 99, 3, 5, 3, 100, {9}, "6 for 210"},
        {"nothing is left of it", 99, 1, 5, 5, 100, {1}, "for 0"},
        {"twenty entries, of whole bundles", 1, 3, 0, 0, 100, {7}, "1 1 1 1 1 1 1 1 1 1 1 1 1 1 1 1 1 1 for 630"},
        {"beyond 32 bits", All, 1, 0, 0, All, {All, 1}, "2147483647 for 4842270318489763841"},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        SetItem(Potion, &ItemData::Stack, test.stack);
        SetProduct(Potions, &ShopItemData::GroupSaleCount, test.bundle);
        SetProduct(Potions, &ShopItemData::LimitedAbleCount, test.limit);
        SetProduct(Potions, &ShopItemData::CurrencyCount, test.price);
        host.product =
            std::make_shared<InstanceShopItem>(DataManager::Get<LoaderShopItemData>().GetShopItemData(Potions));
        host.product->productUseCount = test.bought;
        UICartComponentByNpcShop cart;
        cart.Init(host, anchor, 1);
        for (int change : test.changes) {
            // A removal is passed as a negative number. One that asks for more than the cart has
            // changes nothing: 2 bundles less 3 are still 2, which is 6 units.
            change > 0 ? cart.AddItemToCart(*host.product, change) : cart.RemoveItemToCart(*host.product, change);
        }
        EXPECT_EQ(Describe(cart), test.cart);
    }
}

TEST_F(ShopCartTest, OnlyWhatIsThereIsSold) {
    host.type = eCartType::NpcShopSell;
    SetItem(Potion, &ItemData::ItemSell, 2);
    Give(Potion, 30);
    ItemPtr potion = First(Potion);
    UICartComponentByNpcShop cart;
    cart.Init(host, anchor, 1);
    cart.AddItemToCart(*potion, 20);
    // Together with the 20 already there this no longer fits into an int, and the entry still has
    // to stop at the size of the stack.
    cart.AddItemToCart(*potion, std::numeric_limits<int>::max());
    EXPECT_EQ(cart.GetTotalCartCost(), potion->count * 2) << "without tax";
    EXPECT_FALSE(cart.CanAddCart(Potion, potion->serial));
    cart.RemoveItemToCart(*potion, -1);
    EXPECT_EQ(cart.LstCartItems().at(0).serial, potion->serial);
    EXPECT_EQ(cart.LstCartItems().at(0).count, potion->count - 1);

    cart.RemoveAllToCart();
    // Needs a player who wears something, or there is no first element to offer.
    cart.AddItemToCart(*Bag().GetAllEquipedItem(true).at(0), 1);
    cart.AddItemToCart(InstanceItem(Potion, 1), 1);
    EXPECT_TRUE(cart.LstCartItems().empty()) << "what is worn, and what is not in the bag";
}

}
}
