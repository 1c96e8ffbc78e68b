// Using, placing and losing items.

#include <array>
#include <functional>
#include <limits>
#include <string>

#include <gmock/gmock.h>

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/popups/UIGuildDonationPopup.h"
#include "client/features/hud/menu/UIHUDMenu.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/StatBonus.h"
#include "engine/base/Lists.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// Item ids from the tables, and a way to send item notices of the test's own making.
class BagTest : public BagWorld {
protected:
    static constexpr int Sword = 111;
    static constexpr int Potion = 401;
    static constexpr int Chest = 403;
    static constexpr int GreatPotion = 404;
    // Adding anything to a count this large would overflow, which the test of senseless notices
    // relies on.
    static constexpr int64_t Most = std::numeric_limits<int64_t>::max();

    // The client gets these notices as if from the server, while the server's own record stays as
    // it was. ExpectTheServersBag therefore fails afterwards if a notice has changed the bag.
    void Notify(std::vector<NotifyItemPacket> items) { Tell(SC_NotifyGoods{.notifyItemPacketList = std::move(items)}); }
};

TEST_F(BagTest, TheLastOfAStackMakesTheOthersWait) {
    // Brings the total to 1000, one more than a stack holds, which makes stacks of 999 and 1. If
    // the first stack has 20, for example, 980 are given.
    Give(Potion, 1000 - First(Potion)->count);
    std::vector<ItemPtr> stacks = Bag().GetItemsByItemID(Potion);
    ASSERT_EQ(stacks.size(), 2u);
    // This entry stands for all stacks of the id, and its serial is that of the stack to be used
    // next, here the one with a single potion. It is a reference, so the count read below is the
    // one after the use.
    InventoryStackCountItem& all = Bag().GetOrCreateStackcountItemData(Potion);
    ItemPtr last = Bag().GetItem(all.GetSerial());
    ASSERT_EQ(last->count, 1);
    Use(last);
    EXPECT_FALSE(Bag().GetItem(last->serial));
    EXPECT_EQ(all.CountSelect(false), 999);
    // The stack that was used no longer exists, so the cooldown must not hang on it alone: the
    // other stack and the other kind of potion have to wait too.
    EXPECT_TRUE(First(Potion)->IsCooldownRunning());
    EXPECT_TRUE(First(GreatPotion)->IsCooldownRunning()) << "they share a cooldown";

    // Empties the list of sent requests, then has the bag sent again. The new item data must not
    // lose the running cooldown.
    TakeSent<CS_UseItem>();
    InventoryManager::AskInventoryData();
    Me().Wait(0.1);
    Use(First(GreatPotion));
    EXPECT_TRUE(TakeSent<CS_UseItem>().empty()) << "not even with a bag that was sent anew";
    Me().Wait(2);
    Use(First(GreatPotion));
    EXPECT_EQ(TakeSent<CS_UseItem>().size(), 1u);

    InventoryManager::ItemLock(First(Potion), true);
    // The great potion was just used and shares its cooldown. After the wait, the lock alone can
    // be what stops the next use.
    Me().Wait(2);
    TakeSent<CS_UseItem>();
    Use(First(Potion));
    InventoryManager::ItemDelete(First(Potion), 1);
    Me().Wait(0.1);
    EXPECT_TRUE(TakeSent<CS_UseItem>().empty());
    // With true the locked stack is left out, which gives 0; without it all 999 are counted.
    EXPECT_EQ(Bag().GetItemStackCount(Potion, true), 0);
    EXPECT_EQ(Bag().GetItemStackCount(Potion), 999) << "what is locked stays";
    ExpectTheServersBag();
}

