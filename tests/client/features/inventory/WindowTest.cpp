/*
 * Plays through the inventory window: filling, filtering, sorting, swapping, discarding,
 * disassembling and buying slots. Fill and Change send packets straight to the client, which
 * changes what it believes but not the server's record, so the tests that look at the server's
 * counts start from the fixture's bag instead. Slots and Serials reduce the grid's data to strings
 * that show its make-up and its order. The constructor opens the window, so each test begins with
 * it.
 */
#include "client/core/CurrencyHelper.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/UIPopupInventoryextend.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Inventory.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardInventoryGroup.h"
#include "engine/input/PointerEvents.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using Items = InventoryManager::Items;
constexpr auto Done = ePacketCommonResult::Success;

class WindowTest : public BagWorld {
protected:
    static constexpr int Potion = 401;
    static constexpr int Sword = 111;
    static constexpr int Scroll = 413;

    WindowTest() { UIManager::Instance().ShowUI<UIWidgetInventory>(); }

    static UIWidgetInventory& Window() { return *UIManager::Instance().GetUI<UIWidgetInventory>(); }
    static InventoryScrollView& Grid() { return *Window().Element<InventoryScrollView>("scrollview"); }
    static bool CanPush(std::string_view key) { return Window().Element<Button>(key)->IsInteractable(); }

    // The client takes this for its bag: potions and swords by turns.
    void Fill(int slots, int items, int over) {
        SC_InventoryItem bag{.result = Done};
        for (int i = 0; i < items; ++i) {
            // Swords have even numbers and potions odd ones, so of 45 items 23 are swords. The
            // serial is the slot plus 1000, which the tests rely on when they look up 1004. The
            // last ones go to the overflow list with slots that run on past the end of the bag:
            // with 40 slots and 42 items those are 40 and 41.
            ItemPacket item{.itemId = i % 2 ? Potion : Sword, .count = 1, .serial = 1000 + i, .slotIndex = i};
            (i < items - over ? bag.itemList : bag.overSlotItemList).push_back(item);
        }
        servers->game.Notify(SC_InventorExpand{.result = Done, .currentInventoryCount = slots});
        servers->game.Notify(bag);
        Me().Wait(0.3);
    }
    void Change(std::vector<NotifyItemPacket> notices) {
        // All notices travel in one packet, so a test can free a slot and fill it again in the
        // same step.
        SC_NotifyGoods goods;
        goods.notifyItemPacketList = std::move(notices);
        servers->game.Notify(goods);
        Me().Wait(0.3);
    }

    // Items, empty slots, those that show that the bag overflows, and the one that can be bought.
    static std::string Slots() {
        int counts[4] = {};
        for (const ListData& entry : Grid().GetDataList()) {
            int slot = entry ? entry.Get<InstanceItem>()->slotIndex : 0;
            bool isItem = entry && entry.Get<InstanceItem>()->serial != 0;
            // The order of the checks matters. A serial makes an entry an item whatever its slot
            // is, and an entry without data is an empty slot. What remains has data but no serial,
            // and its slot number tells the overflow markers from the slot on sale.
            ++counts[isItem ? 0 : !entry ? 1 : slot < 300 ? 2 : 3];
        }
        return Format("{0} {1} {2} {3}", counts[0], counts[1], counts[2], counts[3]);
    }
    static std::string Serials() {
        std::string serials;
        for (const ListData& entry : Grid().GetDataList()) {
            int64_t serial = entry ? entry.Get<InstanceItem>()->serial : 0;
            // Fill's items read as 0, 1, 2 and so on. Entries without a serial are left out, so
            // gaps do not show here; Slots counts those.
            if (serial != 0) serials += Format(" {0}", serial - 1000);
        }
        return serials;
    }

    void Touch(const ItemPtr& item) {
        // The slot is looked up at the time of the touch, so the same item can be touched again
        // after it has moved.
        Me().Tap(Grid().GetItemSlot(item)->RectTransform());
        Me().Wait(0.2);
    }
    // Reads the server's record and not the client's bag. Zero means that the item is gone.
    int64_t CountOnServer(int64_t serial) {
        for (const ItemPacket& item : Record().items) {
            if (item.serial == serial) return item.count;
        }
        return 0;
    }
};

