/*
 * Describes the messages that pass between gateway and game about notices, cinemas, event actions,
 * weather and timed zone events. Each packet pairs a static Info, which holds its id and
 * direction, with a Members function that hands a visitor the number, name and member pointer of
 * each field. Code that walks a packet can thus be written once, as a visitor, and not per struct.
 * The structs are plain data and check nothing, and a field left out of Members stays unseen by
 * visitors.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// Not a packet itself, hence no Info: it travels as an element of SC_NotifyMessage::msgList.
struct NotifyMessageInfo {
    // Id of a row of SystemMessageData.
    int32_t systemMessageId = 0;
    // For {0}, {1} and so on in the message. "!3!12" stands for area 12 of zone 3, "#5001#7" for item 5001 enchanted to
    // level 7, "%Craft" for the name of that feature, and a blank in the first place for a hidden name.
    std::vector<std::string> paramList;

    // Needs no object, since it passes pointers to members that a visitor can apply to an instance
    // of its own. The visitor is called by name, as an lvalue, and is not forwarded, because the
    // same one takes both calls.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "systemMessageId", &NotifyMessageInfo::systemMessageId);
        member(2, "paramList", &NotifyMessageInfo::paramList);
    }
};

// Shows a system message, a text of its own, or both.
struct SC_SystemMessage {
    static constexpr PacketInfo Info{ePacketId::SC_SystemMessage, eThrowPacketType::GameToGateway};

    // 0 if there is none.
    int32_t systemMessageId = 0;
    Text notifyMessage;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Both fields are visited whichever of them is in use: for a message with only a text of
        // its own, the first call still leads to the id 0.
        member(1, "systemMessageId", &SC_SystemMessage::systemMessageId);
        member(2, "notifyMessage", &SC_SystemMessage::notifyMessage);
    }
};

struct SC_NotifyMessage {
    static constexpr PacketInfo Info{ePacketId::SC_NotifyMessage, eThrowPacketType::GameToGateway};

    // Each entry carries its own parameters, so {0} in one message is not filled from another.
    // Empty until entries are added.
    std::vector<NotifyMessageInfo> msgList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "msgList", &SC_NotifyMessage::msgList);
    }
};

// Never sent.
struct CS_CinemaEnd {
    static constexpr PacketInfo Info{ePacketId::CS_CinemaEnd, eThrowPacketType::GatewayToGame};

    int32_t cinemaId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "cinemaId", &CS_CinemaEnd::cinemaId);
    }
};

struct SC_CinemaStart {
    static constexpr PacketInfo Info{ePacketId::SC_CinemaStart, eThrowPacketType::GameToGateway};

    int32_t cinemaId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "cinemaId", &SC_CinemaStart::cinemaId);
    }
};

// Never sent.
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

    // The braces value-initialize the field, so a new packet does not start with an indeterminate
    // result.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_EventAction::result);
    }
};

struct SC_AreaWeatherNotify {
    static constexpr PacketInfo Info{ePacketId::SC_AreaWeatherNotify, eThrowPacketType::GameToGateway};

    eWeatherType weatherType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "weatherType", &SC_AreaWeatherNotify::weatherType);
    }
};

struct SC_ZoneTimeAttackStart {
    static constexpr PacketInfo Info{ePacketId::SC_ZoneTimeAttackStart, eThrowPacketType::GameToGateway};

    // Two points in time and not a start and a length: the length is the difference between them.
    DateTime startTime;
    DateTime endTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "startTime", &SC_ZoneTimeAttackStart::startTime);
        member(2, "endTime", &SC_ZoneTimeAttackStart::endTime);
    }
};

struct SC_ZoneDropEventNotify {
    static constexpr PacketInfo Info{ePacketId::SC_ZoneDropEventNotify, eThrowPacketType::GameToGateway};

    // The same packet type serves for both values of isStart. That flag defaults to false, so a
    // sender has to set it to announce a start.
    int32_t eventId = 0;
    bool isStart = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &SC_ZoneDropEventNotify::eventId);
        member(2, "isStart", &SC_ZoneDropEventNotify::isStart);
    }
};

}
