/*
 * Checks the warehouse window together with the demo server: storing and taking out, sorting,
 * swapping, weight, space and automatic storing. The fixture empties the bag and the warehouse on
 * the server and lets the client ask for its inventory again, so both sides start alike. Tests
 * touch items in two grids, "ivenscroll" for the bag and "storageScroll" for the warehouse; this
 * fills a cart that one button sends. Warehouse() then compares the client's items with the
 * server's. Several tests delay or suppress replies to see what becomes of touches made in the
 * meantime.
 */
#include "client/core/CurrencyHelper.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using Items = OrderedMap<int64_t, InventoryManager::ItemPtr>;

class StorageTest : public BagWorld {
protected:
    static constexpr int Potion = 401;
    static constexpr int Sword = 111;
    static constexpr int Keeper = 2008;
    static constexpr int Fee = 100;

    // With nothing in the bag and the warehouse.
    StorageTest() {
        Record().items.clear();
        OnServer().clear();
        // Asked for after the server's record is emptied; the other way round the reply would
        // bring the old items back.
        InventoryManager::AskInventoryData();
        Me().Wait(0.5);
    }

    static StorageContents& Storage() { return StorageContents::Instance(); }
    static Ref<UIWindowStorage> Window() { return UIManager::Instance().GetActiveUI<UIWindowStorage>(); }
    static ItemScrollView& Grid(std::string_view key) { return *Window()->Element<ItemScrollView>(key); }
    // A reference into the server's own data, so a test can change it without the client knowing.
    std::vector<ItemPacket>& OnServer() { return ServerPlayer().Household().warehouse; }

    void Open() {
        Controller().CommandInteraction(FindByRow(Keeper), true, false);
        Me().Await("the warehouse", [] { return static_cast<bool>(Window()); });
        Me().Wait(0.5);
    }
    // The first touch selects it, the second adds one.
    void Add(std::string_view grid, const ItemPtr& item) {
        for (int touch = 0; touch < 2; ++touch) {
            Me().Tap(Grid(grid).GetItemSlot(item)->RectTransform());
            Me().Wait(0.2);
        }
    }
    // Null as long as the item is not there, which lets the tests wait for its arrival.
    static ItemPtr Stored(int itemId) {
        for (const auto& [serial, item] : Storage().StorageItems()) {
            if (item->itemId == itemId) return item;
        }
        return nullptr;
    }
    // As "item x count" in the order of the slots; client and server have to agree.
    std::string Warehouse() {
        // Keyed by the slot, so the order in which either side keeps its items does not matter.
        std::map<int, std::string> mine;
        std::map<int, std::string> theirs;
        for (const auto& [serial, item] : Storage().StorageItems()) {
            mine[item->slotIndex] = Format(" {0}x{1}", item->itemId, item->count);
        }
        for (const ItemPacket& item : OnServer()) {
            theirs[item.slotIndex] = Format(" {0}x{1}", item.itemId, item.count);
        }
        EXPECT_EQ(mine, theirs);
        std::string text;
        for (const auto& [slot, item] : mine) text += item;
        return text;
    }
};

TEST_F(StorageTest, ItemsMoveBothWays) {
    Give(Potion, 30);
    Give(Sword);
    int64_t gold = CurrencyHelper::Currency().Gold;
    Open();
    Add("ivenscroll", First(Potion));
    // One potion from Add and ten from the button make 11, which leaves 19 of 30 in the bag.
    Me().Push("btn_add10");
    Add("ivenscroll", First(Sword));
    EXPECT_TRUE(First(Sword)->checkTarget);
    Me().Tap("btn_storing_or_find");
    // The second tap comes before the reply and must not send the cart once more.
    Me().Tap("btn_storing_or_find");
    Me().Wait(0.5);
    EXPECT_EQ(Warehouse(), " 401x11 111x1") << "a second touch moves nothing more";
    EXPECT_EQ(Bag().GetItemStackCount(Potion), 19);
    EXPECT_TRUE(Window()->GetCartItems().empty());

    Add("ivenscroll", First(Potion));
    EXPECT_TRUE(Stored(Sword)->greyEmptyTarget);
    // The sword lies on the side that is greyed out. Touching it moves the selection there, so the
    // next button no longer raises the potion's count.
    Me().Tap(Grid("storageScroll").GetItemSlot(Stored(Sword))->RectTransform());
    Me().Tap("btn_add10");
    EXPECT_EQ(Window()->GetCartItems().at(0).count, 1) << "the count is that of the selected item";
    // Adding from the warehouse drops the potion that was to be stored; the cart then holds the
    // sword and one potion, both on their way out.
    Add("storageScroll", Stored(Sword));
    Add("storageScroll", Stored(Potion));
    EXPECT_EQ(Window()->GetCartItems().size(), 2) << "it goes one way at a time";
    EXPECT_FALSE(Stored(Sword)->greyEmptyTarget);
    Me().Push("btn_storing_or_find");
    // One of the 11 potions went back, so 10 stay here and the bag has 19 + 1 = 20.
    EXPECT_EQ(Warehouse(), " 401x10");
    EXPECT_EQ(CurrencyHelper::Currency().Gold, gold - 2 * Fee);
    EXPECT_EQ(Bag().GetItemStackCount(Potion), 20);
    EXPECT_EQ(Bag().GetItemStackCount(Sword), 1);

    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_FALSE(Window());
    Vector3 place = Hero().Position();
    // With the window closed the player has to be free to walk again.
    Controller().CommandMove(eMoveMethod::Normal, place + Vector3{0, 0, -3});
    Me().Wait(1);
    EXPECT_GT(Distance(place, Hero().Position()), 1);
}