TEST_F(WindowTest, ItShowsItsSlots) {
    struct Case {
        int slots, items, over;
        std::string_view all, equip, count;
    };
    // With two items too many, two markers and the slot on sale fill up five places behind the
    // bag; with five too many no marker is left. The filter for equipment leaves out the overflow:
    // of 102 items 51 are swords, but one of them waits outside the bag, so 50 are shown. A bag of
    // 300 slots offers none for sale.
    for (const Case& bag : std::initializer_list<Case>{
             {100, 98, 0, "98 2 0 1", "49 51 0 1", "98/100"},
             {40, 42, 2, "42 0 2 1", "20 20 0 1", "42/40"},
             {40, 45, 5, "45 0 0 1", "20 20 0 1", "45/40"},
             {100, 102, 2, "102 0 2 1", "50 50 0 1", "102/100"},
             {300, 10, 0, "10 290 0 0", "5 295 0 0", "10/300"},
         }) {
        Fill(bag.slots, bag.items, bag.over);
        // The round before has left the filter on equipment.
        Window().SetTapOn(InventoryScrollView::eShowType::All);
        Grid().SetItems();
        EXPECT_EQ(Slots(), bag.all) << bag.count;
        EXPECT_EQ(TextOf("slotcount"), bag.count);
        // The plain colour stands for a free slot, so a bag that is exactly full would already
        // lose it.
        EXPECT_EQ(Window().Element<Label>("slotcount")->GetColor() == Color(), bag.items < bag.slots) << bag.count;
        Me().Push("tapshowequip");
        EXPECT_EQ(Slots(), bag.equip) << bag.count;
    }
    // Other windows show the items alone.
    Grid().SetShowType(InventoryScrollView::eShowType::Equip, true, true, false);
    // The last bag is still there: five swords among ten items, now without empty slots. The
    // scroll area has to shrink along with the data.
    EXPECT_EQ(Slots(), "5 0 0 0");
    EXPECT_EQ(Grid().reusableContent().itemCountMax, 5);
}

TEST_F(WindowTest, ItFollowsTheBag) {
    Fill(20, 6, 0);
    Grid().SetItems();
    Touch(Bag().GetItem(1004));
    ASSERT_TRUE(CanPush("btn_itemdelete"));

    auto notice = [](eNotifyItemStatus status, int64_t serial, int slot) {
        ItemPacket item{.itemId = Potion, .count = 1, .serial = 1000 + serial, .slotIndex = slot};
        return NotifyItemPacket{item, status};
    };
    using enum eNotifyItemStatus;
    // Number 7 takes the slot that 1 leaves, and so its place in the list: the order follows the
    // slots and not the time of arrival.
    Change({notice(Delete, 1, 1), notice(Add, 7, 1)});
    EXPECT_EQ(Serials(), " 0 7 2 3 4 5");
    EXPECT_EQ(Slots(), "6 14 0 1");
    // What was added is a potion, so the dot belongs to the tab of things to use.
    EXPECT_TRUE(Me().Sees("obj_reddotuse") && !Me().Sees("obj_reddotequip"));
    // Two in one slot, which the server would not do for long: each is still the one that is changed.
    Change({notice(Add, 8, 3), notice(Add, 9, 3)});
    // Number 8 shares slot 3 with 3 and 9, so it has to be found by its serial. Number 5 moves to
    // slot 0, which is taken, and is listed behind the item that was there.
    Change({notice(Delete, 8, 3), notice(Update, 5, 0)});
    EXPECT_EQ(Serials(), " 0 5 7 2 3 9 4");
    EXPECT_EQ(Grid().GetLastSelected(), Bag().GetItem(1004)) << "the selection stays with its item";
    EXPECT_TRUE(Grid().GetItemSlot(Bag().GetItem(1004))->IsSelected());

    Change({notice(Delete, 4, 4)});
    EXPECT_FALSE(Grid().GetLastSelected() || CanPush("btn_itemdelete") || CanPush("btn_detail"));
}

