/*
 * Changes what a character owns and gathers the news of it in one notice, which Tell sends and the
 * destructor sends at the latest. Give splits gains into currencies, which go to a purse, and
 * items, which AddItems spreads over open stacks before it starts new ones. CheckRoom works out
 * the same spread without changing anything, so that GiveAll can give everything or nothing. Items
 * in the bag may have slot indexes beyond its size; these wait in a queue, and FillSlots moves
 * them up whenever a slot becomes free.
 */
#include "demo/server/Goods.h"

#include <algorithm>
#include <limits>
#include <map>
#include <ranges>
#include <set>
#include <stdexcept>
#include <utility>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/protocol/Contents.h"
#include "demo/server/Collections.h"
#include "demo/server/Deeds.h"
#include "demo/server/Gear.h"
#include "demo/server/Pets.h"
#include "demo/server/Requests.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// For item ids that the server's own code passes in, hence an exception other than Refusal; RowOf
// is the counterpart for items that a character has.
Row<ItemData> ItemRow(int32_t itemId) {
    Row<ItemData> row = Tables::Get<LoaderItemData>().GetItemData(itemId);
    if (!row) throw std::invalid_argument(Format("there is no item {0}", itemId));
    return row;
}

// At least 1, since CheckRoom divides by it and the loop in AddItems would never end with stacks
// that hold nothing.
int64_t StackOf(const ItemData& item) {
    return std::max(item.Stack, 1);
}

double WeightOf(int32_t itemId, int64_t count) {
    return CellOf(Tables::Get<LoaderItemData>().GetItemData(itemId), &ItemData::ItemWeight) *
           static_cast<double>(count);
}

// Items share a stack if they have the same: what is locked stays so, and locks nothing else.
std::pair<int32_t, bool> KindOf(const ItemPacket& item) {
    // CheckRoom and AddItems both compare by this, which keeps the predicted slots in line with
    // those really used.
    return {item.itemId, item.isLocked};
}

const RowMap<int, CharacterExp>& LevelsOf(const CharacterRecord& character) {
    int32_t body = character.info.charProfile._tableId;
    int32_t group = Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(body)->LevelGroupId;
    return Tables::Get<LoaderCharacterExp>().GetExpData(group);
}

// All that the last level takes.
int64_t MostExperience(const CharacterRecord& character) {
    int64_t most = 0;
    for (const auto& [level, row] : LevelsOf(character)) most = std::max(most, row->AccumulateExp);
    return most;
}

}

const ItemData& RowOf(const ItemPacket& item) {
    if (Row<ItemData> row = Tables::Get<LoaderItemData>().GetItemData(item.itemId)) return *row;
    throw Refusal(Result::NotFoundInventoryItem);
}

double WeightOf(const CharacterRecord& character) {
    double weight = 0;
    for (const ItemPacket& item : character.items) weight += WeightOf(item.itemId, item.count);
    return weight;
}

// Only this constructor sets the player; without one, Tell sends nothing and CheckRoom leaves out
// the weight.
Goods::Goods(Player& player, Origin origin) : Goods(player.world, player.Household(), player.Hero()) {
    _player = &player;
    _origin = origin;
}

void Goods::Give(const ItemPacket& like) {
    Row<ItemData> item = ItemRow(like.itemId);
    VantaCommon::IsCurrencyType(item->ItemType) ? AddCurrency(item->ItemType, like.count)
                                                : AddItems(*item, like, Place::Inventory);
}

void Goods::AddCurrency(eItemType type, int64_t count) {
    int64_t& amount = AmountOf(type);
    bool isExp = type == eItemType::Exp;
    int64_t most = isExp ? MostExperience(_character) : std::numeric_limits<int64_t>::max();
    // Cuts the gain at the limit: with 990 of at most 1000 experience, a count of 50 adds 10. For
    // other currencies the limit is the largest int64_t, which keeps the sum from overflowing. An
    // amount already above the limit gains 0 and is not lowered.
    int64_t gain = std::min(count, std::max<int64_t>(0, most - amount));
    amount += gain;
    if (!isExp) return NoteCurrency(type, eNotifyCurrencyStatus::Add);
    _notice.addExp += gain;
    RaiseLevel(amount);
    // Also beside a character that has learned all.
    if (_player && _player->IsAt(Stage::Zone)) Pets(*_player).Train(count);
}

Result Goods::GiveAll(const std::vector<ItemPacket>& items) {
    Result result = CheckRoom(items);
    if (result != Result::Success) return result;
    for (const ItemPacket& item : items) Give(item);
    return result;
}

