// What the player gains and loses.

#include <algorithm>
#include <limits>

#include "client/core/CurrencyHelper.h"
#include "client/core/item/ItemUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/crafting/CraftUtil.h"
#include "client/features/enchant/UIWindowEnchant.h"
#include "client/features/hud/notices/UIHUDNewEquipItemNotice.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/boxes/UIPopupResultItemBox.h"
#include "client/features/pets/PetContents.h"
#include "client/features/renewed/UIRenewedWindow.h"
#include "client/features/storage/StorageContents.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"

namespace vanta {

// Gathers what one notice brings while Process_SC_NotifyGoods walks through its items, so that the
// box popup, the messages and the UI refresh each come once, after the loop.
struct InventoryManager::Gains {
    // Those of the bag that have changed. A count of 0 is a loss.
    Items touched;
    // What a box has given, by serial.
    Lookup<int64_t, ItemPtr> fromBox;
    int boxId = 0;
    // By item id, for the messages.
    OrderedMap<int, int64_t> messages;

    // The box itself may be among what has changed.
    void AddFromBox(const ItemPacket& item, int64_t count, int itemFromId) {
        // Set before the count is looked at, so that a record with no gain still names the box.
        boxId = itemFromId;
        if (count <= 0) return;
        if (ItemPtr* known = fromBox.Find(item.serial)) {
            (*known)->count = ItemUtil::AddCounts((*known)->count, count);
        } else {
            // A new item that holds the gain and not the whole stack: if a stack grows from 10 to
            // 13, the popup shows 3. A second gain of 2 for the same serial makes it 5.
            fromBox.Set(item.serial, std::make_shared<InstanceItem>(item.itemId, count, item.enchantLevel));
        }
    }
};

// Takes in all that the server gives or takes in one packet. Items are settled first and told
// afterwards, because several notices may touch the same item or id.
void InventoryManager::Process_SC_NotifyGoods(const SC_NotifyGoods& packet) {
    if (packet.addExp != 0) GainExp(packet.addExp, packet.isLevelUp);
    if (packet.addCash != 0) CurrencyHelper::AddCash(packet.addCash);

    Gains gains;
    Items stored;
    for (const NotifyItemPacket& notice : packet.notifyItemPacketList) {
        // Items of the warehouse are left to the storage and don't touch the bag, the messages or
        // the box results.
        if (notice.notifyTarget == eItemState::Warehouse) {
            if (ItemPtr item = StorageContents::Instance().Notify(notice)) AddOnce(stored, item);
            continue;
        }
        ItemPtr item = GetItem(notice.notifyItem.serial);
        // Covers known items, including those about to be deleted, which reach the UI with a count
        // of 0. AddNotified enters new ones itself.
        if (item) AddOnce(gains.touched, item);
        switch (notice.status) {
            case eNotifyItemStatus::Update:
                if (item) UpdateNotified(item, notice, gains);
                break;
            case eNotifyItemStatus::Add:
                // If the serial is in the bag already, its record is just renewed, and no gain is
                // counted or told.
                item ? TakeRecord(item, notice.notifyItem) : AddNotified(notice, gains);
                break;
            case eNotifyItemStatus::Delete:
                if (item) DeleteNotified(item);
                break;
            case eNotifyItemStatus::NotEnoughSpace:
                if (!UIManager::Instance().IsActiveUI<UIWindowEnchant>()) UIManager::Instance().ShowSystemMessage(103);
                break;
        }
    }
    // Asked after the loop, so that slots freed by a later deletion in the same packet count.
    if (IsNoSlot(false)) BMPopupStoreContents::SendConfirmInventoryLack();

    ShowBoxResults(gains);
    // Summed by item id, so two stacks that gain 3 and 4 of the same item give one message of 7.
    for (const auto& [itemId, count] : gains.messages) {
        Row<ItemData> row = DataManager::Get<LoaderItemData>().GetItemData(itemId);
        if (row) UIManager::Instance().ShowItemGetMessage(*row, count);
    }
    for (const NotifyCurrencyPacket& notice : packet.notifyCurrencyPacketList) {
        const CurrencyPacket& currency = notice.notifyCurrency;
        auto type = static_cast<eItemType>(currency.currencyType);
        ZonePlayer* player = ZonePlayer::Existing();
        if (player && type == eItemType::Gold) {
            player->Rewards().ExpGoldText(currency.amount, notice.currencyFromType);
        }
        ItemUtil::SetCurrency(type, currency.amount, notice.currencyFromType);
    }
    UpdateUI(gains.touched);
    if (!stored.empty()) StorageContents::Instance().OnItemsChanged(stored);
    if (RedDotManager::Instance().IsDirty(eRedDotFlag::Inventory)) {
        RedDotManager::RefreshMenuUI(eRedDotFlag::Inventory);
    }
}

// What the notice of its goods has brought is told with it.
void InventoryManager::Process_SC_ItemCraft(const SC_ItemCraft& packet) {
    OnCraftReply(packet, HiddenOutcome([packet] { CraftUtil::TellOutcome(packet); }));
}

void InventoryManager::GainExp(int64_t exp, bool isLevelUp) {
    // With a new level the total comes by itself.
    if (!isLevelUp) PlayerInfo::Instance().AddExp(exp);
    // The text and the pets get the gain in either case; only the total is left alone on a new
    // level.
    if (ZonePlayer* player = ZonePlayer::Existing()) player->Rewards().ExpGoldText(eItemType::Exp, exp);
    PetContents::Instance().ShareExp(exp);
}

void InventoryManager::UpdateNotified(const ItemPtr& item, const NotifyItemPacket& notice, Gains& gains) {
    // Must be read before TakeRecord overwrites the count. The difference may be negative: a box
    // stack going from 5 to 4 gives -1.
    int64_t former = item->count;
    TakeRecord(item, notice.notifyItem);
    int64_t gained = item->count - former;
    if (notice.itemFromType == eItemFromType::Item) gains.AddFromBox(*item, gained, notice.itemFromId);
    // The fall in the opened stack is the number of boxes used, which ShowBoxResults passes to the
    // popup. From 5 to 2 it is 3. It is capped, as counts are 64-bit and this field is an int.
    if (item->serial == _cachedBoxSerial && gained < 0) {
        _cachedBoxCount = static_cast<int>(std::min<int64_t>(-gained, std::numeric_limits<int>::max()));
    }
    if (gained > 0) OnGained(item, gained, notice, gains);
}

void InventoryManager::TakeRecord(const ItemPtr& item, const ItemPacket& record) {
    // Copy overwrites the item in place, so the old id, slot and wear must be saved first for the
    // comparisons below.
    auto former = std::make_shared<InstanceItem>(*item);
    item->Copy(record);
    // Written before the server knew of the new order.
    if (_orderReply.IsAwaited() && _placedItems.contains(item->serial)) item->slotIndex = former->slotIndex;
    // The quickslot stacks are kept by item id. If the id changes under the same serial, the
    // serial has to leave the old id's stack, hence the copy, and join the new one's.
    if (item->itemId != former->itemId) {
        RemoveStackCountItemSerial(*former);
        AddStackcountItemData(*item);
    }
    WearAsRecorded(item, former);
}

// Makes the character wear what the record says, given the item before and after. A new item has
// no former state, which counts as not worn.
void InventoryManager::WearAsRecorded(const ItemPtr& item, const ItemPtr& former) const {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    int formerSlot = former ? former->WornAt(_equipSet) : 0;
    int slot = item->WornAt(_equipSet);
    if (!pc || (slot == 0 && formerSlot == 0)) return;
    // former can't be null here: without it formerSlot is 0, and two slots of 0 have returned
    // above.
    if (slot == formerSlot && item->itemId == former->itemId) return pc->UpdateEquipItem(former, item);
    const PlayerEquipment& worn = ZonePlayer::Instance().Equipment();
    // Another item of the same packet may have taken the old slot already. Taking off without this
    // check would strip that newer item.
    if (formerSlot != 0 && worn.At(formerSlot) == item) {
        pc->EquipItem(formerSlot, former, former, eEquipActionType::Unequip, true);
    }
    if (slot != 0) pc->EquipItem(slot, item, worn.At(slot), eEquipActionType::Equip, true);
    pc->CheckReLoadActionData(true);
    NotifyStats();
}

void InventoryManager::AddNotified(const NotifyItemPacket& notice, Gains& gains) {
    auto item = std::make_shared<InstanceItem>(notice.notifyItem);
    if (notice.itemFromType == eItemFromType::Item) gains.AddFromBox(*item, item->count, notice.itemFromId);
    // Free slots must be counted before the item goes in. With none left it enters the bag all the
    // same, but is listed as over its size too.
    if (GetEmptySlotCount() <= 0) _overBackpack.push_back(item);
    _backpack.Set(item->serial, item);
    gains.touched.push_back(item);
    AddStackcountItemData(*item);
    WearAsRecorded(item, nullptr);
    RedDotManager::Instance().AddItem(item->serial, CellOf(item->itemData(), &ItemData::ItemCategory));
    OnGained(item, item->count, notice, gains);
}

// Marks the item as new and spreads the word of a gain. Without a data row it stops after the
// mark.
void InventoryManager::OnGained(const ItemPtr& item, int64_t count, const NotifyItemPacket& notice, Gains& gains) {
    item->newItem = true;
    if (!item->itemData()) return;
    item->needGainMessageDisplay = item->itemData()->ItemRank >= eItemRank::Rare;
    UIHUDNewEquipItemNotice::ShowNewItemObtain(*item, count);
    // These windows tell of it themselves.
    const UIManager& windows = UIManager::Instance();
    bool isTold = windows.IsActiveUI<UIWindowEnchant>() || windows.IsActiveUI<UIRenewedWindow>();
    if (!isTold && notice.itemFromType != eItemFromType::Craft && notice.itemFromType != eItemFromType::Shop) {
        int64_t& sum = gains.messages.GetOrAdd(item->itemId);
        sum = ItemUtil::AddCounts(sum, count);
    }
    // Called even if a window tells of the gain, as just the message is held back.
    OnAddItem(*item->itemData(), count, notice.itemFromType);
}

void InventoryManager::DeleteNotified(const ItemPtr& item) {
    // Has to happen while the item is still in the bag, since UpdateItemEquip looks it up by
    // serial.
    if (item->IsEquipedItem()) {
        UpdateItemEquip(item->serial, item->EquipSlotLR(_equipSet), eEquipActionType::Unequip, true);
        NotifyStats();
    }
    RemoveStackCountItemSerial(*item);
    // Others may still hold this pointer, as the touched items do, and the 0 tells them that it is
    // gone.
    item->count = 0;
    // If the item was itself over the bag's size, no slot opens up. Otherwise the one that has
    // waited longest, at the front of the list, now counts as inside.
    _backpack.Remove(item->serial);
    // There is a slot for one more.
    if (std::erase(_overBackpack, item) == 0 && !_overBackpack.empty()) _overBackpack.pop_front();
}

void InventoryManager::AddStackcountItemData(const InstanceItem& item) {
    // Serials are added only to ids that have an entry already; none is created here.
    InventoryStackCountItem* stacks = _quickslotStackItems.Find(item.itemId);
    if (stacks) stacks->AddItemSerial(item.serial);
}

void InventoryManager::RemoveStackCountItemSerial(const InstanceItem& item) {
    InventoryStackCountItem* stacks = _quickslotStackItems.Find(item.itemId);
    if (!stacks) return;
    stacks->RemoveItemSerial(item.serial);
    // A serial of 0 means that none is left. Remove takes the entry away, so stacks must not be
    // used after it.
    if (stacks->GetSerial() == 0) _quickslotStackItems.Remove(item.itemId);
}

void InventoryManager::TellLostGains() {
    // Another attempt that was lost with this one has it told already.
    if (!_lostGains.expired()) return;
    auto gains = std::make_shared<OrderedMap<int, int64_t>>();
    // Only a weak pointer is kept, so the map lives as long as the closure below. Once that is
    // gone, the next lost attempt starts a new map.
    _lostGains = gains;
    HiddenOutcome::TellInPlay([gains] {
        for (const auto& [itemId, count] : *gains) {
            Row<ItemData> row = DataManager::Get<LoaderItemData>().GetItemData(itemId);
            // Ids whose sum is zero or less are passed over.
            if (count > 0 && row) UIManager::Instance().ShowItemGetMessage(*row, count);
        }
    });
}

void InventoryManager::ShowBoxResults(const Gains& gains) const {
    Row<ItemData> box = DataManager::Get<LoaderItemData>().GetItemData(gains.boxId);
    if (gains.fromBox.Empty() || !box) return;
    UIManager::Instance().ShowUI<UIPopupResultItemBox>(
        [results = gains.fromBox.Values(), box, count = _cachedBoxCount](UIPopupResultItemBox& popup) {
            popup.SetData(results, box, count);
        });
}

}
