/*
 * Keeps the player's watch list in step with the server: characters are watched, given a memo, and
 * announced when they come online. Requests name their target by targetCharName, and the replies
 * carry an ObservationInfoPacket with the charId. SC_ObservationInfoNotify brings entries in bulk.
 * The notice of a connection has only an id, so the client needs the list it was given before to
 * show who it is.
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

// A character on the watch list: the player is warned when it comes online.
struct ObservationInfoPacket {
    // The key that connectCharId of SC_ObservationConnectNotify refers to.
    int64_t charId = 0;
    Text charName;
    // Its row in CharacterBase.
    int32_t charTableId = 0;
    Text memo;
    // The state at the time the entry was sent. Since nothing is sent when a character leaves, a
    // stored true can be out of date.
    bool isConnected = false;
    DateTime regDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &ObservationInfoPacket::charId);
        member(2, "charName", &ObservationInfoPacket::charName);
        member(3, "charTableId", &ObservationInfoPacket::charTableId);
        member(4, "memo", &ObservationInfoPacket::memo);
        member(5, "isConnected", &ObservationInfoPacket::isConnected);
        member(6, "regDate", &ObservationInfoPacket::regDate);
    }
};

struct CS_ObservationAction {
    static constexpr PacketInfo Info{ePacketId::CS_ObservationAction, eThrowPacketType::GatewayToGame};

    eObservationActionType actionType{};
    // A name is enough for the request; the charId comes with observationInfo in the reply.
    Text targetCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_ObservationAction::actionType);
        member(2, "targetCharName", &CS_ObservationAction::targetCharName);
    }
};

struct SC_ObservationAction {
    static constexpr PacketInfo Info{ePacketId::SC_ObservationAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eObservationActionType actionType{};
    // Read it together with result: unless the sender fills it, it keeps its defaults, such as a
    // charId of 0.
    ObservationInfoPacket observationInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ObservationAction::result);
        member(2, "actionType", &SC_ObservationAction::actionType);
        member(3, "observationInfo", &SC_ObservationAction::observationInfo);
    }
};

struct CS_ObservationMemo {
    static constexpr PacketInfo Info{ePacketId::CS_ObservationMemo, eThrowPacketType::GatewayToGame};

    Text targetCharName;
    Text memo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "targetCharName", &CS_ObservationMemo::targetCharName);
        member(2, "memo", &CS_ObservationMemo::memo);
    }
};

struct SC_ObservationMemo {
    static constexpr PacketInfo Info{ePacketId::SC_ObservationMemo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The whole entry and not just the memo, so the client can replace its own entry with the same
    // charId.
    ObservationInfoPacket observationInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ObservationMemo::result);
        member(2, "observationInfo", &SC_ObservationMemo::observationInfo);
    }
};

struct SC_ObservationInfoNotify {
    static constexpr PacketInfo Info{ePacketId::SC_ObservationInfoNotify, eThrowPacketType::GameToGateway};

    // With InfoAll the whole list.
    std::vector<ObservationInfoPacket> observationInfoList;
    // Decides how the list is to be taken. With InfoAll a character that is missing from it is no
    // longer watched; with another type its absence does not say so.
    eObservationActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "observationInfoList", &SC_ObservationInfoNotify::observationInfoList);
        // The type comes after the list that it qualifies, so the message has to be read in full
        // before the list is applied.
        member(2, "actionType", &SC_ObservationInfoNotify::actionType);
    }
};

// A watched character has come online. There is no notice when one leaves.
struct SC_ObservationConnectNotify {
    static constexpr PacketInfo Info{ePacketId::SC_ObservationConnectNotify, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The name and the memo are found by comparing this with charId in the list the client holds.
    int64_t connectCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ObservationConnectNotify::result);
        member(2, "connectCharId", &SC_ObservationConnectNotify::connectCharId);
    }
};

}
