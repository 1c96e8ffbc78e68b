/*
 * Checks the cart with which items are taken from storage, bought or sold: which entries it holds,
 * what they cost and how it reacts to touches. Most tests drive a cart directly, with a small host
 * in place of the window and an anchor object for its layout; the last one goes through the real
 * storage window. Stored items live in the StorageContents singleton, which the cart's limits
 * depend on, so it has to be filled before something is added.
 */
#include <utility>
#include <vector>

#include "client/core/CurrencyHelper.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UICartComponentByStorage.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/protocol/Warehouse.h"
#include "client/ui/UIManager.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

constexpr int Sword = 111;

// Stands in for the window that owns a cart. It answers the cart's questions from two fields that
// a test may change and ignores the callbacks. Tax is switched on throughout, yet in the cases
// below only buying is taxed.
class Host : public ICartUI {
public:
    eCartType type = eCartType::StorageGet;
    int selectedId = 0;

    bool IsUseTax() const override { return true; }
    eCartType CartType() const override { return type; }
    int GetSelectedItemId() override { return selectedId; }
    void OnCallback_ClickIncCount(int) override {}
    void OnCallback_ClickShowPad() override {}
    void OnCallback_ClickFunc(int) override {}
    void OnClickCartSlot(int) override {}
    void UpdateAddCartItem(int, int64_t) override {}
};

// Makes AddStacks public, so that price and packet size can be given by the test without a shop.
class ShopCart : public UICartComponent {
public:
    using UICartComponent::AddStacks;

protected:
    // The layout does not matter here.
    std::string GetCardResourcePath(eCartType) const override { return "UI/Storage/UICart.prefab"; }
};

template <class Cart>
std::string Entries(const Cart& cart) {
    // Written as serial:count with a space after each entry, so the expected strings end in a
    // space, too.
    std::string text;
    for (const BriefItem& entry : cart.LstCartItems()) text += Format("{0}:{1} ", entry.serial, entry.count);
    return text;
}

class CartTest : public BagWorld {
protected:
    Host host;
    // Carts attach their layout here. Like the host it belongs to the fixture and so outlives the
    // carts, which are locals of the tests.
    Ref<SceneObject> anchor = SceneObject::Create("anchor", UIManager::Instance().GetCanvas(eUIDrawType::Popup));

    template <class Cart>
    void Start(Cart& cart) {
        cart.Init(host, anchor, 1);
    }
};

TEST_F(CartTest, HoldsNoMoreThanThereIs) {
    // One row is a storage, a series of changes, and the cart that must result. The cost is 100
    // for each entry, however many pieces it has: 1:40 costs 100, and 2500 potions in three
    // entries cost 300.
    struct Case {
        const char* what;
        std::vector<ItemPacket> stored;
        // By serial.
        std::vector<std::pair<int64_t, int>> changes;
        const char* entries;
        int64_t cost;
    };
    // The filled equip slots make this sword a worn one; the swords below leave them out.
    const ItemPacket worn = {.itemId = Sword, .count = 1, .serial = 1, .equipSlot = {0, 11}, .equipSlotLR = {0, 0}};
    std::vector<ItemPacket> swords;
    std::vector<std::pair<int64_t, int>> all;
    // One more than a cart takes, so the sword with serial 21 must be refused.
    for (int serial = 1; serial <= 21; ++serial) {
        swords.push_back({.itemId = Sword, .count = 1, .serial = serial});
        all.emplace_back(serial, 1);
    }
    const std::vector<ItemPacket> two = {{.itemId = Potion, .count = 40, .serial = 1},
                                         {.itemId = Potion, .count = 60, .serial = 2}};
    const std::vector<ItemPacket> many = {{.itemId = Potion, .count = 2500, .serial = 1}};
    // Additions stop at what is stored: 30 and then 100 of a stack of 40 end at 40. Entries are
    // split at 999, so 500 + 1200 + 9999 of 2500 become 999, 999 and 502. Removing the last piece
    // removes the entry, whereas taking 6 from 5 is refused as a whole and leaves 5.
    const Case cases[] = {
        {"all of it, once", two, {{1, 100}, {1, 1}}, "1:40 ", 100},
        {"an entry for each stack", two, {{1, 30}, {2, 60}, {1, 100}}, "1:40 2:60 ", 200},
        {"the one that is selected gets less", two, {{1, 40}, {2, 60}, {1, -1}}, "1:39 2:60 ", 200},
        {"none is left", two, {{1, 1}, {2, 60}, {1, -1}}, "2:60 ", 100},
        {"never below none", two, {{1, 5}, {1, -6}}, "1:5 ", 100},
        {"more than a stack", many, {{1, 500}, {1, 1200}, {1, 9999}}, "1:999 1:999 1:502 ", 300},
        {"what is worn stays", {worn}, {{1, 1}}, "", 0},
        {"unknown", two, {{3, 1}}, "", 0},
        {"twenty entries", swords, all,
         "1:1 2:1 3:1 4:1 5:1 6:1 7:1 8:1 9:1 10:1 11:1 12:1 13:1 14:1 15:1 16:1 17:1 18:1 19:1 20:1 ", 2000},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        // The storage is shared by all cases, and items left from the one before would change the
        // limits.
        StorageContents::Instance().ClearStorage();
        for (const ItemPacket& item : test.stored) {
            StorageContents::Instance().Notify({.notifyItem = item, .status = eNotifyItemStatus::Add});
        }
        UICartComponentByStorage cart;
        Start(cart);
        for (const auto& [serial, change] : test.changes) {
            InventoryManager::ItemPtr stored = StorageContents::Instance().GetItem(serial);
            // A serial that is not stored still needs an item to pass on, so one is made up; the
            // cart must turn it away itself.
            InstanceItem item = stored ? *stored : InstanceItem(ItemPacket{.itemId = Potion, .serial = serial});
            // The change keeps its sign, so RemoveItemToCart gets a negative count.
            change > 0 ? cart.AddItemToCart(item, change) : cart.RemoveItemToCart(item, change);
        }
        EXPECT_EQ(Entries(cart), test.entries);
        EXPECT_EQ(cart.GetTotalCartCost(), test.cost);
    }
}

