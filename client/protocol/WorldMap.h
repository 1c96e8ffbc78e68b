/*
 * Lets the world map show where the player's party is: the client sends an empty request and gets
 * a list with one position for each member.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

struct ActorPosPacket {
    int64_t charId = 0;
    // In units.
    int32_t posX = 0;
    // There is no height, so two members above one another share the same point.
    int32_t posZ = 0;
    // Compare positions only when this is equal, as the same X and Z in another zone is a
    // different place.
    int32_t zoneId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &ActorPosPacket::charId);
        member(2, "posX", &ActorPosPacket::posX);
        member(3, "posZ", &ActorPosPacket::posZ);
        member(4, "zoneId", &ActorPosPacket::zoneId);
    }
};

struct CS_WorldMapSync {
    static constexpr PacketInfo Info{ePacketId::CS_WorldMapSync, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_WorldMapSync {
    static constexpr PacketInfo Info{ePacketId::SC_WorldMapSync, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The members of the player's party.
    std::vector<ActorPosPacket> actorList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_WorldMapSync::result);
        member(2, "actorList", &SC_WorldMapSync::actorList);
    }
};

}
