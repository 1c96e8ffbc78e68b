/*
 * Notes which item is worn in which slot, and brings the character in line with a list of items.
 * EquipAllItems compares that list with the notes and gives the differences to the character,
 * while AddEquipItem changes the notes alone and tells the listeners.
 */
#include "client/player/PlayerEquipment.h"

#include <algorithm>
#include <set>

#include "client/combat/StatUtil.h"
#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

// A slot that was never used and one that has been emptied both give null.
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

bool PlayerEquipment::GrantsSkill(int32_t skillId) const {
    return std::ranges::any_of(_bySlot, [skillId](const auto& worn) {
        return worn.second && CellOf(worn.second->itemData(), &ItemData::ItemSkill) == skillId;
    });
}

void PlayerEquipment::ResetEquipAllItms() {
    // With the notes gone, EquipAllItems finds no former items, so it takes nothing off.
    ClearEquip();
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (pc) EquipAllItems(*pc, InventoryManager::Instance().GetAllEquipedItem(false), false);
}

void PlayerEquipment::EquipAllItems(ZoneCharacterPC& pc, const Items& equipItems, bool applyModel) {
    auto set = static_cast<size_t>(GamePlayer::Get().EquipSet());
    std::set<int> former;
    // With slots 1, 2 and 3 worn and new items for 1 and 3, slot 2 is left in here and is taken
    // off below.
    for (const auto& [slot, item] : _bySlot) former.insert(slot);
    for (const std::shared_ptr<InstanceItem>& item : equipItems) {
        // An item with one entry has no slot in set 1, and is passed over.
        if (set >= item->equipSlot.size()) continue;
        int slot = item->equipSlot[set];
        pc.EquipItem(slot, item, At(slot), eEquipActionType::Equip, applyModel);
        former.erase(slot);
    }
    for (int slot : former) {
        // An emptied slot keeps its key with a null item, so there may be nothing to take off.
        if (std::shared_ptr<InstanceItem> item = At(slot)) {
            pc.EquipItem(slot, item, item, eEquipActionType::Unequip, true);
        }
    }
    pc.CheckReLoadActionData(true);
    StatUtil::NotifyChanges(pc.CharacterStatus);
}

void PlayerEquipment::AddEquipItem(int slot, const std::shared_ptr<InstanceItem>& item, bool equip) {
    _bySlot.Set(slot, equip ? item : nullptr);
    OnEquipUpdate();
}

}
