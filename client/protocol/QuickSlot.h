/*
 * Describes the messages that list and change the quick slots. QuickSlotPacket is the state of one
 * slot, and SC_QuickSlotInfo carries a list of them. A change goes out as CS_QuickSlotAction and
 * comes back as SC_QuickSlotAction, which repeats the slot and its content, so it can be applied
 * without looking up the request.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/QuickSlot.h"

namespace vanta {

// What lies in a quick slot: a skill, one particular item, or whatever there is of a consumable.
struct QuickSlotPacket {
    int32_t quickSlotIndex = 0;
    // Has to be looked at before the two ids below, since it decides which of them counts and
    // whether entityId is a skill or an item.
    eQuickSlotEntityType entityType{};
    // Of one particular item only.
    int64_t itemSerial = 0;
    // A skill's or an item's id.
    int32_t entityId = 0;
    bool isAuto = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "quickSlotIndex", &QuickSlotPacket::quickSlotIndex);
        member(2, "entityType", &QuickSlotPacket::entityType);
        member(3, "itemSerial", &QuickSlotPacket::itemSerial);
        member(4, "entityId", &QuickSlotPacket::entityId);
        member(5, "isAuto", &QuickSlotPacket::isAuto);
    }
};

// Never sent: the slots come with MyActorDetailInfoPacket.
struct CS_QuickSlotInfo {
    static constexpr PacketInfo Info{ePacketId::CS_QuickSlotInfo, eThrowPacketType::GatewayToGame};

    // There are no data members, so the visitor has no name and is not called. The function is
    // still there so that generic code can treat this message like the others.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_QuickSlotInfo {
    static constexpr PacketInfo Info{ePacketId::SC_QuickSlotInfo, eThrowPacketType::GameToGateway};

    std::vector<QuickSlotPacket> quickSlotPacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "quickSlotPacketList", &SC_QuickSlotInfo::quickSlotPacketList);
    }
};

struct CS_QuickSlotAction {
    static constexpr PacketInfo Info{ePacketId::CS_QuickSlotAction, eThrowPacketType::GatewayToGame};

    // The serial and the id come first here, as numbers 1 and 2, while QuickSlotPacket has them as
    // 3 and 4. The two structs are not interchangeable, though they share most of their content.
    int64_t itemSerial = 0;
    int32_t entityId = 0;
    eQuickSlotEntityType entityType{};
    int32_t slotIndex = 0;
    eQuickSlotActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemSerial", &CS_QuickSlotAction::itemSerial);
        member(2, "entityId", &CS_QuickSlotAction::entityId);
        member(3, "entityType", &CS_QuickSlotAction::entityType);
        member(4, "slotIndex", &CS_QuickSlotAction::slotIndex);
        member(5, "actionType", &CS_QuickSlotAction::actionType);
    }
};

// With slotIndex 5 and removedSlotIndex 2, the action was on slot 5 and has cleared slot 2 too, so
// both need updating.
struct SC_QuickSlotAction {
    static constexpr PacketInfo Info{ePacketId::SC_QuickSlotAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t slotIndex = 0;
    int64_t itemSerial = 0;
    int32_t entityId = 0;
    eQuickSlotEntityType entityType{};
    // A slot that was emptied by the same action. -1 for none, as 0 is a slot.
    int32_t removedSlotIndex = 0;
    eQuickSlotActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_QuickSlotAction::result);
        member(2, "slotIndex", &SC_QuickSlotAction::slotIndex);
        member(3, "itemSerial", &SC_QuickSlotAction::itemSerial);
        member(4, "entityId", &SC_QuickSlotAction::entityId);
        member(5, "entityType", &SC_QuickSlotAction::entityType);
        member(6, "removedSlotIndex", &SC_QuickSlotAction::removedSlotIndex);
        member(7, "actionType", &SC_QuickSlotAction::actionType);
    }
};

}
