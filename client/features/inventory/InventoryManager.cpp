/*
 * Keeps the bag in step with the server: items, slots, capacity, weight and currencies. _backpack
 * holds the items by serial, and _overBackpack shares the pointers of those without a slot, so
 * changes must keep the two in line. Full lists rebuild both through SetInventoryList, which then
 * tells the listeners through UpdateUI. New slot orders are applied locally before they are sent;
 * if one is refused, or a list crosses it on the way, the whole bag is asked for again.
 */
#include "client/features/inventory/InventoryManager.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/item/ItemUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/inventory/UIPopupInventoryextend.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/MyActor.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const EnterGame::Step askCurrencies(EnterGame::Currency, InventoryManager::ReqCurrencyInfo);
const TakeOver::Step takeBag(TakeOver::Bag, [](const MyActorDetailInfoPacket& info, Arrival) {
    InventoryManager::Instance().SetInfo(info);
});
const Renew::Step renewCurrencies(Renew::Currency, InventoryManager::ReqCurrencyInfo);

// What is worn comes first, then the kinds in their order, each with the best first.
bool ComesBefore(const InventoryManager::ItemPtr& a, const InventoryManager::ItemPtr& b) {
    // Tuples are compared field by field and the greater goes first, so worn items lead. The view
    // type is negated to put lower ones ahead: -1 beats -2. The serial comes last and settles
    // ties, which gives equal items a fixed order.
    auto rankOf = [](const InstanceItem& item) {
        return std::tuple(item.IsEquipedItem(), -CellOf(item.itemData(), &ItemData::ItemViewType),
                          CellOf(item.itemData(), &ItemData::ItemRank), item.isLocked, item.enchantLevel, item.itemId,
                          item.serial);
    };
    return rankOf(*a) > rankOf(*b);
}

}

const PacketHandlers<InventoryManager> InventoryManager::Handlers = {
    &InventoryManager::Process_SC_InventoryItem,  &InventoryManager::Process_SC_InventorySlotIndex,
    &InventoryManager::Process_SC_InventorExpand, &InventoryManager::Process_SC_CurrencyInfo,
    &InventoryManager::Process_SC_NotifyGoods,    &InventoryManager::Process_SC_UseItem,
    &InventoryManager::Process_SC_EquipItem,      &InventoryManager::Process_SC_EquipSwitching,
    &InventoryManager::Process_SC_EnchantItem,    &InventoryManager::Process_SC_ItemOptionAttach,
    &InventoryManager::Process_SC_ItemLock,       &InventoryManager::Process_SC_ItemDelete,
    &InventoryManager::Process_SC_ItemCraft,
};

void InventoryManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
    _lostReplies = NetworkManager::Instance().OnReplyLost.Subscribe([this] {
        // The event does not say which reply was lost, so each wait is checked. The exchange
        // empties the callback as it is handed over, so the same outcome is not told twice.
        if (enchantReply.HasEnded()) HiddenOutcome::TellInPlay(std::exchange(_tellEnchanting, nullptr));
        if (optionReply.HasEnded()) HiddenOutcome::TellInPlay(std::exchange(_tellAttaching, nullptr));
        const Use* opening = _itemsInUse.Find(_cachedBoxSerial);
        if (!opening || !opening->reply.HasEnded()) return;
        // The box cache is freed because no reply will do it now, and another box could not be
        // opened otherwise.
        ToggleOffBoxCache();
        TellLostGains();
    });
}

void InventoryManager::OnDisabled() {
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void InventoryManager::SetInfo(const MyActorDetailInfoPacket& info) {
    SetSlotMax(info.maxInventoryCount);
    // This comes before the list, because SetInventoryList dresses the character from the set that
    // is worn.
    SetEquipSet(info.equipSetType);
    _isOutdated = _sortsAgain = false;
    // The difference comes from subtracting the old counts before the list is replaced and adding
    // the new ones afterwards: 5 before and 8 after give -5 + 8 = 3. The exchange makes this
    // happen once per request. If nobody holds the map any longer, lock() gives null and nothing
    // is counted.
    auto gains = std::exchange(_lostGains, {}).lock();
    auto addCounts = [&](int64_t sign) {
        if (!gains) return;
        for (const auto& [serial, item] : _backpack) gains->GetOrAdd(item->itemId) += sign * item->count;
    };
    addCounts(-1);
    SetInventoryList(info.inventoryList, info.overSlotList);
    addCounts(1);
}

void InventoryManager::SetInventoryList(const std::vector<ItemPacket>& items,
                                        const std::vector<ItemPacket>& overSlotItems) {
    // Of those that stay, the cooldowns run on.
    OrderedMap<int64_t, ItemPtr> former = std::exchange(_backpack, {});
    auto make = [&](const ItemPacket& record) {
        const ItemPtr* known = former.Find(record.serial);
        // A known serial gets a new object too, copied from the former one, and the record is then
        // written over the copy. Pointers held elsewhere keep the former object, which is no
        // longer in the bag.
        auto item = known ? std::make_shared<InstanceItem>(**known) : std::make_shared<InstanceItem>(record);
        item->Copy(record);
        return item;
    };
    // References handed out by GetOrCreateStackcountItemData end here.
    _quickslotStackItems.Clear();
    _overBackpack.clear();
    for (const ItemPacket& item : items) _backpack.Set(item.serial, make(item));
    for (const ItemPacket& item : overSlotItems) {
        _overBackpack.push_back(make(item));
        // Both containers must share one object: IsInOverBackpack compares addresses and would not
        // recognise a second copy.
        _backpack.Set(item.serial, _overBackpack.back());
    }
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        ZonePlayer::Instance().Equipment().EquipAllItems(*pc, GetAllEquipedItem(false), true);
    }
    UpdateUI(GetItems([](const InstanceItem&) { return true; }));
}

