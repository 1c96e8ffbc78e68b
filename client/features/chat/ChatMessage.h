#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Chat.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Ranking.h"
#include "engine/base/DateTime.h"

namespace vanta {

struct ChatInfoPacket;

// One line of chat. Texts and names are as their writers typed them, so whoever shows them uses PlainText.
struct ChatMessage {
    // Success, or CannotWhisperBlockCharacter for a whisper that its addressee does not see.
    ePacketCommonResult result{};
    // The server's number for the line; 0 if the client has made it.
    int32_t chatIndex = 0;
    eChattingType type{};
    int64_t senderCID = 0;
    std::string senderName;
    // Of a whisper.
    std::string targetName;
    std::string message;
    // Of the server, or of the device for a line that the client has made.
    DateTime date;
    eRankingGradeType rankingGradeType{};
    uint64_t relationFilter = 0;
    // Of the sender's guild.
    int32_t crestId = 0;
    int64_t guildId = 0;
    std::string guildName;
    eChatSubType subType{};
    // The client has made it: it may hold markup, and has no sender whose menu could open.
    bool isCustomMsg = false;
    // The player has greeted the member of the guild whom it announces. Only known to the list that shows the line.
    bool isGreeted = false;

    ChatMessage() = default;
    ChatMessage(const ChatInfoPacket& line, ePacketCommonResult result);

    // False outside of zones.
    bool SenderIsMe() const;
    // Whom a whisper goes to or comes from.
    const std::string& WhisperPartner() const { return SenderIsMe() ? targetName : senderName; }
    // Tells that a member of the guild has come online; its text is the client's.
    bool IsMemberNotice() const {
        return type == eChattingType::Guild && subType == eChatSubType::STGuildNotification_Push;
    }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &ChatMessage::result);
        member(2, "chatIndex", &ChatMessage::chatIndex);
        member(3, "type", &ChatMessage::type);
        member(4, "senderCID", &ChatMessage::senderCID);
        member(5, "senderName", &ChatMessage::senderName);
        member(6, "targetName", &ChatMessage::targetName);
        member(7, "message", &ChatMessage::message);
        member(8, "date", &ChatMessage::date);
        member(9, "rankingGradeType", &ChatMessage::rankingGradeType);
        member(10, "relationFilter", &ChatMessage::relationFilter);
        member(11, "crestId", &ChatMessage::crestId);
        member(12, "guildId", &ChatMessage::guildId);
        member(13, "guildName", &ChatMessage::guildName);
        member(14, "subType", &ChatMessage::subType);
        member(15, "isCustomMsg", &ChatMessage::isCustomMsg);
    }
};

// Whom the player whispers with.
struct WhisperTargetInfo {
    // 0, and no grade, until the partner has written.
    int64_t cid = 0;
    std::string name;
    eRankingGradeType rankingGradeType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "cid", &WhisperTargetInfo::cid);
        member(2, "name", &WhisperTargetInfo::name);
        member(3, "rankingGradeType", &WhisperTargetInfo::rankingGradeType);
    }
};

// A conversation, which has at least one line.
struct ChatWhisperData {
    WhisperTargetInfo target;
    // The oldest first.
    std::vector<ChatMessage> msgQueue;
    // When its last line was added, by the device's clock.
    DateTime date;

    const ChatMessage& lastMsg() const { return msgQueue.back(); }
    // Drops the oldest lines beyond `maxLines`, but not this one.
    void SetWhisperData(ChatMessage line, bool isOwn, size_t maxLines);

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "target", &ChatWhisperData::target);
        member(2, "msgQueue", &ChatWhisperData::msgQueue);
        member(3, "date", &ChatWhisperData::date);
    }
};

// A line that the player has prepared.
struct ChatMacroData {
    // Its slot.
    int32_t id = 0;
    std::string msg;
    int32_t iconID = 0;
    int32_t actionID = 0;

    bool IsEmptyData() const { return actionID == 0 && iconID == 0 && msg.empty(); }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &ChatMacroData::id);
        member(2, "msg", &ChatMacroData::msg);
        member(3, "iconID", &ChatMacroData::iconID);
        member(4, "actionID", &ChatMacroData::actionID);
    }
};

}
