/*
 * Describes a request that offers materials for an alchemy action and the reply with the items
 * that result.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Crafting.h"
#include "client/protocol/enums/PacketResult.h"

// The game has no alchemy: nothing sends these or waits for them.
namespace vanta {

struct AlchemyMaterialInfo {
    // Serial and count go together, so one request can take a different amount of each item.
    int64_t serial = 0;
    int32_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "serial", &AlchemyMaterialInfo::serial);
        member(2, "count", &AlchemyMaterialInfo::count);
    }
};

struct CS_AlchemyAction {
    static constexpr PacketInfo Info{ePacketId::CS_AlchemyAction, eThrowPacketType::GatewayToGame};

    std::vector<AlchemyMaterialInfo> materialList;
    // The kind of action stands in the reply too, where its number is 3 instead of 2, since each
    // struct numbers its fields on its own.
    eAlchemyActionType alchemyAction{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "materialList", &CS_AlchemyAction::materialList);
        member(2, "alchemyAction", &CS_AlchemyAction::alchemyAction);
    }
};

struct SC_AlchemyAction {
    static constexpr PacketInfo Info{ePacketId::SC_AlchemyAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // A list, so one action can yield several items or none.
    std::vector<ItemPacket> resultItemList;
    eAlchemyActionType alchemyAction{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AlchemyAction::result);
        member(2, "resultItemList", &SC_AlchemyAction::resultItemList);
        member(3, "alchemyAction", &SC_AlchemyAction::alchemyAction);
    }
};

}
