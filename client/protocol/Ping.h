/*
 * Defines two request and reply pairs that carry clock times: the first names no route in its
 * Info, the second goes GatewayToGame and returns GameToGateway.
 */
#pragma once

#include "client/protocol/Packet.h"
#include "engine/base/DateTime.h"

namespace vanta {

struct CS_PingToGateWay {
    static constexpr PacketInfo Info{ePacketId::CS_PingToGateWay};

    DateTime sendTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "sendTime", &CS_PingToGateWay::sendTime);
    }
};

struct SC_PingToGateWay {
    static constexpr PacketInfo Info{ePacketId::SC_PingToGateWay};

    DateTime sendTime;
    // By the receiver's clock.
    DateTime recvTime;
    // Comes from another clock than recvTime. If it reads 12:00:05 and recvTime 12:00:03, the
    // server's clock is ahead by 2 seconds plus the time the reply travelled.
    DateTime serverUtcNow;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "sendTime", &SC_PingToGateWay::sendTime);
        // The visitor sees the numbers 1, 0, 2 in that order, so it must go by the number and not
        // by the position of the call.
        member(0, "recvTime", &SC_PingToGateWay::recvTime);
        member(2, "serverUtcNow", &SC_PingToGateWay::serverUtcNow);
    }
};

struct CS_PingToGame {
    static constexpr PacketInfo Info{ePacketId::CS_PingToGame, eThrowPacketType::GatewayToGame};

    DateTime sendTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "sendTime", &CS_PingToGame::sendTime);
    }
};

struct SC_PingToGame {
    static constexpr PacketInfo Info{ePacketId::SC_PingToGame, eThrowPacketType::GameToGateway};

    DateTime sendTime;
    // By the receiver's clock.
    DateTime recvTime;
    DateTime serverUtcNow;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "sendTime", &SC_PingToGame::sendTime);
        member(0, "recvTime", &SC_PingToGame::recvTime);
        member(2, "serverUtcNow", &SC_PingToGame::serverUtcNow);
    }
};

}
