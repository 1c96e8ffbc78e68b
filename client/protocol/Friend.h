/*
 * Carries the friend list and the calls by which friends are summoned. CS_FriendAction is the one
 * request for the operations on the list, chosen by actionType, and the entries themselves arrive
 * apart from its reply, in SC_FriendInfoNotify. A summons uses three messages: CS_FriendSummon
 * makes the call, SC_FriendSummonNotify describes it with both characters, and SC_FriendSummon
 * gives the result and whether it was accepted. Actions refer to a character by name, while a
 * summons uses the character's id.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Friend.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// A friend, or a character with whom a request is pending.
struct FriendInfoPacket {
    // Needed for CS_FriendSummon, while CS_FriendAction wants charName. An entry held by the
    // client has to keep both.
    int64_t charId = 0;
    Text charName;
    // Its row in CharacterBase.
    int32_t charTableId = 0;
    Text memo;
    DateTime lastConnectionTime;
    DateTime regDate;
    bool isConnected = false;
    // What has changed, in a notice of changes.
    eFriendActorDirtyFlag dirtyFlag{};
    // An eFriendReserveType.
    uint8_t reserveType = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &FriendInfoPacket::charId);
        member(2, "charName", &FriendInfoPacket::charName);
        member(3, "charTableId", &FriendInfoPacket::charTableId);
        member(4, "memo", &FriendInfoPacket::memo);
        member(5, "lastConnectionTime", &FriendInfoPacket::lastConnectionTime);
        member(6, "regDate", &FriendInfoPacket::regDate);
        member(7, "isConnected", &FriendInfoPacket::isConnected);
        member(8, "dirtyFlag", &FriendInfoPacket::dirtyFlag);
        // A raw byte, unlike dirtyFlag, which has its enum type. It needs a cast before it can be
        // compared with an eFriendReserveType.
        member(9, "reserveType", &FriendInfoPacket::reserveType);
    }
};

struct CS_FriendAction {
    static constexpr PacketInfo Info{ePacketId::CS_FriendAction, eThrowPacketType::GatewayToGame};

    // Decides which of the texts below count. A memo needs both the name and actionParam, while an
    // action on all needs no name.
    eFriendActionType actionType{};
    // Null or empty where the action is on all.
    Text targetCharName;
    // The text of a memo.
    Text actionParam;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_FriendAction::actionType);
        member(2, "targetCharName", &CS_FriendAction::targetCharName);
        member(3, "actionParam", &CS_FriendAction::actionParam);
    }
};

struct SC_FriendAction {
    static constexpr PacketInfo Info{ePacketId::SC_FriendAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // With targetCharName this tells which action is answered. The changed entry is not part of
    // the reply.
    eFriendActionType actionType{};
    Text targetCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_FriendAction::result);
        member(2, "actionType", &SC_FriendAction::actionType);
        member(3, "targetCharName", &SC_FriendAction::targetCharName);
    }
};

struct SC_FriendInfoNotify {
    static constexpr PacketInfo Info{ePacketId::SC_FriendInfoNotify, eThrowPacketType::GameToGateway};

    std::vector<FriendInfoPacket> friendInfoList;
    // Read this before the list: it decides how the entries are to be taken, and whether
    // targetCharName has a meaning. Friends and pending requests use the same struct, so the
    // entries alone don't tell.
    eFriendInfoType friendInfoType{};
    // With Sync, whom the change was done to: if that is the friend, the player did it.
    Text targetCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "friendInfoList", &SC_FriendInfoNotify::friendInfoList);
        member(2, "friendInfoType", &SC_FriendInfoNotify::friendInfoType);
        member(3, "targetCharName", &SC_FriendInfoNotify::targetCharName);
    }
};

struct CS_FriendSummon {
    static constexpr PacketInfo Info{ePacketId::CS_FriendSummon, eThrowPacketType::GatewayToGame};

    // An id and not a name, so the caller needs the FriendInfoPacket of the friend and can't work
    // from typed text alone.
    int64_t targetCharId = 0;
    Text callMessage;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "targetCharId", &CS_FriendSummon::targetCharId);
        member(2, "callMessage", &CS_FriendSummon::callMessage);
    }
};

struct SC_FriendSummon {
    static constexpr PacketInfo Info{ePacketId::SC_FriendSummon, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Separate from result, as a summons can go through without an error and still be declined.
    // Check both. It starts as false, so acceptance has to be set.
    bool isAccept = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_FriendSummon::result);
        member(2, "isAccept", &SC_FriendSummon::isAccept);
    }
};

struct SC_FriendSummonNotify {
    static constexpr PacketInfo Info{ePacketId::SC_FriendSummonNotify, eThrowPacketType::GameToGateway};

    // The one who is called, while reqCharId is the one who calls. Just the caller comes with a
    // name, so a prompt can be shown without looking that character up.
    int64_t targetId = 0;
    int64_t reqCharId = 0;
    Text reqCharName;
    Text callMessage;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "targetId", &SC_FriendSummonNotify::targetId);
        member(2, "reqCharId", &SC_FriendSummonNotify::reqCharId);
        member(3, "reqCharName", &SC_FriendSummonNotify::reqCharName);
        member(4, "callMessage", &SC_FriendSummonNotify::callMessage);
    }
};

}