TEST_F(CartTest, ShopsTakeTheirPriceAndTax) {
    struct Case {
        eCartType type;
        int count, price, packet;
        int64_t cost;
        bool isEnough;
    };
    // Lies between the costs of 252 and 311, so that the third case alone is too expensive.
    CurrencyHelper::SetGold(300, eItemFromType::None);
    // The tax is 5 percent.
    for (const Case& test :
         {Case{eCartType::NpcShopBuy, 10, 120, 5, 252, true}, Case{eCartType::NpcShopBuy, 7, 120, 5, 126, true},
          Case{eCartType::NpcShopBuy, 3, 99, 1, 311, false}, Case{eCartType::NpcShopSell, 30, 50, 1, 1500, true}}) {
        host.type = test.type;
        ShopCart cart;
        Start(cart);
        cart.AddStacks(BriefItem(1, Potion, 0, test.price, test.packet), test.count);
        EXPECT_EQ(cart.GetTotalCartCost(), test.cost);
        EXPECT_EQ(cart.IsEnoughCurrency(test.type), test.isEnough) << test.cost;
    }
}

// Nothing is compared here; the test passes if no step crashes. First the cart itself goes right
// after Init, then the object that its layout is to hang from.
TEST_F(CartTest, BearsBeingClosedBeforeItsLayoutHasLoaded) {
    {
        UICartComponentByStorage cart;
        Start(cart);
    }
    UICartComponentByStorage cart;
    Start(cart);
    anchor->Destroy();
    // Gives the pending load time to finish after its anchor is gone. The two calls that follow
    // must cope with a cart that has no layout.
    Me().Wait(1);
    cart.UpdateCartUI();
    cart.ClearPool();
}

TEST_F(CartTest, ATouchTakesAnEntryOutAndTheOthersMoveUp) {
    SC_WarehouseInfo info{.maxWarehouseCount = 100};
    for (int serial = 1; serial <= 6; ++serial) {
        // Count and serial are the same number, so the counts on the cards tell which items are
        // left.
        info.itemList.push_back({.itemId = Potion, .count = serial, .serial = serial, .slotIndex = serial});
    }
    // With the request ignored, the info told below is the answer that the client gets.
    Conditions().ignored = {ePacketId::CS_WarehouseInfo};
    StorageContents::Instance().ReqStorageInfo();
    Tell(info);
    Me().Wait(1);
    UIWindowStorage& window = *UIManager::Instance().GetUI<UIWindowStorage>();
    // 9 is more than each stack has, so the whole stack goes into the cart.
    for (int serial = 1; serial <= 6; ++serial) window.OnGetItem(StorageContents::Instance().GetItem(serial), 9);
    Me().Wait(0.3);
    auto shown = [&] {
        std::string text;
        for (const Ref<UICardItemSlot>& card : window.Element("obj_cart")->FindAll<UICardItemSlot>()) {
            text += Format("{0} ", card->Item()->count);
        }
        return text;
    };
    auto slot = [&](std::string_view key) { return FindElement(*window.Element("obj_cart"), key)->Get<Rectangle>(); };
    EXPECT_EQ(shown(), "1 2 3 4 5 6 ");
    // The page with the last entry is shown, and when that is empty the one before.
    Me().Tap(*slot("obj_slot5"));
    Me().Wait(0.5);
    EXPECT_EQ(shown(), "1 2 3 4 5 ");
    Me().Tap(*slot("obj_slot1"));
    Me().Wait(0.5);
    EXPECT_EQ(shown(), "1 3 4 5 ");
    // The second tap comes 0.1 seconds after the first, when the next entry has already moved up
    // to this place. If it counted, the 4 would go as well as the 3.
    for (int tap = 0; tap < 2; ++tap) {
        Me().Tap(*slot("obj_slot1"));
        Me().Wait(0.1);
    }
    EXPECT_EQ(shown(), "1 4 5 ") << "a double tap means one";
}

}
}
