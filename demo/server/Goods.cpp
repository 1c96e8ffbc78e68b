#include "demo/server/Goods.h"

#include <algorithm>
#include <stdexcept>

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "demo/server/Tables.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

Row<ItemData> ItemRow(int32_t itemId) {
    Row<ItemData> row = Tables::Get<LoaderItemData>().GetItemData(itemId);
    if (!row) throw std::invalid_argument(Format("there is no item {0}", itemId));
    return row;
}

}

void Goods::Give(int32_t itemId, int64_t count) {
    Row<ItemData> item = ItemRow(itemId);
    switch (item->ItemType) {
        case eItemType::Gold:
            _character.gold += count;
            break;
        case eItemType::Dia:
            _account.freeCash += count;
            break;
        case eItemType::Exp:
            AddExp(count);
            break;
        default:
            AddItems(*item, count);
    }
}

void Goods::Wear(int32_t itemId) {
    eEquipSlotType slot = ItemRow(itemId)->EquipSlotType;
    auto slotNumber = static_cast<int32_t>(slot);
    auto item = std::ranges::find(_character.items, itemId, &ItemPacket::itemId);
    if (slot == eEquipSlotType::None || item == _character.items.end()) {
        throw std::invalid_argument(Format("the character cannot wear the item {0}", itemId));
    }
    for (ItemPacket& other : _character.items) {
        if (other.EquipSlotType(eEquipSetType::Set_1) == slot) other.equipSlot.clear();
    }
    item->equipSlot = {slotNumber, 0};
    std::vector<OtherItemPacket>& seen = _character.info.viewItemList;
    std::erase_if(seen, [&](const OtherItemPacket& other) { return other.equipSlot == slotNumber; });
    seen.push_back({itemId, slotNumber, true});
}

void Goods::AddExp(int64_t exp) {
    _character.exp += exp;
    ProfilePacket& profile = _character.info.charProfile;
    int32_t group = Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(profile._tableId)->LevelGroupId;
    const auto& levels = Tables::Get<LoaderCharacterExp>();
    while (levels.GetExpData(group, profile.level + 1) &&
           _character.exp >= levels.GetExpData(group, profile.level)->AccumulateExp) {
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
            _character.items.push_back({.itemId = item.ItemId, .serial = ++_world.realm.lastItemSerial});
            stack = std::prev(_character.items.end());
        }
        int64_t added = std::min<int64_t>(count, std::max(item.Stack, 1) - stack->count);
        stack->count += added;
        count -= added;
    }
}

}