TEST_F(BagTest, AnElixirAsksFirstAndTheLastOneStillTellsWhatItDid) {
    constexpr int Elixir = 412;
    ItemPtr elixir = First(Elixir);
    // Leaves exactly one, so that the use below removes the item altogether.
    InventoryManager::ItemDelete(elixir, elixir->count - 1);
    Me().Wait(0.1);
    ASSERT_EQ(elixir->count, 1);
    Use(elixir);
    EXPECT_TRUE(TakeSent<CS_UseItem>().empty());
    Me().Push("btn_yes");
    EXPECT_EQ(TakeSent<CS_UseItem>().size(), 1u);
    // The bag has let go of the item, but the pointer held here still gives its serial.
    EXPECT_FALSE(Bag().GetItem(elixir->serial));
    // The request for the changed bonuses has to go out although the item that caused them is
    // gone.
    EXPECT_EQ(TakeSent<CS_StatBonus>().size(), 1u) << "what it has changed";

    Give(Elixir);
    Use(First(Elixir));
    // The question is still open when the elixir is deleted, so the answer has to look the item up
    // again and send nothing.
    InventoryManager::ItemDelete(First(Elixir), 1);
    Me().Push("btn_yes");
    EXPECT_TRUE(TakeSent<CS_UseItem>().empty()) << "it has gone while the question was open";

    Give(Elixir, 2);
    elixir = First(Elixir);
    // Without replies both uses stay pending. Of the four attempts in the two turns, one elixir
    // and one potion may go out.
    Conditions().ignored = {ePacketId::CS_UseItem};
    for (int i = 0; i < 2; ++i) {
        Use(elixir);
        Me().Push("btn_yes");
        Use(First(Potion));
    }
    EXPECT_EQ(TakeSent<CS_UseItem>().size(), 2u) << "one of each until the reply has come";
}

TEST_F(BagTest, WhatTheServerRefusesIsTold) {
    ItemPtr sword = First(Sword);
    // The other set has it.
    std::ranges::find(Record().items, sword->serial, &ItemPacket::serial)->equipSlot.at(1) =
        static_cast<int32_t>(eEquipSlotType::MainWeapon);
    // From here on the sword can be neither locked nor worn at the hero's level. SetItem changes
    // the tables of client and server alike.
    SetItem(Sword, &ItemData::Lock, false);
    SetItem(Sword, &ItemData::UseLvLimit, 99);
    constexpr int MoreThanAllSlots = 1000;
    // As many extra slots as this leave the server none to sell.
    Record().moreSlots = MoreThanAllSlots;
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"UIPK_CannotRemoveEquipedItem", [&] { InventoryManager::ItemDelete(sword, 1); }},
        {"UIPK_CannotDoItByItemLock", [&] { InventoryManager::ItemLock(sword, true); }},
        {"UIPK_NotEnoughEquipLevel", [&] { Bag().UseItem(sword, false); }},
        {"UIPK_SameEquipSetType", [] { NetworkManager::Instance().Send(CS_EquipSwitching{Bag().equipSet()}); }},
        {"UIPK_MaxExpandInventory",
         [] { NetworkManager::Instance().Send(CS_InventorExpand{eInventoryExpandCurrencyType::Dia}); }},
    };
    // One case after the other, each waiting for its own message, so that a late text is not taken
    // for that of the next case.
    for (const auto& [message, ask] : cases) {
        ask();
        AwaitText(message);
    }
}

TEST_F(BagTest, WhatIsLockedIsUsedOnlyIfNothingElseIsLeft) {
    constexpr int PetScroll = 721;
    constexpr int OtherScroll = 722;
    // Gives both scrolls the same type, so that they compete for the same use.
    SetItem(OtherScroll, &ItemData::ItemType, eItemType::PetCall);
    for (int scroll : {PetScroll, OtherScroll}) Give(scroll);
    ItemPtr scrolls[] = {First(PetScroll), First(OtherScroll)};
    // Locks one and frees the other, then the reverse, so that a choice by order in the bag or by
    // id would fail in one of the turns. The lock is set on the client's items directly.
    for (int used : {0, 1}) {
        scrolls[used]->isLocked = false;
        scrolls[1 - used]->isLocked = true;
        EXPECT_EQ(Bag().GetNextToUse(eItemType::PetCall), scrolls[used]);
    }
    // The loop ended with the first scroll locked and the second free. Now both are locked, and
    // one of them has to be offered all the same.
    scrolls[1]->isLocked = true;
    EXPECT_TRUE(Bag().GetNextToUse(eItemType::PetCall));
}