bool InventoryManager::IsInOverBackpack(const InstanceItem& item) const {
    return std::ranges::any_of(_overBackpack, [&](const ItemPtr& other) { return other.get() == &item; });
}

void InventoryManager::SetSlotMax(int slotMax) {
    // A negative count becomes 0, and the configured maximum caps the rest.
    _slotMax = std::clamp(slotMax, 0, DataManager::Get<LoaderConstantConfig>().Expect("InventorySlotCount").Value2);
}

bool InventoryManager::IsNoSlot(bool showMessage) const {
    // Waiting items make the number negative, which is full as well: 50 slots and 52 items give
    // -2.
    if (GetEmptySlotCount() > 0) return false;
    if (showMessage) UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_310");
    return true;
}

void InventoryManager::Sort() {
    // Items without a slot are left out and keep their index; the others are numbered from 0
    // without gaps.
    Items items = GetItems([this](const InstanceItem& item) { return !IsInOverBackpack(item); });
    std::ranges::sort(items, ComesBefore);
    for (size_t i = 0; i < items.size(); ++i) items[i]->slotIndex = static_cast<int32_t>(i);
    SendInventorySlotIndex(items);
    // This must follow the sending, which clears the flag. It marks the order as one that may be
    // sorted again if refused.
    _isSorted = true;
}

bool InventoryManager::SwapPosition(int64_t serialA, int64_t serialB) {
    ItemPtr a = GetItem(serialA);
    ItemPtr b = GetItem(serialB);
    if (!a || !b) return false;
    std::swap(a->slotIndex, b->slotIndex);
    // One of them may have waited for a slot: now it is the other.
    for (ItemPtr& waiting : _overBackpack) {
        // If a waits and b has a slot, the queue then holds b in a's place. If both wait, they
        // trade places in it.
        if (waiting == a || waiting == b) waiting = waiting == a ? b : a;
    }
    SendInventorySlotIndex({a, b});
    return true;
}

void InventoryManager::SendInventorySlotIndex(const Items& items) {
    CS_InventorySlotIndex request;
    // While an earlier order is unanswered its items stay in the set, and the new ones join them.
    if (!_orderReply.IsAwaited()) _placedItems.clear();
    for (const ItemPtr& item : items) {
        request.changedSlotIndexDic.Set(item->serial, item->slotIndex);
        _placedItems.insert(item->serial);
    }
    _orderReply = NetworkManager::Instance().Send(request);
    _isSorted = false;
}

OrderedMap<int64_t, int32_t> InventoryManager::GetAllItemIndex() const {
    OrderedMap<int64_t, int32_t> indices;
    for (const auto& [serial, item] : _backpack) indices.Set(serial, item->slotIndex);
    return indices;
}

void InventoryManager::AskInventoryData() {
    NetworkManager::Instance().Send(CS_InventoryItem());
}

void InventoryManager::ReqCurrencyInfo() {
    NetworkManager::Instance().Send(CS_CurrencyInfo());
}

float InventoryManager::MaxWeight() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    return pc ? pc->CharacterStatus.GetStatValue(eStatType::MaxWeight) : 0;
}

float InventoryManager::InventoryFillRate(float addedWeight) const {
    float limit = MaxWeight();
    // Without a character the limit is 0, and the rate is 0 instead of a division by zero; the bag
    // then never counts as too heavy.
    return limit > 0 ? (InventoryItemTotalWeight() + addedWeight) / limit : 0;
}

