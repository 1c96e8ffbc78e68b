/*
 * Defines the packets of bots: login, commands, teleports, error texts and counts of what the bots
 * are doing. Each packet is plain data with an Info that holds its id and a static Members that
 * hands a visitor the number, name and member pointer of its fields, so one visitor can walk
 * packets of different kinds without needing an instance. Info is given an id alone here, which
 * leaves the rest of PacketInfo at its defaults.
 */
#pragma once

#include <cstdint>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Bot.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/Text.h"

// Bots are clients that play by themselves. The game has no use for these.
namespace vanta {

struct CS_BotLogin {
    static constexpr PacketInfo Info{ePacketId::CS_BotLogin};

    int32_t processId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "processId", &CS_BotLogin::processId);
    }
};

struct SC_BotLogin {
    static constexpr PacketInfo Info{ePacketId::SC_BotLogin};

    ePacketCommonResult result{};
    int32_t processId = 0;

    // Calls the same visitor object once per field, in order, so it can keep state between calls.
    // Its call operator has to accept member pointers of different types: here one to
    // ePacketCommonResult, then one to int32_t.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_BotLogin::result);
        // Number 2 here but 1 in CS_BotLogin, because result comes first: a number holds within
        // its own packet only.
        member(2, "processId", &SC_BotLogin::processId);
    }
};

struct SC_BotCommand {
    static constexpr PacketInfo Info{ePacketId::SC_BotCommand};

    eBotCommand cmd{};
    int32_t botCount = 0;
    Text ServerIp;
    int32_t ServerPort = 0;
    Text CommandText;
    Text CharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "cmd", &SC_BotCommand::cmd);
        member(2, "botCount", &SC_BotCommand::botCount);
        member(3, "ServerIp", &SC_BotCommand::ServerIp);
        member(4, "ServerPort", &SC_BotCommand::ServerPort);
        member(5, "CommandText", &SC_BotCommand::CommandText);
        member(6, "CharName", &SC_BotCommand::CharName);
    }
};

struct SC_BotTeleport {
    static constexpr PacketInfo Info{ePacketId::SC_BotTeleport};

    // The same enum as in SC_BotCommand, so cmd alone does not tell the two layouts apart; the
    // packet id does.
    eBotCommand cmd{};
    int32_t teleportId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "cmd", &SC_BotTeleport::cmd);
        member(2, "teleportId", &SC_BotTeleport::teleportId);
    }
};

struct CS_BotError {
    static constexpr PacketInfo Info{ePacketId::CS_BotError};

    Text errorMessage;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "errorMessage", &CS_BotError::errorMessage);
    }
};

// The answer to SC_BotConcurrentCount, with the usual roles reversed: the server asks with
// requestDate alone, and the answer repeats it beside a result and the counts.
struct CS_BotConcurrentCount {
    static constexpr PacketInfo Info{ePacketId::CS_BotConcurrentCount};

    int32_t botIdx = 0;
    int64_t requestDate = 0;
    ePacketCommonResult result{};
    int32_t loginCount = 0;
    int32_t selectServerGroupCount = 0;
    int32_t createCharacterCount = 0;
    int32_t selectCharacterCount = 0;
    int32_t zoneEnterCount = 0;
    int32_t zoneActiveCount = 0;
    int32_t zoneMoveCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "botIdx", &CS_BotConcurrentCount::botIdx);
        member(2, "requestDate", &CS_BotConcurrentCount::requestDate);
        member(3, "result", &CS_BotConcurrentCount::result);
        member(4, "loginCount", &CS_BotConcurrentCount::loginCount);
        member(5, "selectServerGroupCount", &CS_BotConcurrentCount::selectServerGroupCount);
        member(6, "createCharacterCount", &CS_BotConcurrentCount::createCharacterCount);
        member(7, "selectCharacterCount", &CS_BotConcurrentCount::selectCharacterCount);
        member(8, "zoneEnterCount", &CS_BotConcurrentCount::zoneEnterCount);
        member(9, "zoneActiveCount", &CS_BotConcurrentCount::zoneActiveCount);
        member(10, "zoneMoveCount", &CS_BotConcurrentCount::zoneMoveCount);
    }
};

struct SC_BotConcurrentCount {
    static constexpr PacketInfo Info{ePacketId::SC_BotConcurrentCount};

    // Keep its type the same as in CS_BotConcurrentCount, so that the value can come back
    // unchanged and tie the counts to their request.
    int64_t requestDate = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "requestDate", &SC_BotConcurrentCount::requestDate);
    }
};

}