TEST_F(StorageTest, ATabOfTheBagBeginsAtItsTop) {
    Give(Sword, 60);
    Open();
    // The first slot is out of view now, and GetSlot(0) finds it again only if the new tab starts
    // at the top.
    UIExtension::MoveToBottom(&Grid("ivenscroll"));
    Me().Push("tapshowequip");
    EXPECT_TRUE(Grid("ivenscroll").GetSlot(0));
}

TEST_F(StorageTest, WhatIsAddedMeanwhileStaysInTheCart) {
    Give(Potion, 30);
    Give(Sword);
    Open();
    Add("ivenscroll", First(Potion));
    servers->network.delay = 0.8;
    // One potion is sent. The ten added next and the sword are not part of that request.
    Me().Push("btn_storing_or_find");
    Me().Push("btn_add10");
    Add("ivenscroll", First(Sword));
    Me().Await("the potion", [] { return static_cast<bool>(Stored(Potion)); });
    Me().Wait(0.5);
    ASSERT_EQ(Window()->GetCartItems().size(), 2u);
    // The reply takes away what was sent, not the whole entry: 11 - 1 = 10.
    EXPECT_EQ(Window()->GetCartItems()[0].count, 10);
    Me().Push("btn_storing_or_find");
    Me().Wait(2);
    EXPECT_EQ(Warehouse(), " 401x11 111x1");

    // The other way it would begin anew, and the first reply has nothing to say there.
    Add("ivenscroll", First(Potion));
    Me().Push("btn_storing_or_find");
    // The change of direction starts a new cart with the sword alone. The reply about the potion
    // comes later and must leave that entry as it is.
    Add("storageScroll", Stored(Sword));
    Me().Wait(2);
    EXPECT_EQ(Window()->GetCartItems().size(), 1u);
}

TEST_F(StorageTest, ALateReplyLeavesTheTabAndTheItemThatArePickedByThen) {
    constexpr int Ore = 502;
    Give(Ore, 3);
    Give(Potion, 30);
    Open();
    Me().Push("tapshowetc");
    // The ore is sent from its own tab, and before the reply comes the player has gone to another
    // tab, item and number pad.
    Add("ivenscroll", First(Ore));
    servers->network.delay = 0.8;
    Me().Tap("btn_storing_or_find");
    Me().Tap("tapshowuse");
    Add("ivenscroll", First(Potion));
    Me().Tap("btn_howMany");
    Me().Await("the ore", [] { return static_cast<bool>(Stored(Ore)); });
    Me().Wait(1);
    // The 7 is added to the one potion already in the cart, which makes 8. The pad still has to
    // mean the potion although the ore's reply came in between.
    for (const char* key : {"btn_num7", "btn_ok"}) Me().Push(key);
    ASSERT_EQ(Window()->GetCartItems().size(), 1u);
    EXPECT_EQ(Window()->GetCartItems()[0].count, 8);
    EXPECT_TRUE(Window()->Element<Toggle>("tapshowuse")->IsOn());

    Me().Push("btn_storing_or_find");
    Me().Await("the potions", [] { return static_cast<bool>(Stored(Potion)); });
    Me().Wait(0.5);
    EXPECT_TRUE(Window()->Element<Toggle>("tapshowall")->IsOn()) << "who waits for it sees all that has moved";
}

