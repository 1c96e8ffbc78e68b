/*
 * Carries mail between the client and the game server: listing, sending, reading and acting on
 * mails, and a further pair for mails in the name of the system. MailPacket is the full mail and
 * comes back in the replies to list, send and read. MailActionData is the short form of id and
 * state, which goes out in CS_MailAction and comes back in SC_MailAction for the mails that
 * succeeded. Mail states and types travel as int32_t, so code that compares them with their enums
 * has to convert.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// One mail in full. The sender's name, class, guild name and crest travel inside it, so it can be
// shown without a lookup by fromCharId.
struct MailPacket {
    int64_t mailId = 0;
    int64_t fromCharId = 0;
    Text fromCharName;
    // The sender's eCharacterClass.
    int32_t fromTableId = 0;
    Text fromGuildName;
    int32_t fromCrestId = 0;
    // An eMailState.
    int32_t state = 0;
    Text title;
    Text message;
    // 0: nothing is attached.
    int32_t attachedItemId = 0;
    // Has a meaning only while attachedItemId is not 0. With one id and one count, a mail holds a
    // single kind of item.
    int64_t attachedItemCount = 0;
    // An eMailType.
    int32_t mailType = 0;
    DateTime regDate;
    DateTime expireDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "mailId", &MailPacket::mailId);
        member(2, "fromCharId", &MailPacket::fromCharId);
        member(3, "fromCharName", &MailPacket::fromCharName);
        member(4, "fromTableId", &MailPacket::fromTableId);
        member(5, "fromGuildName", &MailPacket::fromGuildName);
        member(6, "fromCrestId", &MailPacket::fromCrestId);
        member(7, "state", &MailPacket::state);
        member(8, "title", &MailPacket::title);
        member(9, "message", &MailPacket::message);
        member(10, "attachedItemId", &MailPacket::attachedItemId);
        member(11, "attachedItemCount", &MailPacket::attachedItemCount);
        member(12, "mailType", &MailPacket::mailType);
        member(13, "regDate", &MailPacket::regDate);
        member(14, "expireDate", &MailPacket::expireDate);
    }
};

// The state that a mail is to take, or has taken.
struct MailActionData {
    // Ties the entry to the MailPacket with the same mailId; nothing else of the mail is sent
    // again.
    int64_t mailId = 0;
    // An eMailState.
    int32_t state = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "mailId", &MailActionData::mailId);
        member(2, "state", &MailActionData::state);
    }
};

// A mail that goes to a character in the name of the system.
struct MailSystemPacket {
    // The receiver is given by id and by name, whereas CS_MailSend has only a name.
    int64_t receiveUid = 0;
    Text receiveCharName;
    Text fromSystemName;
    Text title;
    Text message;
    // One kind of item and its count, as in MailPacket. CS_MailSend has no such pair, so a
    // player's request cannot name an attachment.
    int32_t attachedItemId = 0;
    int64_t attachedItemCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "receiveUid", &MailSystemPacket::receiveUid);
        member(2, "receiveCharName", &MailSystemPacket::receiveCharName);
        member(3, "fromSystemName", &MailSystemPacket::fromSystemName);
        member(4, "title", &MailSystemPacket::title);
        member(5, "message", &MailSystemPacket::message);
        member(6, "attachedItemId", &MailSystemPacket::attachedItemId);
        member(7, "attachedItemCount", &MailSystemPacket::attachedItemCount);
    }
};

// Asks for the mails of the player. Without members it cannot name a page or a filter.
struct CS_MailList {
    static constexpr PacketInfo Info{ePacketId::CS_MailList, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_MailList {
    static constexpr PacketInfo Info{ePacketId::SC_MailList, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The entries are full MailPackets, with the same fields that SC_MailRead has for a single
    // mail.
    std::vector<MailPacket> mailPacketList;
    // How many the player has sent today, to characters and to guilds.
    int32_t dailyMailCount = 0;
    int32_t dailyGuildMailCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_MailList::result);
        member(2, "mailPacketList", &SC_MailList::mailPacketList);
        member(3, "dailyMailCount", &SC_MailList::dailyMailCount);
        member(4, "dailyGuildMailCount", &SC_MailList::dailyGuildMailCount);
    }
};

struct CS_MailSend {
    static constexpr PacketInfo Info{ePacketId::CS_MailSend, eThrowPacketType::GatewayToGame};

    // The mail goes to one of these two, by its type. The other is empty.
    Text receiveName;
    // mailType decides whether this name or receiveName counts, so whoever fills the request must
    // set the type and the matching name together.
    Text guildName;
    Text title;
    Text message;
    // An eMailType.
    int32_t mailType = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "receiveName", &CS_MailSend::receiveName);
        member(2, "guildName", &CS_MailSend::guildName);
        member(3, "title", &CS_MailSend::title);
        member(4, "message", &CS_MailSend::message);
        // The number is written out and not counted from the order of the calls, so the jump from
        // 4 to 8 is allowed. Closing the gap would change what a visitor is told about this
        // member.
        member(8, "mailType", &CS_MailSend::mailType);
    }
};

struct SC_MailSend {
    static constexpr PacketInfo Info{ePacketId::SC_MailSend, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // A list, although one request describes a single mail. A reader has to loop over it and be
    // ready for none or several.
    std::vector<MailPacket> mailList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_MailSend::result);
        member(2, "mailList", &SC_MailSend::mailList);
    }
};

struct CS_MailRead {
    static constexpr PacketInfo Info{ePacketId::CS_MailRead, eThrowPacketType::GatewayToGame};

    int64_t mailId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "mailId", &CS_MailRead::mailId);
    }
};

struct SC_MailRead {
    static constexpr PacketInfo Info{ePacketId::SC_MailRead, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The whole mail, state included, so the client can replace the entry that has the same
    // mailId.
    MailPacket mailPacketData;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_MailRead::result);
        member(2, "mailPacketData", &SC_MailRead::mailPacketData);
    }
};

struct CS_MailAction {
    static constexpr PacketInfo Info{ePacketId::CS_MailAction, eThrowPacketType::GatewayToGame};

    // Each entry has its own state, so one request can ask for different changes to different
    // mails.
    std::vector<MailActionData> actionList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionList", &CS_MailAction::actionList);
    }
};

struct SC_MailAction {
    static constexpr PacketInfo Info{ePacketId::SC_MailAction, eThrowPacketType::GameToGateway};

    // The reply splits the request by outcome. If mails 5, 6 and 7 are acted on and 6 fails, 5 and
    // 7 stand here with the state they have taken, and failedMailIds holds 6.
    std::vector<MailActionData> successMailList;
    std::vector<int64_t> failedMailIds;
    // Comes last here, with number 3, while the other replies about the player's mail have it
    // first with number 1.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "successMailList", &SC_MailAction::successMailList);
        member(2, "failedMailIds", &SC_MailAction::failedMailIds);
        member(3, "result", &SC_MailAction::result);
    }
};

// For the administration's tools, not for the game.
struct CS_Web_SystemMailSend {
    // Only the id is given, so throwType keeps its default None, unlike in the mail messages
    // between gateway and game.
    static constexpr PacketInfo Info{ePacketId::CS_Web_SystemMailSend};

    // The reply has a requestKey as well, so a caller with several requests under way can pair
    // each answer with its request.
    int64_t requestKey = 0;
    // An eMailType.
    int32_t mailType = 0;
    // One mailType holds for the whole list, while receiver, texts and attachment are set for each
    // entry. Mails of two types need two requests.
    std::vector<MailSystemPacket> mailList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "requestKey", &CS_Web_SystemMailSend::requestKey);
        member(2, "mailType", &CS_Web_SystemMailSend::mailType);
        member(3, "mailList", &CS_Web_SystemMailSend::mailList);
    }
};

struct SC_Web_SystemMailSend {
    static constexpr PacketInfo Info{ePacketId::SC_Web_SystemMailSend};

    int64_t requestKey = 0;
    int64_t orderIdx = 0;
    ePacketCommonResult result{};
    std::vector<int64_t> failedMailIds;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "requestKey", &SC_Web_SystemMailSend::requestKey);
        member(2, "orderIdx", &SC_Web_SystemMailSend::orderIdx);
        member(3, "result", &SC_Web_SystemMailSend::result);
        member(4, "failedMailIds", &SC_Web_SystemMailSend::failedMailIds);
    }
};

}