Result Goods::CheckRoom(const std::vector<ItemPacket>& items) const {
    // Entries of the same kind are summed first, because they can end up in one stack.
    std::map<std::pair<int32_t, bool>, int64_t> counts;
    for (const ItemPacket& item : items) {
        if (!VantaCommon::IsCurrencyType(ItemRow(item.itemId)->ItemType)) counts[KindOf(item)] += item.count;
    }
    if (counts.empty()) return Result::Success;

    int64_t newSlots = 0;
    double gain = 0;
    for (auto [kind, count] : counts) {
        const ItemData& row = *ItemRow(kind.first);
        gain += WeightOf(kind.first, count);
        for (const ItemPacket& item : _character.items) {
            // What existing stacks can still hold needs no slot. A stack that is over its limit
            // counts as full, not as negative room.
            if (KindOf(item) == kind) count -= std::max<int64_t>(0, StackOf(row) - item.count);
        }
        // Rounds up. With stacks of 100, a count of 250 and one stack at 70, 30 go there and the
        // other 220 need 219 / 100 + 1 = 3 slots.
        if (count > 0) newSlots += (count - 1) / StackOf(row) + 1;
    }
    // A bag that is already overfull still accepts what fits into its stacks.
    if (newSlots > 0 && std::ssize(_character.items) + newSlots > SlotCount()) return Result::InventoryFull;
    // If items weighing 10 were taken through this object and 8 come in, the change is -2, and the
    // limit is not checked even for a character above it.
    bool isTooHeavy = _player && _weightChange + gain >= 0 &&
                      WeightOf(_character) + gain > Stats(_player->Body())[eStatType::MaxWeight];
    return isTooHeavy ? Result::TakeFailByWeightOver : Result::Success;
}

void Goods::Store(const ItemPacket& like) {
    AddItems(*ItemRow(like.itemId), like, Place::Warehouse);
}

// Experience leaves without a notice, and the level stays where it is even if the total falls
// below what it took.
bool Goods::Pay(eItemType currency, int64_t amount) {
    int64_t& left = AmountOf(currency);
    if (left < amount) return false;
    left -= amount;
    // It is only lost, never spent.
    if (currency == eItemType::Exp) return true;
    NoteCurrency(currency, eNotifyCurrencyStatus::Sub);
    if (_player) Deeds(*_player).Spend(currency, amount);
    return true;
}

void Goods::Charge(eItemType currency, int64_t amount) {
    if (!Pay(currency, amount)) throw Refusal(Result::NotEnoughCurrencyAmount);
}

ItemPacket& Goods::Find(int64_t serial, Place place) const {
    std::vector<ItemPacket>& items = ItemsAt(place);
    auto* item = FindBy(items, serial, &ItemPacket::serial);
    if (!item) throw Refusal(Result::NotFoundInventoryItem);
    return *item;
}

void Goods::Take(ItemPacket& item, int64_t count, Place place) {
    // Callers can pass on a count from a request as it is: zero, negative numbers and more than
    // the stack holds are refused before anything changes.
    if (count < 1 || count > item.count) throw Refusal(Result::InvalidAmount);
    if (place == Place::Inventory) _weightChange -= WeightOf(item.itemId, count);
    item.count -= count;
    if (item.count > 0) return Note(item, eNotifyItemStatus::Update, place);
    // Taking it off first rebuilds the list that others see without it. The note too must come
    // before the erase, after which the reference no longer means this item.
    if (IsWorn(item)) TakeOff(_character, item);
    Note(item, eNotifyItemStatus::Delete, place);
    std::vector<ItemPacket>& items = ItemsAt(place);
    // The index comes from the item's address, so the item must be an element of this very list
    // and not a copy. Items behind it move, which invalidates references to them.
    items.erase(items.begin() + (&item - items.data()));
    if (place == Place::Inventory) FillSlots();
}

bool Goods::TakeAny(int32_t itemId, int64_t count) {
    auto isSpare = [itemId](const ItemPacket& item) {
        return item.itemId == itemId && !item.isLocked && !IsWorn(item);
    };
    // Counting first is what lets the loop below use the result of its search without a check.
    int64_t all = 0;
    for (const ItemPacket& item : _character.items) all += isSpare(item) ? item.count : 0;
    if (all < count) return false;
    while (count > 0) {
        // Searched anew each turn, since Take erases an emptied stack. For 6 out of stacks of 3
        // and 5, the first turn takes 3 and removes that stack, the second takes 3 and leaves 2.
        ItemPacket& stack = *std::ranges::find_if(_character.items, isSpare);
        int64_t taken = std::min(count, stack.count);
        Take(stack, taken);
        count -= taken;
    }
    return true;
}