TEST_F(StorageTest, ItIsSortedAndSwapped) {
    for (int item : {Potion, Sword, 201}) {
        demo::Goods(ServerPlayer()).Store({.itemId = item, .count = 1});
    }
    Open();
    Me().Push("btnSort");
    // The button rests for a while after a sort, which is why later sorts wait two seconds first.
    EXPECT_FALSE(Window()->Element<Button>("btnSort")->IsInteractable());
    std::string sorted = Warehouse();
    EXPECT_EQ(sorted, " 111x1 201x1 401x1");
    Me().Push("btnSwap");
    // In swap mode two touches exchange the first and the last item, and the helmet stays in the
    // middle. The mode then ends by itself, and neither touch reaches the cart.
    for (int item : {Potion, Sword}) Me().Tap(Grid("storageScroll").GetItemSlot(Stored(item))->RectTransform());
    Me().Wait(0.5);
    EXPECT_EQ(Warehouse(), " 401x1 201x1 111x1");
    EXPECT_TRUE(Me().Sees("btnSwap"));
    EXPECT_TRUE(Window()->GetCartItems().empty());

    // The server has lost one of them, and refuses.
    auto lost = std::ranges::find(OnServer(), 201, &ItemPacket::itemId);
    ItemPacket helmet = *lost;
    // The client still lists the helmet, so its order no longer matches what the server has.
    OnServer().erase(lost);
    Me().Wait(2);
    Me().Push("btnSort");
    AwaitText("UIPK_InvalidAmount");
    Me().Wait(0.2);
    // It has to be back before Warehouse(), which compares both sides. Its place in the vector
    // does not matter, as it kept its slot index.
    OnServer().push_back(helmet);
    EXPECT_EQ(Warehouse(), " 401x1 201x1 111x1");

    int slots = Storage().SlotMax();
    Me().Push("btn_expand");
    Me().Push("btn_yes");
    EXPECT_EQ(Storage().SlotMax(), slots + 10);

    Me().Wait(2);
    Me().Tap("btnSort");
    // The window is closed while the reply to the sort is still on its way.
    UIManager::Instance().CloseUI<UIWindowStorage>();
    Me().Wait(1);
    EXPECT_FALSE(Window()) << "the list that confirms the order opens no window";
}

TEST_F(StorageTest, WhatIsTakenOutMeanwhileDoesNotUndoASort) {
    constexpr int Helmet = 201;
    for (int item : {Potion, Helmet, Sword}) demo::Goods(ServerPlayer()).Store({.itemId = item, .count = 1});
    Open();
    servers->network.delay = 0.8;
    Add("storageScroll", Stored(Helmet));
    // The helmet is on its way out while the order that is sent next was made with it still in the
    // warehouse.
    Me().Push("btn_storing_or_find");
    Me().Push("btnSort");
    // Long enough for both delayed replies and for what the client asks afterwards.
    Me().Wait(7);
    EXPECT_EQ(Warehouse(), " 111x1 401x1");
}

TEST_F(StorageTest, ASwapNeedNotWaitForTheListThatConfirmsTheLastOne) {
    constexpr int Helmet = 201;
    for (int item : {Potion, Sword, Helmet}) demo::Goods(ServerPlayer()).Store({.itemId = item, .count = 1});
    Open();
    auto swap = [this](int a, int b) {
        Me().Push("btnSwap");
        for (int item : {a, b}) Me().Tap(Grid("storageScroll").GetItemSlot(Stored(item))->RectTransform());
    };
    servers->network.delay = 0.7;
    swap(Potion, Sword);
    // The grid shows the swap at once, before the server can have answered.
    EXPECT_EQ(Grid("storageScroll").GetDataList()[0], ListData(Stored(Sword)));
    // From 401, 111, 201 the first swap makes 111, 401, 201, and this one 111, 201, 401. The list
    // confirming the first must not undo the second.
    swap(Potion, Helmet);
    Me().Wait(6);
    EXPECT_EQ(Warehouse(), " 111x1 201x1 401x1");
}

TEST_F(StorageTest, ItTellsHowFarTheBagWouldBeTooHeavy) {
    // The bag is empty, so one potion fills half of what the player can carry.
    SetItem(Potion, &ItemData::ItemWeight, InventoryManager::MaxWeight() / 2);
    demo::Goods(ServerPlayer()).Store({.itemId = Potion, .count = 3});
    Open();
    Add("storageScroll", Stored(Potion));
    EXPECT_EQ(TextOf("lbl_weightrate"), "50%");
    // Ten more are cut down to the three that are stored, and three halves make 150%.
    Me().Push("btn_add10");
    EXPECT_EQ(TextOf("lbl_weightrate"), "150%");
}

