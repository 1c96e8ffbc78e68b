#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/core/item/InstanceItem.h"
#include "client/features/inventory/InventoryStackCountItem.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Crafting.h"
#include "client/protocol/Goods.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/ItemGrowth.h"
#include "client/ui/HiddenOutcome.h"
#include "engine/base/Color.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct MyActorDetailInfoPacket;
struct ShopItemAutoSellGroup;

// The player's bag. It changes only by the server's replies and notices; windows read it, and send their requests
// through it. Items are shared: a notice changes the one that a window shows.
class InventoryManager : public PersistentSingleton<InventoryManager> {
public:
    using ItemPtr = std::shared_ptr<InstanceItem>;
    using Items = std::vector<ItemPtr>;

    static const PacketHandlers<InventoryManager> Handlers;

    // An item has been gained: its row, how many, and from where.
    Event<const ItemData&, int64_t, eItemFromType> OnAddItem;
    // Items of the bag have changed; those that are gone have a count of 0.
    Event<const Items&> OnItemsChanged;
    // The player has put an item on, or taken it off.
    Event<const ItemPtr&> OnEquipReply;
    // The server has enchanted an item, or refused to. Unless a window shows it, a message tells that.
    Event<const SC_EnchantItem&, const HiddenOutcome&> OnEnchantReply;
    // The same for its options, which it has already. It is null if it has gone.
    Event<ePacketCommonResult, const ItemPtr&, const HiddenOutcome&> OnOptionReply;
    // The same for a craft.
    Event<const SC_ItemCraft&, const HiddenOutcome&> OnCraftReply;
    // By real time: until then the bag cannot be sorted again.
    double lastSortTime = 0;
    // By real time: when the equipment set was switched last, or 0.
    double lastSwitchingSections = 0;

    // The bag and its slots (InventoryManager.cpp).

    // All that the player carries, on entering a zone.
    void SetInfo(const MyActorDetailInfoPacket& info);
    // By serial.
    const OrderedMap<int64_t, ItemPtr>& Backpack() const { return _backpack; }
    // Those for which there is no slot, the oldest first. They are in the bag all the same.
    const std::deque<ItemPtr>& OverBackpack() const { return _overBackpack; }
    bool IsInOverBackpack(const InstanceItem& item) const;
    int SlotMax() const { return _slotMax; }
    // Below 0 if the bag is over its capacity.
    int GetEmptySlotCount() const { return _slotMax - static_cast<int>(_backpack.Size()); }
    // The bag is full; the player can be told.
    bool IsNoSlot(bool showMessage) const;
    void Sort();
    // False unless both are in the bag.
    bool SwapPosition(int64_t serialA, int64_t serialB);
    OrderedMap<int64_t, int32_t> GetAllItemIndex() const;
    // The whole bag again.
    static void AskInventoryData();
    static void ReqCurrencyInfo();

    // What the character can carry; 0 without one.
    static float MaxWeight();
    // Of that, with so much more in the bag; 1 is all of it.
    float InventoryFillRate(float addedWeight = 0) const;
    float InventoryItemTotalWeight() const;
    bool IsOverWeight(bool showMessage) const;
    // False if the player carries too much to go on, which a message says.
    static bool CheckWeight();
    struct FillRateInfo {
        // Down to two decimals.
        float rate = 0;
        Color color;
    };
    FillRateInfo GetInventoryFillRateInfo() const;
    // By the penalty for weight that applies.
    static Color GetFillRateColor(float rate);

    // Tells everybody that these have changed.
    static void UpdateUI(const Items& items);

    // Look-ups (InventoryManagerQueries.cpp).

    // Null if it is not in the bag.
    ItemPtr GetItem(int64_t serial) const;
    template <class Test>
    Items GetItems(Test test) const {
        Items found;
        for (const auto& [serial, item] : _backpack) {
            if (test(*item)) found.push_back(item);
        }
        return found;
    }
    Items GetItemsByItemID(int itemId) const;
    Items GetItemsByCooldownGroupID(int groupId) const;
    Items GetItemsByType(eItemType itemType) const;
    // In the set that is worn now, or in any.
    Items GetAllEquipedItem(bool allSets) const;
    std::vector<int32_t> GetAllEquipedItemIds(bool allSets) const;
    std::vector<int64_t> GetAllEquipedItemSerials(bool allSets) const;
    Items GetEquipedItem(eEquipSlotType slot) const;
    Items GetEquipedItem(eEquipSlotType slot, eEquipSlotLR side) const;
    Items GetTradeItemList() const;
    // One of each item id that is not worn.
    Items GetAllItemByItemID(bool onlyAutoStore) const;
    // The counts, by serial, of what a shop buys at once. The group may be null.
    OrderedMap<int64_t, int64_t> GetSellItemByCategoryAndRank(Row<ShopItemAutoSellGroup> group) const;

