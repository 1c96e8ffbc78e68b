#include "demo/server/Goods.h"

#include <algorithm>
#include <stdexcept>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

Row<ItemData> ItemRow(int32_t itemId) {
    Row<ItemData> row = Tables::Get<LoaderItemData>().GetItemData(itemId);
    if (!row) throw std::invalid_argument(Format("there is no item {0}", itemId));
    return row;
}

// In the first equipment set; the second is empty.
bool IsWornAt(const ItemPacket& item, int32_t slot) {
    return item.equipSlot.at(0) == slot;
}

}

void Goods::Give(int32_t itemId, int64_t count) {
    Row<ItemData> item = ItemRow(itemId);
    VantaCommon::IsCurrencyType(item->ItemType) ? AddCurrency(item->ItemType, count) : AddItems(*item, count);
}

bool Goods::Pay(eItemType currency, int64_t amount) {
    int64_t& left = AmountOf(currency);
    if (left < amount) return false;
    left -= amount;
    return true;
}

void Goods::Wear(int32_t itemId) {
    std::vector<ItemPacket>& items = _character.items;
    eEquipSlotType type = ItemRow(itemId)->EquipSlotType;
    auto item = std::ranges::find_if(
        items, [&](const ItemPacket& other) { return other.itemId == itemId && IsWornAt(other, 0); });
    if (type == eEquipSlotType::None || item == items.end()) {
        throw std::invalid_argument(Format("the character cannot put on the item {0}", itemId));
    }

    auto slot = static_cast<int32_t>(type);
    auto wearsAt = [&](int32_t place) {
        return std::ranges::any_of(items, [place](const ItemPacket& other) { return IsWornAt(other, place); });
    };
    // The second ring goes to the right hand.
    int32_t side = VantaCommon::IsEquipItemLR(type) && wearsAt(slot) && !wearsAt(slot + 1) ? 1 : 0;
    for (ItemPacket& other : items) {
        if (IsWornAt(other, slot + side)) other.equipSlot.at(0) = other.equipSlotLR.at(0) = 0;
    }
    item->equipSlot.at(0) = slot + side;
    item->equipSlotLR.at(0) = side;

    std::vector<OtherItemPacket>& seen = _character.info.viewItemList;
    seen.clear();
    for (const ItemPacket& other : items) {
        auto place = static_cast<int32_t>(other.EquipSlotType(eEquipSetType::Set_1));
        if (place != 0) seen.push_back({other.itemId, place, true});
    }
}

int64_t& Goods::AmountOf(eItemType currency) const {
    bool isOwn = VantaCommon::GetCurrencyBelongType(currency) == eCurrencyBelongType::Character;
    return (isOwn ? _character.purse : _household.purse).GetOrAdd(currency);
}

void Goods::AddCurrency(eItemType type, int64_t count) {
    int64_t& amount = AmountOf(type);
    amount += count;
    if (type == eItemType::Exp) RaiseLevel(amount);
}

void Goods::RaiseLevel(int64_t exp) {
    ProfilePacket& profile = _character.info.charProfile;
    int32_t group = Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(profile._tableId)->LevelGroupId;
    const auto& levels = Tables::Get<LoaderCharacterExp>();
    while (levels.GetExpData(group, profile.level + 1) &&
           exp >= levels.GetExpData(group, profile.level)->AccumulateExp) {
        ++profile.level;
    }
    profile.maxLevel = std::max(profile.maxLevel, profile.level);
}

void Goods::AddItems(const ItemData& item, int64_t count) {
    while (count > 0) {
        auto stack = std::ranges::find_if(_character.items, [&](const ItemPacket& other) {
            return other.itemId == item.ItemId && other.count < item.Stack;
        });
        if (stack == _character.items.end()) {
            ItemPacket added{.itemId = item.ItemId,
                             .serial = ++_world.realm.lastItemSerial,
                             .equipSlot = {0, 0},
                             .equipSlotLR = {0, 0},
                             .updateDate = _world.now,
                             .slotIndex = FreeSlot()};
            stack = _character.items.insert(_character.items.end(), added);
        }
        int64_t added = std::min<int64_t>(count, std::max(item.Stack, 1) - stack->count);
        stack->count += added;
        count -= added;
    }
}

int32_t Goods::FreeSlot() const {
    int32_t slot = 0;
    while (std::ranges::count(_character.items, slot, &ItemPacket::slotIndex) > 0) ++slot;
    return slot;
}

}
