// The warehouse, which all characters of a household share.

#include <cstdint>
#include <vector>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/protocol/Warehouse.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// Moves items between the bag and the warehouse, and enlarges or arranges the latter. Act picks
// the step by the action type and runs it on one Goods object, so that all entries of a request
// work on the same state. What the numbers in the request mean depends on the action: counts for
// moving, slots for arranging.
constexpr auto Warehouse = Goods::Place::Warehouse;

SC_WarehouseInfo TellWarehouse(Player& player, const CS_WarehouseInfo&) {
    return {Goods(player).SlotCount(Warehouse), player.Household().warehouse};
}

void PutIn(Goods& goods, int64_t serial, int64_t count) {
    ItemPacket& item = goods.Find(serial);
    if (IsWorn(item)) throw Refusal(Result::CanNotPutEquippedItem);
    // MoveType is a set of flags, so the one for the warehouse is tested alone.
    bool mayMove = (RowOf(item).MoveType & static_cast<int32_t>(eItemMoveType::Warehouse)) != 0;
    if (!mayMove) throw Refusal(Result::CanNotTakeoutItemFromInventory);
    // Copied before the take, which changes or uses up the original.
    ItemPacket moved = item;
    // The part cannot share a serial with the rest. Of 100 pieces, 30 are stored with serial 0
    // while 70 keep the old one; a whole stack takes its serial along.
    if (count < item.count) moved.serial = 0;
    moved.count = count;
    goods.Take(item, count);
    goods.Store(moved);
}

void GetOut(Goods& goods, const OrderedMap<int64_t, int64_t>& counts) {
    int64_t price = Tables::Get<LoaderConstantConfig>().Expect("StorageLookforPrice").Value2;
    // The price is per entry and not per piece: three stacks cost three times the price, whatever
    // their size.
    goods.Charge(eItemType::Gold, price * static_cast<int64_t>(counts.Size()));
    std::vector<ItemPacket> moved;
    for (const auto& [serial, count] : counts) {
        ItemPacket& item = goods.Find(serial, Warehouse);
        // This reference holds only until the next entry is added, as the vector may then move its
        // elements.
        ItemPacket& part = moved.emplace_back(item);
        if (count < item.count) part.serial = 0;
        part.count = count;
        goods.Take(item, count, Warehouse);
    }
    // Given together once all are taken, so the bag has to have room for the whole request.
    Result result = goods.GiveAll(moved);
    if (result != Result::Success) throw Refusal(result);
}

void AddSlots(Goods& goods) {
    const auto& constants = Tables::Get<LoaderConstantConfig>();
    const ConstantConfig& price = constants.Expect("StorageSlotExpandPrice");
    // Tested before the payment, so that a warehouse at its limit costs nothing.
    if (goods.SlotCount(Warehouse) >= constants.Expect("StorageSlotCount").Value2) {
        throw Refusal(Result::CanNotExpandWarehouseSlotCout);
    }
    int32_t currency = constants.Expect("StorageSlotExpandItem").Value1;
    // One constant names the item whose type is the currency. The other holds the price and, as
    // its second value, the number of slots bought.
    goods.Charge(Tables::Get<LoaderItemData>().GetItemData(currency)->ItemType, price.Value1);
    goods.AddSlots(price.Value2, Warehouse);
}

void ArrangeWarehouse(Goods& goods, const OrderedMap<int64_t, int64_t>& wanted) {
    OrderedMap<int64_t, int32_t> slots;
    for (const auto& [serial, slot] : wanted) {
        // Compared in 64 bits before the cast below, which could otherwise turn a huge number into
        // a valid slot. With 50 slots, 0 to 49 are accepted.
        bool isSlot = slot >= 0 && slot < goods.SlotCount(Warehouse);
        if (!isSlot) throw Refusal(Result::InvalidAmount);
        slots.Set(serial, static_cast<int32_t>(slot));
    }
    if (!goods.Arrange(slots, Warehouse)) throw Refusal(Result::InvalidAmount);
}

// All of it, or nothing.
SC_WarehouseAction Act(Player& player, const CS_WarehouseAction& request) {
    Goods goods(player);
    switch (request.actionType) {
        using enum eWareHouseActionType;
        case Put:
            for (const auto& [serial, count] : request.items) PutIn(goods, serial, count);
            break;
        case Get:
            GetOut(goods, request.items);
            break;
        case Expand:
            AddSlots(goods);
            break;
        case ChangeSlotIndex:
            ArrangeWarehouse(goods, request.items);
            break;
        default:
            throw Refusal(Result::InvaildWarehouseActionType);
    }
    return {Result::Success, request.actionType};
}

const Requests storageRequests = {{Stage::Game, TellWarehouse}, {Stage::Zone, Act}};

}
}
