#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/DateTime.h"

namespace vanta {

struct ItemPacket {
    int32_t itemId = 0;
    int64_t count = 0;
    int64_t serial = 0;
    std::vector<int32_t> equipSlot;
    std::vector<int32_t> equipSlotLR;
    bool isLocked = false;
    int32_t enchantLevel = 0;
    int32_t renewedId = 0;
    DateTime updateDate;
    std::vector<int32_t> optionStatList;
    eEquipSetType equipSetType{};
    int32_t slotIndex = 0;
    DateTime limitCooltime;
    int32_t charLevel = 0;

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

struct OtherItemPacket {
    int32_t itemId = 0;
    int32_t equipSlot = 0;
    bool isEquip = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &OtherItemPacket::itemId);
        member(2, "equipSlot", &OtherItemPacket::equipSlot);
        member(3, "isEquip", &OtherItemPacket::isEquip);
    }
};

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

struct ItemIdCountPacket {
    int32_t itemId = 0;
    int64_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &ItemIdCountPacket::itemId);
        member(2, "count", &ItemIdCountPacket::count);
    }
};

struct RuneStone {
    int32_t itemId = 0;
    int32_t level = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &RuneStone::itemId);
        member(2, "level", &RuneStone::level);
    }
};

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