float InventoryManager::InventoryItemTotalWeight() const {
    // The sum is kept in double and narrowed once at the end, so that rounding does not build up
    // over many items.
    double weight = 0;
    for (const auto& [serial, item] : _backpack) {
        weight += CellOf(item->itemData(), &ItemData::ItemWeight) * static_cast<double>(item->count);
    }
    return static_cast<float>(weight);
}

bool InventoryManager::IsOverWeight(bool showMessage) const {
    constexpr float LIMIT_WEIGHT_PERCENTAGE = 1;
    // Exactly the limit is already too much: 1000 of 1000 gives 1, which is not below 1.
    if (InventoryFillRate() < LIMIT_WEIGHT_PERCENTAGE) return false;
    if (showMessage) UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_3101");
    return true;
}

bool InventoryManager::CheckWeight() {
    if (!Instance().IsOverWeight(false)) return true;
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Weight_Disable");
    return false;
}

InventoryManager::FillRateInfo InventoryManager::GetInventoryFillRateInfo() const {
    float rate = InventoryFillRate();
    // The rate is cut, not rounded, so 0.999 shows as 0.99 and not as full. The colour goes by the
    // uncut rate.
    return {std::trunc(rate * 100) / 100, GetFillRateColor(rate)};
}

Color InventoryManager::GetFillRateColor(float rate) {
    static const Color ByPenalty[] = {Color(), Color::FromBytes(255, 222, 38), Color::FromBytes(238, 148, 20),
                                      Color::FromBytes(240, 27, 27)};
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    // Counts the thresholds, given in percent, that the rate has reached, and stops at the first
    // it has not, so they must rise. If they were 50, 80 and 100, a rate of 0.85 would pass two
    // and take ByPenalty[2]. The bound of 3 keeps the index within the four colours.
    int penalty = 0;
    while (penalty < 3 && rate >= static_cast<float>(constants.GetInventoryWeight(penalty + 1)) * 0.01f) ++penalty;
    return ByPenalty[penalty];
}

void InventoryManager::Process_SC_InventoryItem(const SC_InventoryItem& packet) {
    if (packet.result != Result::Success) return;
    // Written before the server knew of the last order.
    _isOutdated = _orderReply.IsAwaited();
    SetInventoryList(packet.itemList, packet.overSlotItemList);
    // The wish to sort again is used up even if this list is outdated, as another one is then
    // still to be fetched.
    if (!std::exchange(_sortsAgain, false) || _isOutdated) return;
    Sort();
    // With the flag cleared, a refusal of this second order fetches the bag but does not sort
    // again, which prevents an endless round.
    _isSorted = false;
    // The listeners heard of the list before Sort changed the slots. The empty list announces the
    // new order without naming items.
    UpdateUI({});
}

void InventoryManager::Process_SC_InventorySlotIndex(const SC_InventorySlotIndex& packet) {
    // While a later order is awaited, the && stops before the exchange, and the mark is kept for
    // that order's reply.
    bool isOutdated = !_orderReply.IsAwaited() && std::exchange(_isOutdated, false);
    bool isRefused = packet.result != Result::Success;
    if (isRefused && !_orderReply.IsAwaited()) _sortsAgain = std::exchange(_isSorted, false);
    // After a refusal the local slots differ from the server's, and an outdated list may have put
    // older slots over the new ones. Loading the whole bag settles both.
    if (isRefused || isOutdated) AskInventoryData();
}

void InventoryManager::Process_SC_InventorExpand(const SC_InventorExpand& packet) {
    if (packet.result == Result::Success) {
        SetSlotMax(packet.currentInventoryCount);
        Items placed;
        // The negated count is how many items still lack room. With 53 items, growing from 50 to
        // 52 slots gives 1, so the two oldest of three leave the queue. The test for emptiness is
        // needed because with free slots the negated number is below 0, which even an empty queue
        // exceeds.
        while (!_overBackpack.empty() && std::ssize(_overBackpack) > -GetEmptySlotCount()) {
            placed.push_back(_overBackpack.front());
            _overBackpack.pop_front();
        }
        UpdateUI(placed);
    }
    // The message and the closing of the window follow a refusal too.
    UIManager::Instance().ShowPacketResultMessage(packet.result);
    UIManager::Instance().CloseUI<UIPopupInventoryextend>();
}

void InventoryManager::Process_SC_CurrencyInfo(const SC_CurrencyInfo& packet) {
    for (const CurrencyPacket& currency : packet.currencyList) {
        // The currency type is cast straight to an item type, so the values of both have to agree.
        ItemUtil::SetCurrency(static_cast<eItemType>(currency.currencyType), currency.amount, eItemFromType::None);
    }
}

void InventoryManager::UpdateUI(const Items& items) {
    Instance().OnItemsChanged(items);
    // The quick slots have heard of it by now.
    EventPopupContents::Instance().RefreshOtherReddot(items);
}

}
