/*
 * Describes the messages by which a session ends or pauses and an account is given up, with
 * records for sanctions. Each type lists its fields in a static Members, which hands a visitor a
 * number, a name and a pointer to member for each; it needs no object, so one list can serve for
 * reading as well as writing. Types with an Info are packets with an id of their own, the others
 * have none. Leaving runs through three pairs of request and reply: reserve, then confirm or
 * cancel.
 */
#pragma once

#include <cstdint>
#include <optional>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Account.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// No message carries it.
struct AccountPacket {
    int64_t uId = 0;
    Text loginId;
    // Empty when there is no such time, which a plain DateTime could not tell.
    std::optional<DateTime> reserveLeaveTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &AccountPacket::uId);
        member(2, "loginId", &AccountPacket::loginId);
        member(3, "reserveLeaveTime", &AccountPacket::reserveLeaveTime);
    }
};

// A sanction on a user, as the servers' administration passes it on.
struct UserBlockInfo {
    int64_t uid = 0;
    UserBlockType userBlockType{};
    int32_t worldNo = 0;
    Text blockReason;
    DateTime blockUntil;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uid", &UserBlockInfo::uid);
        member(2, "userBlockType", &UserBlockInfo::userBlockType);
        member(3, "worldNo", &UserBlockInfo::worldNo);
        member(4, "blockReason", &UserBlockInfo::blockReason);
        member(5, "blockUntil", &UserBlockInfo::blockUntil);
    }
};

// Lifts such a sanction.
struct UserBlockDeleteInfo {
    // The same three fields and numbers as at the head of UserBlockInfo; a reason and an end are
    // not needed to name the sanction.
    int64_t uid = 0;
    UserBlockType userBlockType{};
    int32_t worldNo = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uid", &UserBlockDeleteInfo::uid);
        member(2, "userBlockType", &UserBlockDeleteInfo::userBlockType);
        member(3, "worldNo", &UserBlockDeleteInfo::worldNo);
    }
};

// Has no reply.
struct CS_Logout {
    static constexpr PacketInfo Info{ePacketId::CS_Logout};

    eUserLogoutType userLogoutType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "userLogoutType", &CS_Logout::userLogoutType);
    }
};

// The app has been paused. Neither this nor CS_ForegroundApp has a reply.
struct CS_BackgroundApp {
    static constexpr PacketInfo Info{ePacketId::CS_BackgroundApp};

    // Without members the id is the whole message. The empty function remains so that code which
    // visits a packet's fields compiles for this type too.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct CS_ForegroundApp {
    static constexpr PacketInfo Info{ePacketId::CS_ForegroundApp};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_UserKick {
    // The only message here whose Info names a direction; the others leave it to the default of
    // PacketInfo.
    static constexpr PacketInfo Info{ePacketId::SC_Userkick, eThrowPacketType::GameToGateway};

    int64_t targetUid = 0;
    // Shown if the type of the kick has no text of its own.
    Text notifyMessage;
    eUserKickType userKickType{};
    eUserLogoutType userLogoutType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "targetUid", &SC_UserKick::targetUid);
        member(2, "notifyMessage", &SC_UserKick::notifyMessage);
        member(3, "userKickType", &SC_UserKick::userKickType);
        member(4, "userLogoutType", &SC_UserKick::userLogoutType);
    }
};

// Leaving deletes the account. It is reserved first and can be cancelled; once a waiting time is over, the player can
// confirm it.
struct CS_ReserveLeaveAccount {
    static constexpr PacketInfo Info{ePacketId::CS_ReserveLeaveAccount};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_ReserveLeaveAccount {
    static constexpr PacketInfo Info{ePacketId::SC_ReserveLeaveAccount};

    ePacketCommonResult result{};
    // Not optional, so there is a value here even if the request failed; only `result` tells the
    // two apart.
    DateTime reserveTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ReserveLeaveAccount::result);
        member(2, "reserveTime", &SC_ReserveLeaveAccount::reserveTime);
    }
};

// Names no account, like the requests to reserve and to cancel, so the receiver must know from
// elsewhere whose it is.
struct CS_ConfirmLeaveAccount {
    static constexpr PacketInfo Info{ePacketId::CS_ConfirmLeaveAccount};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// Holds no more than the outcome; the time came with the reply to the reservation.
struct SC_ConfirmLeaveAccount {
    static constexpr PacketInfo Info{ePacketId::SC_ConfirmLeaveAccount};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ConfirmLeaveAccount::result);
    }
};

struct CS_CancelLeaveAccount {
    static constexpr PacketInfo Info{ePacketId::CS_CancelLeaveAccount};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_CancelLeaveAccount {
    static constexpr PacketInfo Info{ePacketId::SC_CancelLeaveAccount};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_CancelLeaveAccount::result);
    }
};

}
