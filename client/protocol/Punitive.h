/*
 * Defines the messages that lead players through a boss fight: the announcement, the request to
 * enter the zone with its reply, and notices of the start, the result and the end.
 * CS_PunitiveZoneEnter is the one request; the others go GameToGateway. A punitiveId ties them
 * together, except in the end notice, which has no fields.
 */
#pragma once

#include <cstdint>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta {

// Announces a fight against a boss. Whoever wants to join enters its zone before it starts.
struct SC_PunitiveNotify {
    static constexpr PacketInfo Info{ePacketId::SC_PunitiveNotify, eThrowPacketType::GameToGateway};

    int32_t punitiveId = 0;
    DateTime startTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "punitiveId", &SC_PunitiveNotify::punitiveId);
        member(2, "startTime", &SC_PunitiveNotify::startTime);
    }
};

struct CS_PunitiveZoneEnter {
    static constexpr PacketInfo Info{ePacketId::CS_PunitiveZoneEnter, eThrowPacketType::GatewayToGame};

    // The id announced by SC_PunitiveNotify.
    int32_t punitiveId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "punitiveId", &CS_PunitiveZoneEnter::punitiveId);
    }
};

struct SC_PunitiveZoneEnter {
    static constexpr PacketInfo Info{ePacketId::SC_PunitiveZoneEnter, eThrowPacketType::GameToGateway};

    // Check it before using triggerId. That field starts at 0, which lies outside 1 to 63 and so
    // names no area.
    ePacketCommonResult result{};
    int32_t punitiveId = 0;
    // The area of the fight, from 1 to 63. It is closed until the fight starts.
    int32_t triggerId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PunitiveZoneEnter::result);
        member(2, "punitiveId", &SC_PunitiveZoneEnter::punitiveId);
        member(3, "triggerId", &SC_PunitiveZoneEnter::triggerId);
    }
};

// The fight begins.
struct SC_PunitiveStartNotify {
    static constexpr PacketInfo Info{ePacketId::SC_PunitiveStartNotify, eThrowPacketType::GameToGateway};

    int32_t punitiveId = 0;
    // A point in time and not a duration, so a client that gets the notice late still counts down
    // to the same end.
    DateTime endTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "punitiveId", &SC_PunitiveStartNotify::punitiveId);
        member(2, "endTime", &SC_PunitiveStartNotify::endTime);
    }
};

struct SC_PunitiveResultNotify {
    static constexpr PacketInfo Info{ePacketId::SC_PunitiveResultNotify, eThrowPacketType::GameToGateway};

    bool isSuccess = false;
    int32_t punitiveId = 0;
    // When the players are sent back.
    DateTime returnTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "isSuccess", &SC_PunitiveResultNotify::isSuccess);
        member(2, "punitiveId", &SC_PunitiveResultNotify::punitiveId);
        member(3, "returnTime", &SC_PunitiveResultNotify::returnTime);
    }
};

// Does not say which fight has ended, so the receiver must know from the earlier messages which
// one it is in.
struct SC_PunitiveEndNotify {
    static constexpr PacketInfo Info{ePacketId::SC_PunitiveEndNotify, eThrowPacketType::GameToGateway};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

}