    // It stays valid until the item is gone from the bag, or that is loaded anew.
    InventoryStackCountItem& GetOrCreateStackcountItemData(int itemId);
    // The stack of it that is used next. Null if the bag has none.
    ItemPtr GetNextToUse(int itemId);
    // The same for all items of a type.
    ItemPtr GetNextToUse(eItemType itemType);
    // Never more than 64 bits hold.
    int64_t GetItemStackCount(int itemId, bool isExceptionLocked = false) const;
    // Equipment is counted by its enchant level.
    int64_t GetItemStackCountOfLevel(int itemId, int enchantLevel) const;
    static bool HasEnoughCount(int itemId, int64_t count);
    // What the player can pay with: the currency if the item stands for one, else what is in the bag.
    int64_t GetBalance(int itemId) const;

    // The reply to what gives items by chance is lost: once the connection is back, messages tell what has come into
    // the bag meanwhile.
    void TellLostGains();

    void UpdateInventoryCollectionItem(int64_t serial) { _backpack.Remove(serial); }
    // These clear marks of all items.
    void ClearInstanceTarget();
    void DisableNewItemAll();
    void DisableCheckItemAll();

    // Using items (InventoryManagerUse.cpp).

    // Whatever a touch on an item does: it is put on, drunk, opened, or leads to its window. Automatic use is silent
    // where the player would be told to wait.
    void UseItem(const ItemPtr& item, bool usebyAuto);
    // Asks the server, unless it has gone meanwhile, or is being used. `parameter` is the choice from a box, or the pet
    // or morph for a scroll; without one it is the player's favourite.
    void SendUseItem(const ItemPtr& item, int count = 1, int parameter = 0);
    // The server has yet to say what has become of using one of this kind. Whoever is asked meanwhile whether to use
    // another would pay twice for what he wants once.
    bool IsInUse(int itemId) const;
    // Opens so many boxes of a stack.
    void UseMultipleNonSelectBox(const ItemPtr& item, int count);
    void ItemSelectedFromBox(int rewardGroupId, const ItemPtr& item, int count);
    // No box is being opened any more, so the next one can be.
    void ToggleOffBoxCache();
    // Of a skill book, that its skill is new; of a teleport scroll, that it leads somewhere from here.
    static bool CanUseItemFunction(const InstanceItem& item);
    // The character is alive and not dazed. If it is not, a message says so, unless the use is automatic.
    static bool CanUseItem_PlayerStatus(bool usebyAuto);

    // Equipment, locks and deletion (InventoryManagerEquip.cpp).

    // The window waits for so many seconds, and then goes on without the reply. If that is lost, the bag tells what has
    // come of it, once the connection is back.
    void ReqEnchantItem(const CS_EnchantItem& request, std::function<void()> onTimeOut, float timeOut);
    void ReqAttachOption(const CS_ItemOptionAttach& request, std::function<void()> onTimeOut, float timeOut);

    // Of the last attempt to enchant an item, and of the last one to give it options; of the last purchase of slots,
    // and of the last points given to stats. They outlive the window: until the outcome is known, another attempt could
    // cost the item, or something would be paid twice.
    AwaitedReply enchantReply;
    AwaitedReply optionReply;
    AwaitedReply slotsReply;
    AwaitedReply statsReply;

    // The set that is worn.
    eEquipSetType equipSet() const { return _equipSet; }
    // Nothing happens if there is no such set.
    void SetEquipSet(eEquipSetType set);
    // Asks the server to wear that set. What is put on meanwhile belongs to it.
    void ReqEquipSwitching(eEquipSetType set);
    static void ItemLock(const ItemPtr& item, bool isLock);
    static void ItemDelete(const ItemPtr& item, int64_t count);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // What one notice of goods has brought (InventoryManagerGoods.cpp).
    struct Gains;

    void SetInventoryList(const std::vector<ItemPacket>& items, const std::vector<ItemPacket>& overSlotItems);
    void SetSlotMax(int slotMax);
    void SendInventorySlotIndex(const Items& items);
    void Process_SC_InventoryItem(const SC_InventoryItem& packet);
    void Process_SC_InventorySlotIndex(const SC_InventorySlotIndex& packet);
    void Process_SC_InventorExpand(const SC_InventorExpand& packet);
    void Process_SC_CurrencyInfo(const SC_CurrencyInfo& packet);