TEST_F(BagTest, BoxesAreOpenedOneAfterTheOther) {
    Conditions().ignored = {ePacketId::CS_UseItem};
    ItemPtr chest = First(Chest);
    // The calls come at 0, 0.5 and 3.5, and the count is taken at 3.6. However long the first has
    // been waiting, the others must not be sent.
    for (double wait : {0.5, 3.0, 0.1}) {
        Bag().UseMultipleNonSelectBox(chest, 1);
        Me().Wait(wait);
    }
    EXPECT_EQ(TakeSent<CS_UseItem>().size(), 1u) << "the second has to wait for the first, which never ends";

    Conditions().ignored.clear();
    // The first opening was left without a reply, so it has to be given up before another request
    // can go out.
    GiveUpReplies();
    Bag().ToggleOffBoxCache();
    // The whole stack in one call; afterwards no chest may be left.
    Bag().UseMultipleNonSelectBox(chest, static_cast<int>(chest->count));
    Me().Wait(0.2);
    EXPECT_TRUE(Bag().GetItemsByItemID(Chest).empty());
    ExpectTheServersBag();
}

TEST_F(BagTest, WhatHasNoSlotIsNotSortedAndDoesNotReturn) {
    // Each sword needs a slot of its own. With 50 free slots, for example, 53 are given, three
    // find no place, and the number of empty slots becomes -3.
    Give(Sword, Bag().GetEmptySlotCount() + 3);
    // What fits a stack needs no slot.
    Give(Potion);
    EXPECT_EQ(Bag().GetEmptySlotCount(), -3);
    EXPECT_TRUE(Bag().IsNoSlot(false));
    ASSERT_EQ(Bag().OverBackpack().size(), 3u);
    // The pointer is kept so that the test can check after the sort that the deleted item has not
    // come back.
    ItemPtr lost = Bag().OverBackpack().back();
    InventoryManager::ItemDelete(lost, 1);
    Me().Wait(0.1);
    EXPECT_EQ(Bag().OverBackpack().size(), 2u);

    ItemPtr over = Bag().OverBackpack().front();
    TakeSent<CS_InventorySlotIndex>();
    // Sorting sends all the new places in a single message, and an item without a slot must not be
    // given one in it.
    Bag().Sort();
    Me().Wait(0.1);
    std::vector<CS_InventorySlotIndex> sent = TakeSent<CS_InventorySlotIndex>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_FALSE(sent.front().changedSlotIndexDic.Has(over->serial));
    EXPECT_FALSE(Bag().GetItem(lost->serial));
    ExpectTheServersBag();

    // What is worn, then by kind, the rarest first; of equals the newest.
    std::vector<ItemPtr> sorted =
        Bag().GetItems([](const InstanceItem& item) { return !Bag().IsInOverBackpack(item); });
    std::ranges::sort(sorted, {}, [](const ItemPtr& item) { return item->slotIndex; });
    std::string order;
    for (const ItemPtr& item : sorted) {
        // A few ids are enough to show the order, and the rest of the bag is passed over.
        if (Contains(std::array{121, 301, 143, 131}, item->itemId)) order += Format("{0} ", item->itemId);
    }
    // 301 appears twice because a worn one goes to the front, while the other stays with its kind.
    EXPECT_EQ(order, "121 301 143 131 301 ");
    // The bag is loaded afresh, which shows that the server has kept the sorted places too.
    Reconnect();
    ExpectTheServersBag();

    // One that waits can change places with one that has a slot.
    ItemPtr waiting = Bag().OverBackpack().front();
    ItemPtr placed = First(Potion);
    // Afterwards the potion is the one without a slot, so the number of waiting items does not
    // change.
    ASSERT_TRUE(Bag().SwapPosition(waiting->serial, placed->serial));
    EXPECT_FALSE(Bag().IsInOverBackpack(*waiting));
    EXPECT_TRUE(Bag().IsInOverBackpack(*placed));
}