void Goods::Tell() {
    // Emptied before anything is sent, so the destructor does not repeat what an earlier Tell has
    // told. News for a player outside a zone is dropped, not kept for later.
    SC_NotifyGoods notice = std::exchange(_notice, {});
    bool isEmpty = notice.notifyItemPacketList.empty() && notice.notifyCurrencyPacketList.empty() && notice.addExp == 0;
    if (!_player || isEmpty || !_player->IsAt(Stage::Zone)) return;
    // With a new level the total is told by itself.
    if (!notice.isLevelUp) _player->toldExp += notice.addExp;
    _player->Send(notice);
    if (std::exchange(_isForCollection, false)) {
        _player->Send(SC_ContentNotify{{{.type = eContentNotifyType::Collection}}});
    }
}

void Goods::TellLevel(const ItemPacket& item) {
    TellChange(item);
    _isForCollection |= IsWanted(_character, item, _world.now);
}

int32_t Goods::SlotCount(Place place) const {
    bool isBag = place == Place::Inventory;
    int32_t first =
        Tables::Get<LoaderConstantConfig>().Expect(isBag ? "InventorySlotCount" : "StorageSlotCount").Value1;
    return first + (isBag ? _character.moreSlots : _household.moreWarehouseSlots);
}

// New slots in the bag may let waiting items move up. The warehouse has no such queue, because
// AddItems refuses what would need one.
void Goods::AddSlots(int32_t count, Place place) {
    if (place == Place::Warehouse) {
        _household.moreWarehouseSlots += count;
        return;
    }
    _character.moreSlots += count;
    FillSlots();
}

bool Goods::Arrange(const OrderedMap<int64_t, int32_t>& slots, Place place) {
    // Whatever waits for a slot can change places, but not go farther off.
    int32_t end = SlotCount(place);
    // With 50 slots and an item waiting at index 52, indexes up to 52 are allowed.
    for (const ItemPacket& item : ItemsAt(place)) end = std::max(end, item.slotIndex + 1);
    // The changes are made to a copy, so each return of false leaves the real list untouched.
    std::vector<ItemPacket> arranged = ItemsAt(place);
    std::set<int32_t> taken;
    size_t known = 0;
    for (ItemPacket& item : arranged) {
        if (const int32_t* slot = slots.Find(item.serial)) {
            item.slotIndex = *slot;
            ++known;
        }
        // Items that the request does not name are checked as well, so moving one onto an item
        // that stays fails, while swapping two by naming both works.
        if (item.slotIndex < 0 || item.slotIndex >= end || !taken.insert(item.slotIndex).second) return false;
    }
    // Some serial in the request belongs to no item here.
    if (known < slots.Size()) return false;
    ItemsAt(place) = std::move(arranged);
    // A swap with a waiting item or a move into the queue can leave a free slot in the bag.
    if (place == Place::Inventory) FillSlots();
    return true;
}

void Goods::Wear(int32_t itemId) {
    eEquipSlotType slot = ItemRow(itemId)->EquipSlotType;
    auto* item =
        FindIf(_character.items, [&](const ItemPacket& other) { return other.itemId == itemId && !IsWorn(other); });
    if (slot == eEquipSlotType::None || !item) {
        throw std::invalid_argument(Format("the character cannot put on the item {0}", itemId));
    }
    auto wearsAt = [&](eEquipSlotLR side) {
        return std::ranges::any_of(_character.items, [&](const ItemPacket& other) {
            return other.EquipSlotType(_character.equipSet) == slot && other.EquipSlotLR(_character.equipSet) == side;
        });
    };
    // The second ring goes to the right hand.
    bool isSecond = VantaCommon::IsEquipItemLR(slot) && wearsAt(eEquipSlotLR::LeftOrNone);
    // With both sides taken, the new one goes to the left and replaces what is there.
    bool goesRight = isSecond && !wearsAt(eEquipSlotLR::Right);
    PutOn(_character, *item, goesRight ? eEquipSlotLR::Right : eEquipSlotLR::LeftOrNone);
}

// The purse is the character's own or the one shared by the household, depending on the currency.
// The result refers to the record itself, so writing to it changes the amount, and a currency
// without an entry gets one even when it is only read.
int64_t& Goods::AmountOf(eItemType currency) const {
    bool isOwn = VantaCommon::GetCurrencyBelongType(currency) == eCurrencyBelongType::Character;
    return (isOwn ? _character.purse : _household.purse).GetOrAdd(currency);
}

void Goods::RaiseLevel(int64_t exp) {
    ProfilePacket& profile = _character.info.charProfile;
    const auto& levels = LevelsOf(_character);
    // A row's AccumulateExp is the total that completes its level. With 100 for level 1, 300 for
    // level 2 and 600 for level 3, a total of 350 lifts level 1 to 3 in one call, adding the
    // points of both new levels. The loop also ends at the last level, which has no next row.
    while (Row<CharacterExp> next = levels[profile.level + 1]) {
        if (exp < levels[profile.level]->AccumulateExp) break;
        profile.level = next->Level;
        _character.growth.points += next->LevelUpStatPoint;
        _notice.isLevelUp = true;
    }
    profile.maxLevel = std::max(profile.maxLevel, profile.level);
}

