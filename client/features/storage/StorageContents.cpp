/*
 * Keeps the warehouse's items by serial and exchanges requests and replies about them with the
 * server. ReqStorageInfo asks for the list, which passes through Store into the map and opens the
 * window. Putting in and getting out leave the items as they are until the server tells of the
 * change, but a new order is written to the items at once and then confirmed by a fresh list. The
 * awaited order reply keeps older records from undoing that order, and two flags let a refused
 * sort be tried once more.
 */
#include "client/features/storage/StorageContents.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/item/ItemUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/storage/UIWindowStorage.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<StorageContents> storageContents;

constexpr int NotEnoughSpace = 103;

// The kinds in their order, each with the best first.
bool IsStoredBefore(const StorageContents::ItemPtr& a, const StorageContents::ItemPtr& b) {
    auto rankOf = [](const InstanceItem& item) {
        // The comparison puts the greater tuple first, so the view type is negated to make it
        // ascend: type 1 gives -1, which comes before the -2 of type 2. The serial at the end
        // settles ties between equal items.
        return std::tuple(-CellOf(item.itemData(), &ItemData::ItemViewType),
                          CellOf(item.itemData(), &ItemData::ItemRank), item.enchantLevel, item.itemId, item.serial);
    };
    return rankOf(*a) > rankOf(*b);
}

}

const PacketHandlers<StorageContents> StorageContents::Handlers = {
    &StorageContents::Process_SC_WarehouseInfo,
    &StorageContents::Process_SC_WarehouseAction,
};

StorageContents::ItemPtr StorageContents::GetItem(int64_t serial) const {
    const ItemPtr* item = _storageItems.Find(serial);
    return item ? *item : nullptr;
}

int64_t StorageContents::GetItemStackCount(int itemId) const {
    int64_t count = 0;
    for (const auto& [serial, item] : _storageItems) {
        if (item->itemId == itemId) count = ItemUtil::AddCounts(count, item->count);
    }
    return count;
}

void StorageContents::ReqStorageInfo() {
    // A repeat left over from an earlier refusal must not sort the list that is asked for now.
    _sortsAgain = false;
    // A notice may have been lost with a connection.
    ClearStorage();
    // Reload sends the same packet without asking for this, so its reply refreshes the items but
    // does not open the window.
    _window = LateWindow::Ask();
    NetworkManager::Instance().Send(CS_WarehouseInfo());
}

bool StorageContents::ReqActionStorage(eWareHouseActionType type, const std::vector<BriefItem>& cart) {
    CS_WarehouseAction request{.actionType = type};
    // What has been used up or sold meanwhile is left out.
    for (const BriefItem& entry : cart) {
        ItemPtr item = type == eWareHouseActionType::Put ? InventoryManager::Instance().GetItem(entry.serial)
                                                         : GetItem(entry.serial);
        if (!item) continue;
        const int64_t* before = request.items.Find(entry.serial);
        // Entries with the same serial are added up and capped at what is there. For a stack of
        // 50, two entries of 30 give 30 first, then 50 instead of 60.
        request.items.Set(entry.serial, std::min(item->count, (before ? *before : 0) + entry.count));
    }
    // Buying slots needs no items, so an empty cart stops only the other types.
    if (type != eWareHouseActionType::Expand && request.items.Empty()) return false;
    _actionReply = NetworkManager::Instance().Send(request);
    return true;
}

void StorageContents::Sort() {
    Items items;
    for (const auto& [serial, item] : _storageItems) items.push_back(item);
    std::ranges::sort(items, IsStoredBefore);
    OrderedMap<int64_t, int64_t> slots;
    // The size before the insertion is the next free number, so the slots run 0, 1, 2 without
    // gaps.
    for (const ItemPtr& item : items) slots.Set(item->serial, static_cast<int64_t>(slots.Size()));
    ReqStorageChangeSlotIndex(slots);
    // Set last, because ReqStorageChangeSlotIndex clears it for every order.
    _isSorted = true;
}

bool StorageContents::SwapPosition(int64_t serialA, int64_t serialB) {
    ItemPtr a = GetItem(serialA);
    ItemPtr b = GetItem(serialB);
    if (!a || !b) return false;
    // Both slots are read into the map before either item changes. With A in 3 and B in 7, A gets
    // 7 and B gets 3.
    ReqStorageChangeSlotIndex({{serialA, b->slotIndex}, {serialB, a->slotIndex}});
    return true;
}