TEST_F(BagTest, WhatIsLostOrGainedMeanwhileDoesNotUndoASort) {
    // Messages take so long that a sort, a loss and a gain overlap on their way.
    servers->network.delay = 0.8;
    auto expectSorted = [this](const char* after) {
        Me().Wait(8);
        // Sorting a bag that is already in order changes nothing. So if a second sort moves an
        // item, the first one was undone in the meantime. The long wait before it lets all delayed
        // messages arrive.
        OrderedMap<int64_t, int32_t> slots = Bag().GetAllItemIndex();
        Bag().Sort();
        EXPECT_TRUE(Bag().GetAllItemIndex() == slots) << after;
        Me().Wait(2);
        ExpectTheServersBag();
    };
    InventoryManager::ItemDelete(First(Sword), 1);
    // Sent right after the deletion, before its reply can have come.
    Bag().Sort();
    expectSorted("a loss");

    // It takes the first free slot.
    Lose(First(Chest), First(Chest)->count);
    Me().Wait(2);
    Bag().Sort();
    // Given while the sort is still on its way, so the server chooses a slot by the old order and
    // the sort may have put something else there.
    demo::Goods(ServerPlayer()).Give(Sword);
    expectSorted("a gain");
}

TEST_F(BagTest, NewSlotsTakeOnlyAsManyAsTheyAre) {
    // Leaves 13 swords without a slot. The expansion brings ten, so ten swords move in and the
    // count goes from -13 to -3.
    Give(Sword, Bag().GetEmptySlotCount() + 13);
    NetworkManager::Instance().Send(CS_InventorExpand{eInventoryExpandCurrencyType::Dia});
    Me().Wait(0.2);
    EXPECT_EQ(Bag().GetEmptySlotCount(), -3);
    EXPECT_EQ(Bag().OverBackpack().size(), 3u);
    ExpectTheServersBag();
}

TEST_F(BagTest, ItsWeightIsInTheMenuAndHindersLooting) {
    // Sets known options, so that neither the alarm nor the looting depends on what was set
    // before.
    VantaOptions::notify.SetDefault();
    VantaOptions::control.SetDefault();
    // Cuts to whole percent as the menu does: a rate of 0.378 gives 37.
    auto rate = [] { return static_cast<int>(Bag().InventoryFillRate() * 100); };
    EXPECT_GT(rate(), 0);
    EXPECT_EQ(TextOf("lbl_invengage"), Format("{0}%", rate()));
    EXPECT_FALSE(Bag().IsOverWeight(false));
    VantaOptions::notify.AlramInvenSlotRate = 90;
    // Other things may have made the device vibrate already, so the later check compares with this
    // number.
    int alarms = Device::Instance().vibrations;

    constexpr int Ore = 501;
    float room = Hero().CharacterStatus.GetStatValue(eStatType::MaxWeight) - Bag().InventoryItemTotalWeight();
    // Half the room and one more is too much for items that weigh 2. With a room of 101 it is 51
    // ores, which weigh 102.
    Give(Ore, static_cast<int64_t>(room) / 2 + 1);
    EXPECT_TRUE(Bag().IsOverWeight(false));
    EXPECT_EQ(TextOf("lbl_invengage"), Format("{0}%", rate()));
    VantaOptions::control.ObtainItemWeight = ItemGainWeight::Max;
    Ref<ZoneCharacter> drop;
    // The reason matters, not just that no drop was found: the weight has to be what is reported.
    EXPECT_EQ(Controller().AutoPlay().FindAutoDropObjectTarget(drop, true),
              DropItemFindingResult::FailedInventoryWeight);
    EXPECT_TRUE(Controller().AutoPlay().CheckAutoCancelByInventoryWeight(eAutoPlayType::None));
    Me().Wait(5);
    EXPECT_GT(Device::Instance().vibrations, alarms);
}

