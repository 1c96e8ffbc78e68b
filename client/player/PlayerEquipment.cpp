#include "client/player/PlayerEquipment.h"

#include <set>

#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

std::shared_ptr<InstanceItem> PlayerEquipment::At(int slot) const {
    const std::shared_ptr<InstanceItem>* item = _bySlot.Find(slot);
    return item ? *item : nullptr;
}

PlayerEquipment::Items PlayerEquipment::GetEquipSetItem(int32_t setId) const {
    Items items;
    for (const auto& [slot, item] : _bySlot) {
        if (setId != 0 && item && CellOf(item->itemData(), &ItemData::ItemSet) == setId) items.push_back(item);
    }
    return items;
}

void PlayerEquipment::ResetEquipAllItms() {
    ClearEquip();
    // TODO(InventoryManager): puts on the items of the set that is worn, without the model.
}

void PlayerEquipment::EquipAllItems(ZoneCharacterPC& pc, const Items& equipItems, bool applyModel) {
    auto set = static_cast<size_t>(GamePlayer::Get().EquipSet());
    std::set<int> former;
    for (const auto& [slot, item] : _bySlot) former.insert(slot);
    for (const std::shared_ptr<InstanceItem>& item : equipItems) {
        if (set >= item->equipSlot.size()) continue;
        int slot = item->equipSlot[set];
        pc.EquipItem(slot, item, At(slot), eEquipActionType::Equip, applyModel);
        former.erase(slot);
    }
    for (int slot : former) {
        if (std::shared_ptr<InstanceItem> item = At(slot)) {
            pc.EquipItem(slot, item, item, eEquipActionType::Unequip, true);
        }
    }
    pc.CheckReLoadActionData(true);
}

void PlayerEquipment::AddEquipItem(int slot, const std::shared_ptr<InstanceItem>& item, bool equip) {
    _bySlot.Set(slot, equip ? item : nullptr);
    OnEquipUpdate();
}

}
