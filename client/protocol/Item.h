#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/DateTime.h"

namespace vanta {

// An item that a player has, or a stack of them.
struct ItemPacket {
    int32_t itemId = 0;
    int64_t count = 0;
    int64_t serial = 0;
    // By equipment set: where the item is worn, as an eEquipSlotType plus an eEquipSlotLR, or 0.
    std::vector<int32_t> equipSlot;
    // By equipment set: the eEquipSlotLR alone.
    std::vector<int32_t> equipSlotLR;
    bool isLocked = false;
    int32_t enchantLevel = 0;
    // For a broken item the row of RenewedMaterialGroupData that restoring it takes. 0 until it is appraised.
    int32_t renewedId = 0;
    DateTime updateDate;
    // The row of StatGroupData in each option slot, 0 in a free one.
    std::vector<int32_t> optionStatList;
    eEquipSetType equipSetType{};
    // The slot in the bag or the warehouse.
    int32_t slotIndex = 0;
    // Until when a lost item can be restored.
    DateTime limitCooltime;
    // The character's level when the item was lost, which decides the price of restoring it.
    int32_t charLevel = 0;

    // The value None where the item is not worn in that set.
    eEquipSlotType EquipSlotType(eEquipSetType set) const;
    eEquipSlotLR EquipSlotLR(eEquipSetType set) const;

    // Takes a newer record of the item. Of one whose count is 0 it takes only itemId, serial, count and charLevel, and
    // the rest stays as it was.
    void Copy(const ItemPacket& item);

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &ItemPacket::itemId);
        member(2, "count", &ItemPacket::count);
        member(3, "serial", &ItemPacket::serial);
        member(4, "equipSlot", &ItemPacket::equipSlot);
        member(5, "equipSlotLR", &ItemPacket::equipSlotLR);
        member(6, "isLocked", &ItemPacket::isLocked);
        member(7, "enchantLevel", &ItemPacket::enchantLevel);
        member(8, "renewedId", &ItemPacket::renewedId);
        member(9, "updateDate", &ItemPacket::updateDate);
        member(10, "optionStatList", &ItemPacket::optionStatList);
        member(11, "equipSetType", &ItemPacket::equipSetType);
        member(12, "slotIndex", &ItemPacket::slotIndex);
        member(13, "limitCooltime", &ItemPacket::limitCooltime);
        member(14, "charLevel", &ItemPacket::charLevel);
    }
};

// An item that others see on a character.
struct OtherItemPacket {
    int32_t itemId = 0;
    // An eEquipSlotType.
    int32_t equipSlot = 0;
    // False in a list of changes: it has been taken off.
    bool isEquip = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &OtherItemPacket::itemId);
        member(2, "equipSlot", &OtherItemPacket::equipSlot);
        member(3, "isEquip", &OtherItemPacket::isEquip);
    }
};

// An item in the warehouse, as crafting sees it.
struct WarehouseItemPacket {
    int64_t serial = 0;
    int32_t itemId = 0;
    int32_t enchantLevel = 0;
    int64_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "serial", &WarehouseItemPacket::serial);
        member(2, "itemId", &WarehouseItemPacket::itemId);
        member(3, "enchantLevel", &WarehouseItemPacket::enchantLevel);
        member(4, "count", &WarehouseItemPacket::count);
    }
};

struct ItemIdCount {
    int32_t itemId = 0;
    int64_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &ItemIdCount::itemId);
        member(2, "count", &ItemIdCount::count);
    }
};

// The same pair as rewards have it. It looks the same in a message, but has a type key of its own.
struct ItemIdCountPacket : ItemIdCount {};

// A stone in a socket of an item. No message has any.
struct GemStone {
    int32_t itemId = 0;
    int32_t level = 0;
    eItemType socketType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &GemStone::itemId);
        member(2, "level", &GemStone::level);
        member(3, "socketType", &GemStone::socketType);
    }
};

}