TEST_F(BagTest, WindowsThatCountItsItemsFollowIt) {
    constexpr int Hide = 501;
    constexpr int GuildSeal = 525;
    // The name of the label that shows a count, the item it counts, and how to reach the window.
    struct Case {
        std::string count;
        int itemId;
        std::function<void()> open;
    };
    const Case cases[] = {
        {"ItemGiveAmountText", Hide, [] { UIManager::Instance().ShowUI<UIGuildDonationPopup>(); }},
        {"txt_passiveskillmaterialcount", GuildSeal,
         [this] {
             GuildManager::OpenWindow();
             // The label is on the skill page, which the window does not open by itself.
             Me().Push("tgl_topbar_skill");
         }},
        {"lbl_smallHPCount", Potion, [] { UIManager::Instance().ShowUI<UIOptionWindow>(); }},
    };
    for (const Case& window : cases) {
        window.open();
        Me().Await(window.count);
        // The items come after the label is on screen, so a window that reads the bag just once,
        // when it opens, fails here.
        Give(window.itemId, 2);
        // Compares the beginning alone, since a label may show more after the count.
        EXPECT_THAT(TextOf(window.count),
                    testing::StartsWith(Format("{0:N0}", Bag().GetItemStackCount(window.itemId))));
        UIManager::Instance().CloseScreenAndWidgetAndPopup();
    }
}

TEST_F(BagTest, NoticesThatMakeNoSenseDoNoHarm) {
    constexpr int Unknown = 77777;
    using enum eNotifyItemStatus;
    auto notice = [](ItemPacket item, eNotifyItemStatus status) { return NotifyItemPacket{item, status}; };
    // An update and a deletion of items the bag does not have, and a status cast from the bare
    // number 9. None of them may leave a trace.
    Notify({notice({Potion, 5, 9001}, Update), notice({Potion, 5, 9002}, Delete),
            notice({Potion, 5, 9003}, static_cast<eNotifyItemStatus>(9))});
    ExpectTheServersBag();

    // Two stacks of the largest count and one of its negative. The sum would overflow, and the
    // total has to stop at the largest value instead of wrapping round.
    Notify({notice({Unknown, Most, 9001}, Add), notice({Potion, Most, 9002}, Add), notice({Potion, Most, 9003}, Add),
            notice({Potion, -Most, 9004}, Add)});
    Notify({notice({Potion, Most, 9004}, Update)});
    EXPECT_EQ(Bag().GetItemStackCount(Potion), Most);
    EXPECT_EQ(Bag().GetItemStackCount(Unknown), Most);
    // Nothing is expected of the use and the sort, except that they get through with such counts
    // in the bag.
    Use(Bag().GetItem(9001));
    Bag().Sort();
    // The weapon in the hand becomes another, and is then put into the bag.
    ItemPtr blade = Bag().GetEquipedItem(eEquipSlotType::MainWeapon).at(0);
    // A copy, so that the worn item stays as it is until the notice arrives. It keeps the serial,
    // and that is how the client finds the item to change.
    ItemPacket record = *blade;
    record.itemId = Sword;
    int64_t swords = Bag().GetItemStackCount(Sword);
    Notify({notice(record, Update)});
    // The item now counts under its new id, and the same object is still worn.
    EXPECT_EQ(Bag().GetItemStackCount(Sword), swords + 1);
    EXPECT_EQ(Controller().Equipment().At(blade->WornAt(Bag().equipSet())), blade);
    record.equipSlot = {};
    // An Add for a serial the bag already has, this time with no equipment slots, has to take the
    // weapon off.
    Notify({notice(record, Add)});
    EXPECT_TRUE(Bag().GetEquipedItem(eEquipSlotType::MainWeapon).empty());

    // Replies that claim success for unknown serials, for wearing a potion, and for a set with the
    // number 7. The client cannot rely on a reply matching something it holds.
    Tell(SC_EquipItem{.result = Result::Success, .serial = 9999, .removedMainSerial = 9998, .removedSubSerial = 9997});
    Tell(SC_EquipItem{.result = Result::Success, .serial = First(Potion)->serial});
    Tell(SC_EquipSwitching{Result::Success, static_cast<eEquipSetType>(7)});
    Tell(SC_UseItem{.result = Result::Success, .serial = 9999});
    Tell(SC_ItemLock{Result::Success, 9999, true});
    // Loads the bag from the server again. The server never had the invented items, so both sides
    // have to agree once more.
    Reconnect();
    ExpectTheServersBag();
}

}
}
