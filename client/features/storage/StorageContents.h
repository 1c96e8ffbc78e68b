#pragma once

#include <cstdint>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/cart/BriefItem.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Warehouse.h"
#include "client/ui/LateWindow.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The warehouse, as the server has told it since the player came into the zone. Every item takes a slot, whatever its
// count. It changes only by replies and by notices of goods.
class StorageContents : public ContentsBase<StorageContents> {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;

    static constexpr ContentsType Type = ContentsType::Storage;
    static const PacketHandlers<StorageContents> Handlers;

    // All of it has arrived.
    Event<> OnResultInfo;
    // The server has told of changes. Items that are gone have a count of 0.
    Event<const Items&> OnItemsChanged;
    // The server has done what ReqActionStorage or a new order has asked for, or has refused to.
    Event<const SC_WarehouseAction&> OnActionReply;

    // By serial.
    const OrderedMap<int64_t, ItemPtr>& StorageItems() const { return _storageItems; }
    // Null if it is not in the warehouse.
    ItemPtr GetItem(int64_t serial) const;
    int64_t GetItemStackCount(int itemId) const;
    int SlotMax() const { return _slotMax; }

    // The reply opens the warehouse's window.
    void ReqStorageInfo();
    // Puts in or gets out what is in the cart, or buys slots. False, and nothing happens, if the items of the cart are
    // gone.
    bool ReqActionStorage(eWareHouseActionType type, const std::vector<BriefItem>& cart = {});
    // One of these is under way. Another touch would move as much again, or buy more.
    bool IsAwaitingReply() const { return _actionReply.IsAwaited(); }
    void Sort();
    // False unless both are in the warehouse.
    bool SwapPosition(int64_t serialA, int64_t serialB);

    // What the server has changed in the warehouse: the item, or null. OnItemsChanged follows once for all of a packet.
    ItemPtr Notify(const NotifyItemPacket& notice);
    // Clears the marks that the window has put on the items.
    void ClearInstanceData();
    void ClearStorage() { _storageItems.Clear(); }

protected:
    void OnExitZone() override { ClearStorage(); }

private:
    ItemPtr Store(const ItemPacket& record);
    void SetStorageInfo(const std::vector<ItemPacket>& items);
    // By serial. The items have them at once, and the server's list follows its reply.
    void ReqStorageChangeSlotIndex(const OrderedMap<int64_t, int64_t>& slots);
    void Reload();
    void Process_SC_WarehouseInfo(const SC_WarehouseInfo& packet);
    void Process_SC_WarehouseAction(const SC_WarehouseAction& packet);

    OrderedMap<int64_t, ItemPtr> _storageItems;
    int _slotMax = 100;
    LateWindow _window;
    AwaitedReply _actionReply;
    // To the last request that places items.
    AwaitedReply _orderReply;
    // That is the one of Sort. If it is refused, the warehouse has changed meanwhile, and is sorted once more.
    bool _isSorted = false;
    bool _sortsAgain = false;
};

}
