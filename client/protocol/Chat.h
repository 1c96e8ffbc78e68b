/*
 * Carries chat over two routes, along with the filters, reports and blocks that belong to it. For
 * the chat server, the client first gets a key, token and id with CS_GetChattingServerInfo, logs
 * in with them through CS_LoginChattingServer, and then sends CS_Chatting; nearby talk uses
 * CS_ChattingNear, which is marked GatewayToGame and needs none of these. Both routes share
 * ChatInfoPacket, so a change to it affects both. The display filter is likewise sent once per
 * route, and the two have to be kept in step.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Chat.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Ranking.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// One line of chat. The sender fills in the members up to the icon, the server the others.
struct ChatInfoPacket {
    // Like the other enums here it starts at the value zero, whichever enumerator that is, so a
    // sender has to set it to get a certain type.
    eChattingType type{};
    Text context;
    Text targetName;
    eRankingGradeType rankingGradeType{};
    eChatSubType subType{};
    // The crest of the sender's guild.
    int32_t IconNum = 0;
    // Comes from the server, so a line that the client has just written has 0 here. A report needs
    // the number from the delivered line.
    int32_t idx = 0;
    Text senderName;
    // 64 bits wide, unlike chatCharId in the report packets, which cannot hold every value of it.
    int64_t senderCharId = 0;
    int64_t guildId = 0;
    Text guildName;
    DateTime regDate;
    uint64_t relationFilter = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &ChatInfoPacket::type);
        member(2, "context", &ChatInfoPacket::context);
        member(3, "targetName", &ChatInfoPacket::targetName);
        member(4, "rankingGradeType", &ChatInfoPacket::rankingGradeType);
        member(5, "subType", &ChatInfoPacket::subType);
        member(6, "IconNum", &ChatInfoPacket::IconNum);
        // The numbers jump from 6 to 11 where the server's members begin, and again before 17 and
        // 99. They are given by hand and do not follow from the order of declaration, so a new
        // member must take an unused number and leave the others as they are.
        member(11, "idx", &ChatInfoPacket::idx);
        member(12, "senderName", &ChatInfoPacket::senderName);
        member(13, "senderCharId", &ChatInfoPacket::senderCharId);
        member(14, "guildId", &ChatInfoPacket::guildId);
        member(15, "guildName", &ChatInfoPacket::guildName);
        member(17, "regDate", &ChatInfoPacket::regDate);
        member(99, "relationFilter", &ChatInfoPacket::relationFilter);
    }
};

// A character whom the player has blocked in chat, or blocks no longer.
struct UserChatBlockPacket {
    int64_t charId = 0;
    Text charName;
    // Separates a new block from one that has been lifted; charId and charName look the same in
    // both cases.
    eChatUserDirtyFlag dirtyFlag{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Numbering starts at 3, not 1. Do not close the gap, as both sides have to agree on the
        // numbers.
        member(3, "charId", &UserChatBlockPacket::charId);
        member(4, "charName", &UserChatBlockPacket::charName);
        member(5, "dirtyFlag", &UserChatBlockPacket::dirtyFlag);
    }
};

struct CS_GetChattingServerInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GetChattingServerInfo};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_GetChattingServerInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GetChattingServerInfo};

    ePacketCommonResult result{};
    // In Base64: "HOST:PORT," and more. Key, token and id are handed to the chat server unchanged.
    Text sessionKey;
    // Goes back in CS_LoginChattingServer, so type and width must stay equal in both packets. The
    // same holds for serverId.
    int64_t token = 0;
    int32_t serverId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetChattingServerInfo::result);
        member(2, "sessionKey", &SC_GetChattingServerInfo::sessionKey);
        member(3, "token", &SC_GetChattingServerInfo::token);
        member(4, "serverId", &SC_GetChattingServerInfo::serverId);
    }
};

struct CS_LoginChattingServer {
    static constexpr PacketInfo Info{ePacketId::CS_LoginChattingServer};

    // Has to be sent because the chat server is reached separately from the game server;
    // sessionKey, token and serverId then go along as they were received.
    int64_t uId = 0;
    Text sessionKey;
    // Bits of eChatDisplayFilter.
    uint64_t filter = 0;
    int64_t token = 0;
    int32_t serverId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &CS_LoginChattingServer::uId);
        member(2, "sessionKey", &CS_LoginChattingServer::sessionKey);
        member(3, "filter", &CS_LoginChattingServer::filter);
        // Number 4 here but 3 in SC_GetChattingServerInfo, since filter sits in between. Copy the
        // values member by member, not by number.
        member(4, "token", &CS_LoginChattingServer::token);
        member(5, "serverId", &CS_LoginChattingServer::serverId);
    }
};

struct SC_LoginChattingServer {
    static constexpr PacketInfo Info{ePacketId::SC_LoginChattingServer};

    // The only content of the reply, so wait for it before sending CS_Chatting on this connection.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_LoginChattingServer::result);
    }
};

// What is said nearby goes through the game server, all else through the chat server.
struct CS_Chatting {
    static constexpr PacketInfo Info{ePacketId::CS_Chatting};

    ChatInfoPacket chatInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "chatInfo", &CS_Chatting::chatInfo);
    }
};

// The reply to the player's own line; also delivers the lines of others.
struct SC_Chatting {
    static constexpr PacketInfo Info{ePacketId::SC_Chatting};

    ePacketCommonResult result{};
    // Until the player may chat again, after ChatBlockUser and ChatCountLimitOver.
    int32_t remainLimitSecond = 0;
    // With result it serves two purposes: for the player's own line it brings back what the server
    // has added, such as idx and regDate, and for the lines of others it is the message itself.
    ChatInfoPacket chatInfo;
    Text blockReason;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Chatting::result);
        member(2, "remainLimitSecond", &SC_Chatting::remainLimitSecond);
        member(3, "chatInfo", &SC_Chatting::chatInfo);
        member(4, "blockReason", &SC_Chatting::blockReason);
    }
};

// The chat server filters by it. CS_ChangeNearFilter informs the game server, for what is said nearby.
struct CS_ChangeDisplayFilter {
    static constexpr PacketInfo Info{ePacketId::CS_ChangeDisplayFilter};

    // Present here but not in CS_ChangeNearFilter, which otherwise carries the same value. Code
    // that sends both has to fill it in for this one only.
    int64_t uId = 0;
    // Bits of eChatDisplayFilter.
    uint64_t filter = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &CS_ChangeDisplayFilter::uId);
        member(2, "filter", &CS_ChangeDisplayFilter::filter);
    }
};

struct SC_ChangeDisplayFilter {
    static constexpr PacketInfo Info{ePacketId::SC_ChangeDisplayFilter};

    // Does not repeat the filter, so the client has to remember what it asked for in order to keep
    // or undo the change.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ChangeDisplayFilter::result);
    }
};

// Has the same content as CS_Chatting, but an id of its own and a route from gateway to game, so
// the choice of packet decides which server gets the line.
struct CS_ChattingNear {
    static constexpr PacketInfo Info{ePacketId::CS_ChattingNear, eThrowPacketType::GatewayToGame};

    ChatInfoPacket chatInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "chatInfo", &CS_ChattingNear::chatInfo);
    }
};

// The reply to the player's own line; also delivers the lines of others.
struct SC_ChattingNear {
    // Its fields and numbers match those of SC_Chatting, which lets the client handle both in the
    // same way. A change to one should be made to the other as well.
    static constexpr PacketInfo Info{ePacketId::SC_ChattingNear, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Until the player may chat again, after ChatBlockUser and ChatCountLimitOver.
    int32_t remainLimitSecond = 0;
    ChatInfoPacket chatInfo;
    Text blockReason;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ChattingNear::result);
        member(2, "remainLimitSecond", &SC_ChattingNear::remainLimitSecond);
        member(3, "chatInfo", &SC_ChattingNear::chatInfo);
        member(4, "blockReason", &SC_ChattingNear::blockReason);
    }
};

struct CS_ChangeNearFilter {
    static constexpr PacketInfo Info{ePacketId::CS_ChangeNearFilter, eThrowPacketType::GatewayToGame};

    // Bits of eChatDisplayFilter.
    uint64_t filter = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "filter", &CS_ChangeNearFilter::filter);
    }
};

struct SC_ChangeNearFilter {
    static constexpr PacketInfo Info{ePacketId::SC_ChangeNearFilter, eThrowPacketType::GameToGateway};

    // Confirms the nearby filter alone. SC_ChangeDisplayFilter answers for the chat server, so one
    // of the two changes can succeed while the other fails.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ChangeNearFilter::result);
    }
};

struct CS_ChattingReport {
    static constexpr PacketInfo Info{ePacketId::CS_ChattingReport};

    // The idx of the line.
    int32_t reportChatIdx = 0;
    // Stays 0: the name identifies the character.
    int32_t chatCharId = 0;
    // Together with reportChatIdx this is what points to the speaker, so it must be filled in even
    // though an id field stands next to it.
    Text chatCharName;
    // The text of the line travels with the report, beside its number.
    Text context;
    // Bits of eChatReportFlag.
    int32_t flag = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "reportChatIdx", &CS_ChattingReport::reportChatIdx);
        member(2, "chatCharId", &CS_ChattingReport::chatCharId);
        member(3, "chatCharName", &CS_ChattingReport::chatCharName);
        member(4, "context", &CS_ChattingReport::context);
        member(5, "flag", &CS_ChattingReport::flag);
    }
};

struct SC_ChattingReport {
    static constexpr PacketInfo Info{ePacketId::SC_ChattingReport};

    ePacketCommonResult result{};
    // Spelled differently from reportChatIdx in the request. The string in Members has the same
    // spelling as the member, so renaming one means renaming the other.
    int32_t reportCharIdx = 0;
    int32_t chatCharId = 0;
    Text chatCharName;
    int32_t flag = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ChattingReport::result);
        member(2, "reportCharIdx", &SC_ChattingReport::reportCharIdx);
        // The numbers are one higher than in the request because result takes 1, and they skip
        // nothing for context, which is not sent back: flag is 5 in both packets.
        member(3, "chatCharId", &SC_ChattingReport::chatCharId);
        member(4, "chatCharName", &SC_ChattingReport::chatCharName);
        member(5, "flag", &SC_ChattingReport::flag);
    }
};

struct CS_ChatBlockAction {
    static constexpr PacketInfo Info{ePacketId::CS_ChatBlockAction, eThrowPacketType::GatewayToGame};

    // Decides whether targetCharName matters: InfoAll asks for the whole list, while other actions
    // concern the character of that name.
    eChatBlockActionType actionType{};
    // Empty, not null, for InfoAll.
    Text targetCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_ChatBlockAction::actionType);
        member(2, "targetCharName", &CS_ChatBlockAction::targetCharName);
    }
};

struct SC_ChatBlockAction {
    static constexpr PacketInfo Info{ePacketId::SC_ChatBlockAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // With InfoAll the whole list, else what has changed.
    std::vector<UserChatBlockPacket> resultList;
    // Needed to read resultList correctly. An empty list means that nobody is blocked with
    // InfoAll, but only that nothing has changed with another action; a list of two replaces the
    // client's list in the first case and updates two entries in the second.
    eChatBlockActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ChatBlockAction::result);
        member(2, "resultList", &SC_ChatBlockAction::resultList);
        // Visited after resultList, so apply the list only once the whole packet has been read,
        // not while its entries arrive.
        member(3, "actionType", &SC_ChatBlockAction::actionType);
    }
};

}