std::vector<ItemPacket>& Goods::ItemsAt(Place place) const {
    return place == Place::Warehouse ? _household.warehouse : _character.items;
}

// Takes its own copy of the item, since it counts it down and since an insertion may move the list
// that the original lies in.
void Goods::AddItems(const ItemData& item, ItemPacket like, Place place) {
    std::vector<ItemPacket>& items = ItemsAt(place);
    while (like.count > 0) {
        auto stack = std::ranges::find_if(items, [&](const ItemPacket& other) {
            return KindOf(other) == KindOf(like) && other.count < StackOf(item);
        });
        bool isNew = stack == items.end();
        if (isNew) {
            // Only a new stack needs a slot, so a full warehouse still takes what fits into its
            // open stacks. The bag is not checked here: extra items wait behind its slots.
            bool isFull = place == Place::Warehouse && std::ssize(items) >= SlotCount(place);
            if (isFull) throw Refusal(Result::NotEnoughWarehouseCapacity);
            // Serials must stay unique, so the first new stack takes over the given one and any
            // further stack gets a fresh number.
            int64_t serial = std::exchange(like.serial, 0);
            ItemPacket added{.itemId = item.ItemId,
                             .serial = serial != 0 ? serial : ++_world.realm.lastItemSerial,
                             .equipSlot = {0, 0},
                             .equipSlotLR = {0, 0},
                             .isLocked = like.isLocked,
                             .enchantLevel = like.enchantLevel,
                             .renewedId = like.renewedId,
                             .updateDate = _world.now,
                             .optionStatList = like.optionStatList,
                             .slotIndex = FreeSlot(place)};
            stack = items.insert(items.end(), added);
        }
        // With stacks of 100 and one open at 70, a count of 250 is spread as 30, 100, 100 and 20,
        // each with its own entry in the notice.
        int64_t added = std::min(like.count, StackOf(item) - stack->count);
        stack->count += added;
        like.count -= added;
        Note(*stack, isNew ? eNotifyItemStatus::Add : eNotifyItemStatus::Update, place, _origin);
        // Weight and collections concern only the bag.
        if (place != Place::Inventory) continue;
        _weightChange += WeightOf(item.ItemId, added);
        _isForCollection |= isNew && IsWanted(_character, *stack, _world.now);
    }
}

// Items beyond the slots of the bag queue behind them.
int32_t Goods::FreeSlot(Place place) const {
    std::set<int32_t> taken;
    for (const ItemPacket& item : ItemsAt(place)) taken.insert(item.slotIndex);
    int32_t slot = 0;
    while (taken.contains(slot)) ++slot;
    // When the bag is full, the index is one past the highest in use, not the first gap in the
    // queue, so newcomers stay last: with 3 slots and indexes 0, 1, 2 and 5 it is 6.
    return slot < SlotCount(place) ? slot : *taken.rbegin() + 1;
}

// The first of the queue moves up.
void Goods::FillSlots() {
    auto isWaiting = [this](const ItemPacket& item) { return item.slotIndex >= SlotCount(); };
    // FreeSlot returns an index beyond the bag once it is full, which ends the loop. With 3 slots
    // and items at 0, 2, 3 and 4, the one at 3 moves to 1 and the one at 4 keeps waiting.
    for (int32_t slot = FreeSlot(Place::Inventory); slot < SlotCount(); slot = FreeSlot(Place::Inventory)) {
        // Such a view remembers where it begins, so each turn needs its own.
        auto waiting = std::views::filter(_character.items, isWaiting);
        auto first = std::ranges::min_element(waiting, {}, &ItemPacket::slotIndex);
        if (first == waiting.end()) return;
        first->slotIndex = slot;
        Note(*first, eNotifyItemStatus::Update);
    }
}

void Goods::Note(const ItemPacket& item, eNotifyItemStatus status, Place place, Origin origin) {
    _notice.notifyItemPacketList.push_back({.notifyItem = item,
                                            .status = status,
                                            .notifyTarget = place,
                                            .itemFromType = origin.type,
                                            .itemFromId = origin.itemId});
}

// Reports the new total and not the difference, so it has to be called after the amount has
// changed.
void Goods::NoteCurrency(eItemType type, eNotifyCurrencyStatus status) {
    _notice.notifyCurrencyPacketList.push_back(
        {{static_cast<int32_t>(type), AmountOf(type), _world.now}, status, _origin.type});
}

}
