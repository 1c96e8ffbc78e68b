/*
 * Deals with items that lie on the ground. The server describes them in SC_SyncFieldObject, and
 * the client takes one by sending its zId in CS_PickupItem, which SC_PickupItem answers with the
 * same zId. CS_GetDropItem and SC_GetDropItem are a second pair that works on a list of drops.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Sync.h"

namespace vanta {

// An item that lies on the ground.
struct FieldObjectPacket {
    // Numbered apart from the characters.
    int32_t zId = 0;
    // Each entry has a state of its own, so one SC_SyncFieldObject can carry objects in different
    // states. Look at it for every entry before acting on the rest.
    eFieldObjectState objectState{};
    int32_t itemId = 0;
    // In units.
    float posX = 0;
    // No height is sent. The receiver has to find it, for instance from the ground at this x and
    // z.
    float posZ = 0;
    // Who may pick it up: a character, or a party if isPartyPriority is set. 0 is everybody.
    int64_t priorityCharId = 0;
    // Decides how priorityCharId is read: 77 is character 77 if this is false and party 77 if it
    // is true. Test for 0 first, as that means everybody in either case.
    bool isPartyPriority = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zId", &FieldObjectPacket::zId);
        member(2, "objectState", &FieldObjectPacket::objectState);
        member(3, "itemId", &FieldObjectPacket::itemId);
        member(4, "posX", &FieldObjectPacket::posX);
        member(5, "posZ", &FieldObjectPacket::posZ);
        member(6, "priorityCharId", &FieldObjectPacket::priorityCharId);
        member(7, "isPartyPriority", &FieldObjectPacket::isPartyPriority);
    }
};

struct SC_SyncFieldObject {
    static constexpr PacketInfo Info{ePacketId::SC_SyncFieldObject, eThrowPacketType::GameToGateway};

    std::vector<FieldObjectPacket> fieldObjectList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "fieldObjectList", &SC_SyncFieldObject::fieldObjectList);
    }
};

// Never sent: the client picks up by CS_PickupItem.
struct CS_GetDropItem {
    static constexpr PacketInfo Info{ePacketId::CS_GetDropItem, eThrowPacketType::GatewayToGame};

    std::vector<int32_t> dropItemList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "dropItemList", &CS_GetDropItem::dropItemList);
    }
};

struct SC_GetDropItem {
    static constexpr PacketInfo Info{ePacketId::SC_GetDropItem, eThrowPacketType::GameToGateway};

    // Applies to the whole request. No ids come back, so single drops can't be told apart.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetDropItem::result);
    }
};

struct CS_PickupItem {
    static constexpr PacketInfo Info{ePacketId::CS_PickupItem, eThrowPacketType::GatewayToGame};

    // As in FieldObjectPacket.
    int32_t zId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zId", &CS_PickupItem::zId);
    }
};

struct SC_PickupItem {
    static constexpr PacketInfo Info{ePacketId::SC_PickupItem, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Lets the reply be matched to its request when several pick-ups are under way.
    int32_t zId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PickupItem::result);
        member(2, "zId", &SC_PickupItem::zId);
    }
};

}