TEST_F(WindowTest, ItIsSortedOnceInFiveSeconds) {
    Me().Tap("btn_sort");
    Me().Tap("btn_sort");
    Me().Wait(0.5);
    EXPECT_EQ(TakeSent<CS_InventorySlotIndex>().size(), 1u);
    // Sorting puts what is worn in front.
    EXPECT_TRUE(Bag().GetItem(Grid().GetDataList().front().Get<InstanceItem>()->serial)->IsEquipedItem());
    Me().Push("btn_close");
    EXPECT_FALSE(Me().Sees("slotcount"));
    UIManager::Instance().ShowUI<UIWidgetInventory>();
    Me().Wait(0.5);
    EXPECT_TRUE(Me().Sees("btn_sort_disabled"));
    // Closing the window neither ends the wait nor starts it again. About one of the five seconds
    // has passed, so the fill may be anything from 0.8 to 1.
    EXPECT_NEAR(Window().Element<Image>("cooltime_sort")->Fill(), 0.9f, 0.1f);
    Me().Wait(4);
    EXPECT_FALSE(Me().Sees("btn_sort_disabled"));
}

TEST_F(WindowTest, TwoItemsChangePlaces) {
    ItemPtr first = Grid().GetDataList()[0].Shared<InstanceItem>();
    ItemPtr second = Grid().GetDataList()[7].Shared<InstanceItem>();
    // Copied now, because the swap changes these same two objects.
    int32_t slots[] = {first->slotIndex, second->slotIndex};
    Me().Push("btn_swap");
    Touch(first);
    EXPECT_TRUE(first->swapTarget);
    Me().Push("btn_swapcancel");
    // Cancelling has to take the mark off again, or the next touch would find half a swap.
    EXPECT_FALSE(first->swapTarget);
    Me().Push("btn_swap");
    Touch(second);
    EXPECT_EQ(first->slotIndex, slots[1]);
    EXPECT_EQ(second->slotIndex, slots[0]);
    EXPECT_EQ(Grid().GetDataList()[0].Get<InstanceItem>(), second.get());
    EXPECT_EQ(TakeSent<CS_InventorySlotIndex>().size(), 1u);
    // The mode ends with the exchange. The two touches below therefore select, and the second
    // replaces the first.
    EXPECT_TRUE(Me().Sees("btn_swap"));
    Touch(first);
    Touch(second);
    EXPECT_EQ(Grid().GetSelectCount(), 1) << "that was all";
}

TEST_F(WindowTest, MarksAndButtonsFollowTheSelection) {
    ItemPtr potion = First(Potion);
    Touch(potion);
    Tell(SC_InventorExpand{.result = Done, .currentInventoryCount = Bag().SlotMax() + 10});
    EXPECT_TRUE(Grid().GetLastSelected() && CanPush("btn_detail"));
    // New slots alone have left the selection in place; filling the grid by an explicit call drops
    // it, and the buttons go with it.
    Grid().SetItems();
    EXPECT_FALSE(Grid().GetLastSelected() || CanPush("btn_detail"));
    Touch(potion);
    Me().Push("btn_swap");
    ASSERT_TRUE(potion->swapTarget);
    Me().Tap("btn_sort");
    // Sorting moves the items, so a swap that has been begun is given up.
    EXPECT_FALSE(potion->swapTarget);

    // The bag may change under a finger.
    ItemPtr first = Grid().GetDataList()[0].Shared<InstanceItem>();
    Me().Press(Grid().GetItemSlot(first)->RectTransform());
    // The list changes between press and release, yet the touch still means the item it began on.
    Give(Sword);
    Me().Release();
    EXPECT_EQ(Grid().GetLastSelected(), first);
    InventoryManager::AskInventoryData();
    Me().Wait(0.1);
    // The answer brings new objects with the old serials. The selection has to be carried over by
    // serial, as the old pointer is no longer in the bag.
    EXPECT_NE(Bag().GetItem(first->serial), first) << "the bag was sent anew";
    EXPECT_EQ(Grid().GetLastSelected(), Bag().GetItem(first->serial));
}

TEST_F(WindowTest, WhatWaitedForASlotIsSeenToHaveOne) {
    // Two more than there is room for, so the last one has to wait outside the bag.
    Give(Sword, Bag().GetEmptySlotCount() + 2);
    ItemPtr last = Bag().OverBackpack().back();
    // Scrolled to first, so that the item has a slot on the screen whose marker can be looked at.
    Grid().SetGridPositionForTutorial([&](const InstanceItem& item) { return item.serial == last->serial; });
    Me().Wait(0.3);
    auto waits = [&] { return static_cast<bool>(Grid().GetItemSlot(last)->Object().Find<UICardInventoryGroup>()); };
    ASSERT_TRUE(waits());
    NetworkManager::Instance().Send(CS_InventorExpand{eInventoryExpandCurrencyType::Dia});
    Me().Wait(0.3);
    EXPECT_FALSE(Bag().IsInOverBackpack(*last) || waits());
}