    // Gains and losses (InventoryManagerGoods.cpp).
    void Process_SC_NotifyGoods(const SC_NotifyGoods& packet);
    void Process_SC_ItemCraft(const SC_ItemCraft& packet);
    static void GainExp(int64_t exp, bool isLevelUp);
    void UpdateNotified(const ItemPtr& item, const NotifyItemPacket& notice, Gains& gains);
    void AddNotified(const NotifyItemPacket& notice, Gains& gains);
    void DeleteNotified(const ItemPtr& item);
    void TakeRecord(const ItemPtr& item, const ItemPacket& record);
    // The character wears it as its record has it. `former` is the item before the change, or null for a new one.
    void WearAsRecorded(const ItemPtr& item, const ItemPtr& former) const;
    void OnGained(const ItemPtr& item, int64_t count, const NotifyItemPacket& notice, Gains& gains);
    void ShowBoxResults(const Gains& gains) const;
    void AddStackcountItemData(const InstanceItem& item);
    void RemoveStackCountItemSerial(const InstanceItem& item);

    // One of its kind has been used, whose effect the player has yet to see: another would be wasted.
    bool IsMeantForFormer(const InstanceItem& item) const;
    // The checks of items that are used up, which may open a window instead.
    bool CanUseItem(const ItemPtr& item, bool usebyAuto);
    bool CanUseItem_ItemStatus(const InstanceItem& item, bool usebyAuto) const;
    // The server has been asked to use it.
    bool IsInUse(const InstanceItem& item) const;
    // It is being used, or another one with which it cools down.
    bool IsAboutToCoolDown(const InstanceItem& item) const;
    bool CanUseItem_Buff(const InstanceItem& item) const;
    // False: it waits for the player's choice, or has been requested.
    bool CanOpenBox(const ItemPtr& item);
    void RequestBoxes(const ItemPtr& item, int count, int parameter);
    void ToggleOnBoxCache(int64_t serial, int count);
    void ConfirmUse(const ItemPtr& item, std::string title, std::string body, std::string yes, std::string no);
    void Process_SC_UseItem(const SC_UseItem& packet);
    static void Process_UseItem(const InstanceItem& item);
    void UpdateItemCountAndCooldown(const ItemPtr& item, DateTime limitCooltime);

    void ReqEquipItem(const ItemPtr& item);
    // In that set. Nullopt if another one of its group is worn already.
    std::optional<eEquipSlotLR> ChooseSide(const InstanceItem& item, eEquipSetType set) const;
    // The character's stats follow with the next NotifyStats, so that its health does not fall in between.
    void UpdateItemEquip(int64_t serial, eEquipSlotLR side, eEquipActionType action, bool applyModel);
    static void NotifyStats();
    void ShowEquipSystemMessage(eEquipActionType action, int64_t serial) const;
    void Process_SC_EquipItem(const SC_EquipItem& packet);
    void Process_SC_EquipSwitching(const SC_EquipSwitching& packet);
    void Process_SC_EnchantItem(const SC_EnchantItem& packet);
    void Process_SC_ItemOptionAttach(const SC_ItemOptionAttach& packet);
    void Process_SC_ItemLock(const SC_ItemLock& packet);
    void Process_SC_ItemDelete(const SC_ItemDelete& packet);

    OrderedMap<int64_t, ItemPtr> _backpack;
    // By item id, what the bag has more or less on return than before. Null unless that is to be told.
    std::weak_ptr<OrderedMap<int, int64_t>> _lostGains;
    std::deque<ItemPtr> _overBackpack;
    // By item id.
    OrderedMap<int, InventoryStackCountItem> _quickslotStackItems;
    int _slotMax = 0;
    // While the replies to the last attempts are awaited: should these be lost, the bag tells what has come of them.
    std::function<void()> _tellEnchanting;
    std::function<void()> _tellAttaching;
    Subscription _lostReplies;
    // To the last request that places items; all items that are placed, and whether the bag has arrived meanwhile.
    AwaitedReply _orderReply;
    std::set<int64_t> _placedItems;
    bool _isOutdated = false;
    // The last order is that of Sort. If it is refused, the bag has changed meanwhile, and is sorted once more.
    bool _isSorted = false;
    bool _sortsAgain = false;
    eEquipSetType _equipSet = eEquipSetType::Set_1;
    // The set that was asked for last.
    eEquipSetType _askedSet = eEquipSetType::Set_1;
    AwaitedReply _setReply;
    // To the last request to put on armour, or to take it off.
    AwaitedReply _armorReply;
    // The last item that was asked to be put on where there are two sides, such as a ring. Until the reply it counts as
    // worn there.
    struct {
        ItemPtr item;
        eEquipSlotLR side{};
        AwaitedReply reply;
    } _onItsWay;
    // What the server has been asked to use, by serial. The last of a stack is gone from the bag before the reply.
    struct Use {
        ItemPtr item;
        AwaitedReply reply;
    };
    OrderedMap<int64_t, Use> _itemsInUse;
    // The boxes that are being opened; serial 0 is none.
    int64_t _cachedBoxSerial = 0;
    int _cachedBoxCount = 1;
};

}
