// The warehouse by its requests.

#include <algorithm>
#include <limits>
#include <map>
#include <set>
#include <tuple>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/Warehouse.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "engine/base/Random.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using enum eWareHouseActionType;

namespace {

constexpr int32_t Sword = 111;
// Can't be put into the warehouse. Each one also takes a slot of its own, which makes it fit to
// fill the inventory.
constexpr int32_t FestivalRing = 302;
constexpr int32_t Potion = 401;
constexpr int32_t Ore = 502;

// Requests go through Act, and their effect is read from the server's own lists, Items() and
// Stored(). These are references to live data, so an item that is needed after a move is copied
// first.
class WarehouseTest : public HeroWorld {
protected:
    std::vector<ItemPacket>& Stored() { return Ann().Household().warehouse; }
    // Maps a serial to a number. For Put and Get it is how many to move, for ChangeSlotIndex the
    // slot to move to.
    Result Act(eWareHouseActionType type, const OrderedMap<int64_t, int64_t>& items = {}) {
        return ann.Ask<SC_WarehouseAction>(CS_WarehouseAction{type, items}).result;
    }
};

}

TEST_F(WarehouseTest, PartsGetNewSerialsAndFillStacks) {
    // Emptied so that the stacks made below are at index 0 and 1.
    Stored().clear();
    // A copy, so that serial and count stay those of the full stack while the real one shrinks.
    ItemPacket potions = Spare(Items(), Potion);
    EXPECT_EQ(Act(Put, {{potions.serial, 30}}), Result::Success);
    ASSERT_EQ(Stored().size(), 1u);
    EXPECT_EQ(Stored()[0].count, 30);
    // The rest in the inventory keeps the old serial, so the part that was split off needs its
    // own.
    EXPECT_NE(Stored()[0].serial, potions.serial);
    SC_NotifyGoods notice = ann.Take<SC_NotifyGoods>().value();
    std::vector<std::pair<eItemState, eNotifyItemStatus>> told;
    // The stack that shrank is told as an update and the new one as an addition, in this order.
    for (const NotifyItemPacket& item : notice.notifyItemPacketList) told.emplace_back(item.notifyTarget, item.status);
    EXPECT_THAT(told, testing::ElementsAre(std::pair(eItemState::Inventory, eNotifyItemStatus::Update),
                                           std::pair(eItemState::Warehouse, eNotifyItemStatus::Add)));

    // Moves all that is left. With a stack of 100 that would be 70 onto the 30 there, one stack of
    // 100 again.
    EXPECT_EQ(Act(Put, {{potions.serial, potions.count - 30}}), Result::Success);
    EXPECT_EQ(Stored().size(), 1u);
    EXPECT_EQ(Stored()[0].count, potions.count);
    EXPECT_EQ(CountOf(Items(), Potion), 0);

    // A lock does not spread to what is there already.
    demo::Goods(Ann()).Give({.itemId = Potion, .count = 5, .isLocked = true});
    EXPECT_EQ(Act(Put, {{Spare(Items(), Potion).serial, 2}}), Result::Success);
    ASSERT_EQ(Stored().size(), 2u);
    EXPECT_FALSE(Stored()[0].isLocked);
    EXPECT_TRUE(Stored()[1].isLocked);

    // A whole item stays the same one, in all that makes it.
    ItemPacket& sword = Spare(Items(), 141);
    sword.isLocked = true;
    // The reference is of no use once the item has gone to the other list, so everything to
    // compare is copied here, with the lock already set.
    ItemPacket before = sword;
    EXPECT_EQ(Act(Put, {{before.serial, 1}}), Result::Success);
    // Read after the Put, so the 100 gold below is the price of taking out alone.
    int64_t gold = demo::Goods(Ann()).Amount(eItemType::Gold);
    EXPECT_EQ(Act(Get, {{before.serial, 1}}), Result::Success);
    EXPECT_EQ(demo::Goods(Ann()).Amount(eItemType::Gold), gold - 100);
    const ItemPacket& after = demo::Goods(Ann()).Find(before.serial);
    EXPECT_TRUE(after.isLocked);
    EXPECT_EQ(after.enchantLevel, before.enchantLevel);
    EXPECT_EQ(after.optionStatList, before.optionStatList);
}

