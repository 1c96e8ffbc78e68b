#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/Position.h"
#include "client/protocol/enums/Movement.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

// A step of the player's own character, from curPos to destPos.
struct UserMoveInfo {
    ZelkPositionPacket destPos;
    ZelkPositionPacket curPos;
    eMoveType state{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "destPos", &UserMoveInfo::destPos);
        member(2, "curPos", &UserMoveInfo::curPos);
        member(3, "state", &UserMoveInfo::state);
    }
};

// Part of no packet.
struct MovePath {
    int32_t zId = 0;
    std::optional<ZelkPositionPacket> dest;
    eMoveType moveType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zId", &MovePath::zId);
        member(3, "dest", &MovePath::dest);
        member(4, "moveType", &MovePath::moveType);
    }
};

// Another character walks to position, or stops there.
struct MoveSyncPacket {
    // Identifies the character within its zone, as every zId and Zid does.
    int32_t zId = 0;
    eMoveType actorMoveType{};
    ZelkPositionPacket position;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zId", &MoveSyncPacket::zId);
        member(2, "actorMoveType", &MoveSyncPacket::actorMoveType);
        member(3, "position", &MoveSyncPacket::position);
    }
};

struct CS_UserMove {
    static constexpr PacketInfo Info{ePacketId::CS_UserMove, eThrowPacketType::GatewayToGame};

    // Oldest first.
    std::vector<UserMoveInfo> moveInfoList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "moveInfoList", &CS_UserMove::moveInfoList);
    }
};

// Unless the result is Success, the player's character goes back to currentPos.
struct SC_UserMove {
    static constexpr PacketInfo Info{ePacketId::SC_UserMove, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    ZelkPositionPacket currentPos;
    ZelkPositionPacket destPos;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_UserMove::result);
        member(2, "currentPos", &SC_UserMove::currentPos);
        member(3, "destPos", &SC_UserMove::destPos);
    }
};

}
