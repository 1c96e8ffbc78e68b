/*
 * Carries the contents of the player's warehouse and the actions on it. The client asks for the
 * contents, then sends actions that name items by serial; the answer to an action holds its
 * outcome but not the changed contents. A separate, smaller request serves crafting.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct CS_WarehouseInfo {
    static constexpr PacketInfo Info{ePacketId::CS_WarehouseInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_WarehouseInfo {
    static constexpr PacketInfo Info{ePacketId::SC_WarehouseInfo, eThrowPacketType::GameToGateway};

    // The number of slots.
    int32_t maxWarehouseCount = 0;
    // With one item to a slot, the free slots are maxWarehouseCount less the size of this list:
    // 100 slots and 30 items leave 70.
    std::vector<ItemPacket> itemList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "maxWarehouseCount", &SC_WarehouseInfo::maxWarehouseCount);
        member(2, "itemList", &SC_WarehouseInfo::itemList);
    }
};

struct CS_WarehouseAction {
    static constexpr PacketInfo Info{ePacketId::CS_WarehouseAction, eThrowPacketType::GatewayToGame};

    eWareHouseActionType actionType{};
    // By serial: how many to put in or get out, or the new slot.
    OrderedMap<int64_t, int64_t> items;

    // The action type decides how the values are read, so set both together. An entry of 5001 and
    // 3 means three pieces of item 5001 when putting in or getting out, but slot 3 when moving it.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_WarehouseAction::actionType);
        member(2, "items", &CS_WarehouseAction::items);
    }
};

struct SC_WarehouseAction {
    static constexpr PacketInfo Info{ePacketId::SC_WarehouseAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eWareHouseActionType actionType{};
    // Has room for one serial even if the request named several items. It stays 0 unless it is
    // set.
    int64_t errorItemSerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_WarehouseAction::result);
        member(2, "actionType", &SC_WarehouseAction::actionType);
        member(3, "errorItemSerial", &SC_WarehouseAction::errorItemSerial);
    }
};

// Asks for what crafting can use.
struct CS_WarehousePartialInfo {
    static constexpr PacketInfo Info{ePacketId::CS_WarehousePartialInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// Unlike SC_WarehouseInfo this has a result to check, and its list holds WarehouseItemPacket
// instead of ItemPacket, so the two lists can't be exchanged.
struct SC_WarehousePartialInfo {
    static constexpr PacketInfo Info{ePacketId::SC_WarehousePartialInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<WarehouseItemPacket> itemList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_WarehousePartialInfo::result);
        member(2, "itemList", &SC_WarehousePartialInfo::itemList);
    }
};

}