void StorageContents::ReqStorageChangeSlotIndex(const OrderedMap<int64_t, int64_t>& slots) {
    // Every serial must be in the warehouse, as the item is used without a check. Both callers
    // make sure of it.
    for (const auto& [serial, slot] : slots) GetItem(serial)->slotIndex = static_cast<int32_t>(slot);
    _orderReply = NetworkManager::Instance().Send(CS_WarehouseAction{eWareHouseActionType::ChangeSlotIndex, slots});
    _isSorted = false;
}

void StorageContents::Reload() {
    NetworkManager::Instance().Send(CS_WarehouseInfo());
}

StorageContents::ItemPtr StorageContents::Notify(const NotifyItemPacket& notice) {
    const ItemPacket& record = notice.notifyItem;
    ItemPtr item = GetItem(record.serial);
    switch (notice.status) {
        case eNotifyItemStatus::Update:
            // An update for an unknown serial is ignored, and null is returned.
            if (item) Store(record);
            break;
        case eNotifyItemStatus::Add:
            item = Store(record);
            break;
        case eNotifyItemStatus::Delete:
            // Others may still hold this item after it leaves the map, and the count is how they
            // can tell that it is gone.
            if (item) item->count = 0;
            _storageItems.Remove(record.serial);
            break;
        case eNotifyItemStatus::NotEnoughSpace:
            UIManager::Instance().ShowSystemMessage(NotEnoughSpace);
            break;
    }
    return item;
}

StorageContents::ItemPtr StorageContents::Store(const ItemPacket& record) {
    // The window has its marks on the one that is there.
    if (ItemPtr known = GetItem(record.serial)) {
        // Kept aside because Copy overwrites it with the server's slot.
        int32_t slot = known->slotIndex;
        known->Copy(record);
        // Written before the server knew of the new order.
        if (_orderReply.IsAwaited()) known->slotIndex = slot;
        return known;
    }
    return _storageItems.Add(record.serial, std::make_shared<InstanceItem>(record));
}

void StorageContents::ClearInstanceData() {
    for (const auto& [serial, item] : _storageItems) item->ClearInstanceTarget();
}

void StorageContents::SetStorageInfo(const std::vector<ItemPacket>& items) {
    for (const ItemPacket& item : items) {
        // The list only adds and refreshes. Items that it leaves out stay until a Delete notice or
        // ClearStorage removes them.
        if (item.count >= 1) Store(item);
    }
    // Unless the player has swapped some meanwhile.
    if (std::exchange(_sortsAgain, false) && !_orderReply.IsAwaited()) {
        Sort();
        // Sort has just set the flag. Without it, a second refusal is reported to the player
        // instead of starting another round of reload and sort.
        _isSorted = false;
    }
    OnResultInfo();
}

void StorageContents::Process_SC_WarehouseInfo(const SC_WarehouseInfo& packet) {
    _slotMax = packet.maxWarehouseCount;
    SetStorageInfo(packet.itemList);
    if (_window.TakePermission()) UIManager::Instance().ShowUI<UIWindowStorage>(nullptr);
}

void StorageContents::Process_SC_WarehouseAction(const SC_WarehouseAction& packet) {
    if (packet.result == Result::Success && packet.actionType == eWareHouseActionType::Expand) {
        // Raised before OnActionReply, so that its listeners already read the new number: 100
        // slots and a Value2 of 10 make 110.
        _slotMax += DataManager::Get<LoaderConstantConfig>().Expect("StorageSlotExpandPrice").Value2;
    }
    OnActionReply(packet);
    // This returns before the flag of a sort is touched, so a sort still under way keeps its mark.
    if (packet.result == Result::TakeFailByWeightOver) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Weight_storage");
    }
    // While the order's reply is awaited, the exchange is not reached, and a reply to another
    // request does not use up the flag.
    bool isOfSort = !_orderReply.IsAwaited() && std::exchange(_isSorted, false);
    if (packet.result != Result::Success) {
        // It may have been a new order.
        Reload();
        // SetStorageInfo acts on this when the reloaded list arrives. A refused sort is repeated
        // without a message; other failures are shown.
        _sortsAgain = isOfSort;
        if (!isOfSort) UIManager::Instance().ShowPacketResultMessage(packet.result);
        return;
    }
    switch (packet.actionType) {
        using enum eWareHouseActionType;
        case Put:
        case Get:
            return UIManager::Instance().ShowSystemMessageLocalized(
                packet.actionType == Put ? "SystemMessage_storage_In" : "SystemMessage_storage_Out");
        case ChangeSlotIndex:
            return Reload();
        case Expand:
        case None:
            return;
    }
}

}
