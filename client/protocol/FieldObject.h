#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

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

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetDropItem::result);
    }
};

struct CS_PickupItem {
    static constexpr PacketInfo Info{ePacketId::CS_PickupItem, eThrowPacketType::GatewayToGame};

    int32_t zId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zId", &CS_PickupItem::zId);
    }
};

struct SC_PickupItem {
    static constexpr PacketInfo Info{ePacketId::SC_PickupItem, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t zId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PickupItem::result);
        member(2, "zId", &SC_PickupItem::zId);
    }
};

struct CS_EventAction {
    static constexpr PacketInfo Info{ePacketId::CS_EventAction, eThrowPacketType::GatewayToGame};

    int32_t npcZid = 0;
    int32_t eventActionId = 0;
    int32_t valueId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "npcZid", &CS_EventAction::npcZid);
        member(2, "eventActionId", &CS_EventAction::eventActionId);
        member(3, "valueId", &CS_EventAction::valueId);
    }
};

struct SC_EventAction {
    static constexpr PacketInfo Info{ePacketId::SC_EventAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_EventAction::result);
    }
};

}