TEST_F(WindowTest, ANewLevelOpensWhatHasWaitedForIt) {
    ItemPtr sword = Bag().GetItemsByItemID(Sword).back();
    // One level above the hero's, so any rise is enough. The table changes behind the item's back,
    // which is why the grid is told to draw it again.
    SetItem(Sword, &ItemData::UseLvLimit, Hero().CharacterInfo.Level() + 1);
    Window().SetTutorialEquipItem(Sword);
    Grid().UpdateItemList({sword});
    Me().Wait(0.2);
    ASSERT_TRUE(Grid().GetItemSlot(sword)->Element("canNotUse")->IsActive());
    Give(demo::ExperienceItem, 100'000);
    Me().Wait(0.5);
    // The first touch selects, the second on the same item puts it on.
    Touch(sword);
    Touch(sword);
    EXPECT_TRUE(sword->IsEquipedItem());
}

TEST_F(WindowTest, TheyAreDiscarded) {
    ItemPtr potions = First(Potion);
    int64_t before = potions->count;
    Touch(potions);
    // The keys type 1 and then 2, which makes twelve.
    for (const char* key : {"btn_itemdelete", "btn_num1", "btn_num2", "btn_ok"}) Me().Push(key);
    AwaitText("12");
    Me().Push("btn_yes");
    EXPECT_EQ(potions->count, before - 12);
    EXPECT_EQ(CountOnServer(potions->serial), before - 12);

    ItemPtr sword = First(Sword);
    sword->isLocked = true;
    Touch(sword);
    EXPECT_FALSE(CanPush("btn_itemdelete"));
    // Called directly, as the button is disabled: the method refuses a locked item on its own.
    Grid().SelectItemDelete();
    AwaitText("SystemMessage_Lock_ItemDelete");
    sword->isLocked = false;
    Grid().SelectItemDelete();
    // A single one needs no number.
    Me().Push("btn_yes");
    EXPECT_EQ(CountOnServer(sword->serial), 0);
    EXPECT_FALSE(Bag().GetItem(sword->serial));

    ItemPtr worn = Bag().GetAllEquipedItem(false).front();
    Window().SetTutorialEquipItem(worn->itemId);
    Me().Wait(0.2);
    Touch(worn);
    EXPECT_FALSE(CanPush("btn_itemdelete")) << "it is worn";
    EXPECT_TRUE(CanPush("btn_detail"));
    Me().Tap({900, 300});
    EXPECT_FALSE(Grid().GetLastSelected()) << "a touch on the world ends it";
}

TEST_F(WindowTest, TheNumberToDiscardIsOfTheSelectedItem) {
    ItemPtr potions = First(Potion);
    Touch(potions);
    Me().Push("btn_itemdelete");
    // The potions stay selected while the number is being entered, or twelve potions could turn
    // into twelve of something else.
    Touch(Grid().GetDataList()[0].Shared<InstanceItem>());
    EXPECT_EQ(Grid().GetLastSelected(), potions) << "first the player says how many";
}

TEST_F(WindowTest, ManyAreTickedToBeDisassembled) {
    int most = DataManager::Get<LoaderConstantConfig>().Expect("DisassembleSelectMaxCount").Value1;
    // Half of the sixty are swords. The limit has to stay below thirty, since one more than the
    // limit gets tapped.
    Fill(100, 60, 0);
    Items swords = Bag().GetItemsByItemID(Sword);
    // Swapping is begun on purpose: the list has to end it, so that btn_swap is in sight again,
    // though it cannot be pushed.
    Me().Push("btn_swap");
    Window().ItemDecomposition(swords);
    Me().Wait(0.3);
    EXPECT_FALSE(Grid().IsActiveAndEnabled() || CanPush("btn_yes") || CanPush("btn_sort") || CanPush("btn_swap"));
    EXPECT_TRUE(Me().Sees("btn_swap"));
    Ref<ReusableScrollRect> list = Window().Element<ReusableScrollRect>("nestedScrollView");
    // One tap more than allowed; the last is answered with the message and ticks nothing.
    for (int slot = 0; slot <= most; ++slot) Me().Tap(*list->GetSlot(slot));
    AwaitText("UI_ItemDisassemble_SelectLimit");
    EXPECT_EQ(TextOf("txt_under"), Format("{0}/{0}", most));
    EXPECT_FALSE(swords[most]->checkTarget);
    // A double tap is meant as one.
    for (int i = 0; i < 2; ++i) Me().Tap(*list->GetSlot(1));
    // The first tap removes the tick and the second is ignored. If both counted, the number would
    // be back at the limit.
    EXPECT_EQ(TextOf("txt_under"), Format("{0}/{1}", most - 1, most));
    EXPECT_TRUE(CanPush("btn_yes"));

    auto lock = [&](const ItemPtr& item) {
        servers->game.Notify(SC_ItemLock{.result = Done, .serial = item->serial, .isLocked = true});
    };
    // The others move up under a finger, which then means none of them.
    Me().Press(*list->GetSlot(1));
    lock(swords[0]);
    Me().Wait(0.3);
    Me().Release();
    EXPECT_EQ(list->GetDataList().size(), swords.size() - 1);
    // The locked sword takes its tick along, which makes two fewer than the limit. The one that
    // moved up to slot 1 was ticked, so a release that counted would make it three.
    EXPECT_EQ(TextOf("txt_under"), Format("{0}/{1}", most - 2, most));
    for (const ItemPtr& item : swords) lock(item);
    Me().Wait(0.3);
    EXPECT_TRUE(Grid().IsActiveAndEnabled() && !Me().Sees("decomposition")) << "none is left";
    // This one was still ticked when the list closed, and the tick must not stay on the item.
    EXPECT_FALSE(swords[2]->checkTarget);
}

TEST_F(WindowTest, TheBagGrows) {
    int slots = Bag().SlotMax();
    int64_t scrolls = Bag().GetItemStackCount(Scroll);
    Grid().MoveToScroll(1000);
    Me().Push("obj_locksot");
    Me().Await("btn_change");
    EXPECT_EQ(TextOf("txt_cost"), "1") << "there is a scroll";
    Me().Push("btn_yes");
    EXPECT_FALSE(Me().Sees("btn_change"));
    // Measured and not assumed; the second purchase is expected to add as much again.
    int more = Bag().SlotMax() - slots;
    EXPECT_GT(more, 0);
    EXPECT_EQ(Bag().GetItemStackCount(Scroll), scrolls - 1);

    int64_t cash = CurrencyHelper::Currency().Cash;
    // With false the popup asks for cash and not for a scroll.
    auto open = [](UIPopupInventoryextend& popup) { popup.SetData(false); };
    UIManager::Instance().ShowUI<UIPopupInventoryextend>(open);
    Me().Await("btn_change");
    int64_t price = std::stoi(TextOf("txt_cost"));
    Me().Push("btn_yes");
    EXPECT_EQ(Bag().SlotMax(), slots + 2 * more);
    EXPECT_EQ(CurrencyHelper::Currency().Cash, cash - price);
    // One entry more than there are slots: the one on sale.
    EXPECT_EQ(Grid().GetDataList().size(), slots + 2 * more + 1u);

    // Empties the record of sent requests, so that the count below starts at zero.
    TakeSent<CS_InventorExpand>();
    UIManager::Instance().ShowUI<UIPopupInventoryextend>(open);
    // Without a reply the first request stays open, and the second push comes while it does.
    Conditions().ignored = {ePacketId::CS_InventorExpand};
    Me().Push("btn_yes");
    Me().Push("btn_yes");
    EXPECT_EQ(TakeSent<CS_InventorExpand>().size(), 1u) << "two touches buy once";
    // The grid must not believe any number it is told, or it would build millions of entries.
    Tell(SC_InventorExpand{.result = Done, .currentInventoryCount = 5'000'000});
    EXPECT_LT(Grid().GetDataList().size(), 1000u);

    // One short of the price: the player is sent to the shop and nothing is asked of the server.
    CurrencyHelper::SetCash(price - 1);
    UIManager::Instance().ShowUI<UIPopupInventoryextend>(open);
    Me().Push("btn_yes");
    AwaitText("UI_Shop_Move_Confirm_Desc");
    EXPECT_TRUE(TakeSent<CS_InventorExpand>().empty());
}

}
}