TEST_F(WarehouseTest, WhatIsRefusedChangesNothing) {
    using enum Result;
    demo::Goods(Ann()).Give(FestivalRing);
    // Found after the Give, since adding to the list could invalidate the iterator.
    auto worn = std::ranges::find_if(Items(), demo::IsWorn);
    int64_t ring = Spare(Items(), FestivalRing).serial;
    int64_t potions = Spare(Items(), Potion).serial;
    int64_t ore = Spare(Items(), Ore).serial;
    ItemPacket stored = Spare(Stored(), Potion);
    int64_t other = Stored().at(0).serial;
    // Added to any stack, this would overflow.
    constexpr int64_t Many = std::numeric_limits<int64_t>::max();
    // With 100 places the slots go from 0 to 99, so -1 and 100 are the nearest wrong ones.
    // 4'294'967'296 is 2^32, which would become slot 0 if it were cut to 32 bits. Two items can't
    // share slot 90, and a serial that isn't stored is refused even for a free slot.
    const std::tuple<Result, eWareHouseActionType, OrderedMap<int64_t, int64_t>> cases[] = {
        {NotFoundInventoryItem, Put, {{12345, 1}}},
        {NotFoundInventoryItem, Put, {{stored.serial, 1}}},
        {NotFoundInventoryItem, Get, {{potions, 1}}},
        {InvalidAmount, Put, {{potions, 0}}},
        {InvalidAmount, Put, {{potions, -1}}},
        {InvalidAmount, Put, {{potions, Many}}},
        {InvalidAmount, Get, {{stored.serial, -5}}},
        {InvalidAmount, Get, {{stored.serial, stored.count + 1}}},
        // The first of them could go.
        {CanNotPutEquippedItem, Put, {{potions, 1}, {worn->serial, 1}}},
        {CanNotTakeoutItemFromInventory, Put, {{ore, 5}, {ring, 1}}},
        {InvalidAmount, ChangeSlotIndex, {{stored.serial, -1}}},
        {InvalidAmount, ChangeSlotIndex, {{stored.serial, 100}}},
        {InvalidAmount, ChangeSlotIndex, {{stored.serial, 4'294'967'296}}},
        {InvalidAmount, ChangeSlotIndex, {{stored.serial, 90}, {other, 90}}},
        {InvalidAmount, ChangeSlotIndex, {{12345, 90}}},
        {InvaildWarehouseActionType, eWareHouseActionType::None, {}},
    };
    auto refuse = [&](Result result, eWareHouseActionType type, const OrderedMap<int64_t, int64_t>& items) {
        ExpectRefusal<SC_WarehouseAction>(result, CS_WarehouseAction{type, items});
    };
    for (const auto& [result, type, items] : cases) refuse(result, type, items);

    // From here the hindrances pile up and none is taken away: weight, then a full inventory, then
    // a full warehouse, and last an empty purse. Each refusal must still be the one named.
    demo::Goods(Ann()).Give(Ore, 2000);
    refuse(TakeFailByWeightOver, Get, {{stored.serial, stored.count}});
    while (std::ssize(Items()) < demo::Goods(Ann()).SlotCount()) demo::Goods(Ann()).Give(FestivalRing);
    refuse(InventoryFull, Get, {{other, 1}});
    while (Stored().size() < 100) demo::Goods(Ann()).Store({.itemId = Sword, .count = 1});
    // Checked with an item that finds no stack to join.
    refuse(NotEnoughWarehouseCapacity, Put, {{Spare(Items(), 131).serial, 1}});
    // But there is room on a stack.
    EXPECT_EQ(Act(Put, {{ore, 5}}), Success);
    // Spends whatever is there, so that not even one potion can be paid for.
    demo::Goods(Ann()).Pay(eItemType::Gold, demo::Goods(Ann()).Amount(eItemType::Gold));
    refuse(NotEnoughCurrencyAmount, Get, {{stored.serial, 1}});
}

TEST_F(WarehouseTest, ItGrowsForDiamondsAndItsOrderLasts) {
    EXPECT_EQ(ann.Ask<SC_WarehouseInfo>(CS_WarehouseInfo()).maxWarehouseCount, 100);
    int64_t diamonds = demo::Goods(Ann()).Amount(eItemType::Dia);
    // Ten expansions of 10 places lead from 100 to 200, and at 50 diamonds each they cost 500.
    for (int i = 0; i < 10; ++i) EXPECT_EQ(Act(Expand), Result::Success);
    EXPECT_EQ(Act(Expand), Result::CanNotExpandWarehouseSlotCout);
    // Also shows that the eleventh, refused request cost nothing.
    EXPECT_EQ(demo::Goods(Ann()).Amount(eItemType::Dia), diamonds - 500);
    int64_t first = Stored().at(0).serial;
    int64_t second = Stored().at(1).serial;
    EXPECT_EQ(Act(ChangeSlotIndex, {{first, 1}, {second, 0}}), Result::Success);

    // Everything below comes from what was kept, as both the server and the connection are new.
    StartServer();
    Traveller again(run, server->Port());
    again.Enter(7);
    SC_WarehouseInfo info = again.Ask<SC_WarehouseInfo>(CS_WarehouseInfo());
    EXPECT_EQ(info.maxWarehouseCount, 200);
    EXPECT_GE(info.itemList.size(), 40u);
    EXPECT_EQ(info.itemList.at(0).serial, first);
    // The place in the list and the slot are separate: the item is still first in the list, but
    // shown in slot 1.
    EXPECT_EQ(info.itemList.at(0).slotIndex, 1);
}

TEST_F(WarehouseTest, HoweverItemsAreMovedNoneIsLostAndAllIsTold) {
    // How many there are of each item, in both places together. Moves may split and join stacks,
    // but must never change this.
    std::map<int32_t, int64_t> all;
    // The picture a client would have: it starts as the server's records and is changed by the
    // notices alone. The key has the place too, since a whole item keeps its serial when it moves.
    std::map<std::pair<eItemState, int64_t>, int64_t> told;
    auto sum = [&] {
        std::map<int32_t, int64_t> counts;
        for (const auto* items : {&Items(), &Stored()}) {
            for (const ItemPacket& item : *items) counts[item.itemId] += item.count;
        }
        return counts;
    };
    auto records = [&] {
        std::map<std::pair<eItemState, int64_t>, int64_t> counts;
        for (const ItemPacket& item : Items()) counts[{eItemState::Inventory, item.serial}] = item.count;
        for (const ItemPacket& item : Stored()) counts[{eItemState::Warehouse, item.serial}] = item.count;
        return counts;
    };
    all = sum();
    told = records();
    // A fixed seed, so a failure comes back in the next run.
    Random random{5};
    int successes = 0;
    for (int i = 0; i < 600 && !HasFailure(); ++i) {
        eWareHouseActionType type = random.Below(2) ? Put : Get;
        std::vector<ItemPacket>& from = type == Put ? Items() : Stored();
        OrderedMap<int64_t, int64_t> items;
        // One to three picks. The same item may be picked twice; its later count then replaces the
        // first.
        for (int count = random.Below(3); count >= 0 && !from.empty(); --count) {
            const ItemPacket& item = from[random.Below(std::ssize(from))];
            // Two times out of three the whole stack goes, otherwise half of it: 3 of 7. Half of a
            // single item is 0, which the server has to refuse.
            items.Set(item.serial, random.Below(3) ? item.count : item.count / 2);
        }
        successes += Act(type, items) == Result::Success;
        // Takes all notices, so that none is left over to be compared with the next move.
        while (auto notice = ann.Take<SC_NotifyGoods>()) {
            for (const NotifyItemPacket& item : notice->notifyItemPacketList) {
                std::pair key(item.notifyTarget, item.notifyItem.serial);
                // An addition must be new to the client, while an update or a removal must be of
                // something it knows.
                EXPECT_EQ(told.contains(key), item.status != eNotifyItemStatus::Add);
                // Both branches are cast to void, because the results of erasing and assigning
                // have different types.
                item.status == eNotifyItemStatus::Delete ? void(told.erase(key))
                                                         : void(told[key] = item.notifyItem.count);
            }
        }
        EXPECT_EQ(sum(), all);
        EXPECT_EQ(told, records());
        std::set<int32_t> slots;
        // The insert fails for a slot seen before, so no two stored items share one.
        for (const ItemPacket& item : Stored()) EXPECT_TRUE(slots.insert(item.slotIndex).second);
    }
    // Guards against a run in which nearly all requests were refused and the checks above had
    // little to prove.
    EXPECT_GT(successes, 200);
}
