#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class InstanceItem;
class ZoneCharacterPC;

// What the player's character wears of the bag's items, by their slots.
class PlayerEquipment {
public:
    using Items = std::vector<std::shared_ptr<InstanceItem>>;

    // After each change of one slot.
    Event<> OnEquipUpdate;

    // Null for an empty slot.
    std::shared_ptr<InstanceItem> At(int slot) const;
    // Those of a set of items; none for the id 0.
    Items GetEquipSetItem(int32_t setId) const;

    // Some items have a skill, as long as they are worn.
    bool GrantsSkill(int32_t skillId) const;

    void ClearEquip() { _bySlot.Clear(); }
    // From the bag, without changing what is seen.
    void ResetEquipAllItms();
    // Puts all of these on, and takes off what else the character wears.
    void EquipAllItems(ZoneCharacterPC& pc, const Items& equipItems, bool applyModel);
    // Only notes what the character has put on, or taken off.
    void AddEquipItem(int slot, const std::shared_ptr<InstanceItem>& item, bool equip);

private:
    OrderedMap<int, std::shared_ptr<InstanceItem>> _bySlot;
};

}