TEST_F(StorageTest, WithoutAReplyTheCartCanBeSentAgain) {
    Give(Potion, 30);
    Open();
    Add("ivenscroll", First(Potion));
    // The server drops the request, so the client has to give up waiting before the cart can go
    // out again.
    Conditions().ignored = {ePacketId::CS_WarehouseAction};
    Me().Push("btn_storing_or_find");
    GiveUpReplies();
    // It is refused: the server has lost the item.
    Conditions().ignored.clear();
    // The server's bag is empty just for this request. The items are put back afterwards, so that
    // the next try can succeed with the same cart.
    std::vector<ItemPacket> items = std::exchange(Record().items, {});
    Me().Push("btn_storing_or_find");
    Record().items = items;
    EXPECT_EQ(Window()->GetCartItems().size(), 1);
    Me().Push("btn_storing_or_find");
    EXPECT_EQ(Warehouse(), " 401x1");

    // What the server has changed while the connection was lost is seen, too.
    Add("ivenscroll", First(Potion));
    servers->game.Disconnect();
    OnServer().clear();
    Reconnect();
    EXPECT_FALSE(Window());
    // The cart went with the window, and the mark on the bag's item has to go as well.
    EXPECT_FALSE(First(Potion)->checkTarget);
    Open();
    // The potion stored before is gone on the server, and the client must not show it from memory.
    EXPECT_EQ(Warehouse(), "");
    EXPECT_TRUE(Me().Sees("txt_storage_empty"));
}

TEST_F(StorageTest, StacksAreFilledUpFirst) {
    constexpr int Stack = 100;
    // Fills the slots from 1 on with swords. A number of potions above zero replaces the sword in
    // slot 1, so the count of used slots stays the same.
    auto fill = [](int slots, int potions) {
        Items items;
        for (int i = 0; i < slots; ++i) items.Set(i + 1, std::make_shared<InstanceItem>(Sword, 1));
        if (potions > 0) items.Set(1, std::make_shared<InstanceItem>(Potion, potions));
        return items;
    };
    int most = InstanceItem(Potion, 1).itemData()->Stack;
    auto entry = [](int item, int count) { return BriefItem(0, item, count, 0); };
    struct Case {
        std::vector<BriefItem> cart;
        int used, potions;
        bool fits;
    };
    // The warehouse has 100 slots. Three swords on 98 would need 101, two just fit. With 99 used
    // and one potion missing from a stack, a full stack and one more fit: the one fills the gap,
    // the stack takes the last slot. Half a stack more would need another slot.
    const Case cases[] = {
        {{entry(Sword, 1), entry(Sword, 1), entry(Sword, 1)}, 98, 0, false},
        {{entry(Sword, 1), entry(Sword, 1)}, 98, 0, true},
        {{entry(Potion, most)}, 100, most - 1, false},
        {{entry(Potion, 1)}, 100, most - 1, true},
        {{entry(Potion, 1)}, 100, 0, false},
        {{entry(Potion, most), entry(Potion, 1)}, 99, 0, false},
        {{entry(Potion, most), entry(Potion, most / 2)}, 99, most - 1, false},
        {{entry(Potion, most), entry(Potion, 1)}, 99, most - 1, true},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(UIWindowStorage::RemainStorageSpace(each.cart, fill(each.used, each.potions), Stack), each.fits)
            << &each - cases;
    }
}

TEST_F(StorageTest, WhatIsTickedIsStoredByItself) {
    constexpr int Hide = 501;
    constexpr int Ore = 502;
    for (int item : {Hide, Ore, Sword}) Give(item, 3);
    Open();
    Window()->ShowAutoSetting(true);
    Me().Wait(0.3);
    auto ticks = Window()->Element("gridContentsList")->FindAll<UICardStorageAuto>();
    ASSERT_EQ(ticks.size(), 2) << "the sword is not offered";
    ticks[1]->SetToggle(true);
    // Saves the tick of the ore. The hide is ticked after that and not saved, so it must stay in
    // the bag.
    Me().Push("btn_auto_save");
    ticks[0]->SetToggle(true);
    Window()->OnAutoPut();
    ASSERT_EQ(Window()->GetCartItems().size(), 1);
    EXPECT_EQ(Window()->GetCartItems()[0].itemId, Ore);
    // The whole stack goes into the cart, not a single piece as with a touch.
    EXPECT_EQ(Window()->GetCartItems()[0].count, 3);
}

}
}
