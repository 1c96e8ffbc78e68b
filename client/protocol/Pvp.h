/*
 * Defines the messages and records about fights between players. SC_PvpHistoryList brings the
 * player's fights, and the historySerial of one of them is then the key for asking for its
 * details, taunting or taking revenge. The list, taunt and revenge requests are marked Lock and
 * their replies Unlock, so a change to one mark of a pair concerns the other too; the remaining
 * messages have no mark. The two message texts have request and reply pairs of their own.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Pvp.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// No message carries it.
struct PvpPacket {
    Text message_kill;
    Text message_death;
    int32_t point = 0;
    int32_t killCount = 0;
    int32_t deathCount = 0;
    int32_t assistCount = 0;
    // Until then no points are lost.
    DateTime preventTimeToLosePoint;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "message_kill", &PvpPacket::message_kill);
        member(2, "message_death", &PvpPacket::message_death);
        member(3, "point", &PvpPacket::point);
        member(4, "killCount", &PvpPacket::killCount);
        member(5, "deathCount", &PvpPacket::deathCount);
        member(6, "assistCount", &PvpPacket::assistCount);
        member(7, "preventTimeToLosePoint", &PvpPacket::preventTimeToLosePoint);
    }
};

// An item lost in a fight.
struct PvpItemHistoryPacket {
    // There is no field for the owner. In SC_PvpHistoryDetail these entries stand in a list beside
    // the participants, not under one of them.
    int32_t itemId = 0;
    int32_t enchantLevel = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &PvpItemHistoryPacket::itemId);
        member(2, "enchantLevel", &PvpItemHistoryPacket::enchantLevel);
    }
};

// One of the player's fights; name, class and guild are the opponent's.
struct PvpHistoryListPacket {
    // Identifies the fight in later requests: CS_PvpHistoryDetail, CS_PvpHistoryTaunt and
    // CS_PvpHistoryRevenge send this value and nothing else.
    int64_t historySerial = 0;
    DateTime BattleEndTime;
    Text name;
    // An eCharacterClass.
    int32_t classType = 0;
    Text guildName;
    int32_t crestId = 0;
    // Decides how reactionCount is to be read: 2 after a win means two taunts, 2 after a loss
    // means two revenges. That count is unsigned, so test it for 0 before taking one away, or it
    // wraps to 255.
    eBattleResult battleResult{};
    // How many taunts after a win, or revenges after a loss, are left.
    uint8_t reactionCount = 0;

    // Gives the key under a name that does not depend on the field. The serial serves better than
    // the name, which repeats when the player meets the same opponent twice. As a method it is not
    // shown to visitors.
    int64_t ListKey() const { return historySerial; }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "historySerial", &PvpHistoryListPacket::historySerial);
        member(2, "BattleEndTime", &PvpHistoryListPacket::BattleEndTime);
        member(3, "name", &PvpHistoryListPacket::name);
        member(4, "classType", &PvpHistoryListPacket::classType);
        member(5, "guildName", &PvpHistoryListPacket::guildName);
        member(6, "crestId", &PvpHistoryListPacket::crestId);
        member(7, "battleResult", &PvpHistoryListPacket::battleResult);
        member(8, "reactionCount", &PvpHistoryListPacket::reactionCount);
    }
};

// One who took part in a fight.
struct PvpHistoryPacket {
    // Lose: who died. Win: who killed.
    eBattleResult battleResult{};
    // Here name, class and guild belong to this participant, not to the player's opponent as in
    // PvpHistoryListPacket.
    Text name;
    // An eCharacterClass.
    int32_t classType = 0;
    Text guildName;
    int32_t crestId = 0;
    // Counted for each participant, so a share needs the sum over the list: 300 beside 100 is 75
    // percent. Test the sum for 0 before dividing.
    double damage = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "battleResult", &PvpHistoryPacket::battleResult);
        member(2, "name", &PvpHistoryPacket::name);
        member(3, "classType", &PvpHistoryPacket::classType);
        member(4, "guildName", &PvpHistoryPacket::guildName);
        member(5, "crestId", &PvpHistoryPacket::crestId);
        member(6, "damage", &PvpHistoryPacket::damage);
    }
};

// Not in use: what the player says after a fight is kept on the device, and said in the chat.
struct CS_PvpSetKillMessage {
    static constexpr PacketInfo Info{ePacketId::CS_PvpSetKillMessage, eThrowPacketType::GatewayToGame};

    Text message;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "message", &CS_PvpSetKillMessage::message);
    }
};

// Returns a text but no result, so unlike the replies to a taunt or a revenge it has no field to
// report a failure in.
struct SC_PvpSetKillMessage {
    static constexpr PacketInfo Info{ePacketId::SC_PvpSetKillMessage, eThrowPacketType::GameToGateway};

    Text message;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "message", &SC_PvpSetKillMessage::message);
    }
};

// The same shape as CS_PvpSetKillMessage, yet a type of its own, because Info ties each struct to
// one ePacketId.
struct CS_PvpSetDeathMessage {
    static constexpr PacketInfo Info{ePacketId::CS_PvpSetDeathMessage, eThrowPacketType::GatewayToGame};

    Text message;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "message", &CS_PvpSetDeathMessage::message);
    }
};

struct SC_PvpSetDeathMessage {
    static constexpr PacketInfo Info{ePacketId::SC_PvpSetDeathMessage, eThrowPacketType::GameToGateway};

    Text message;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "message", &SC_PvpSetDeathMessage::message);
    }
};

// Has no fields, so no page or range can be asked for.
struct CS_PvpHistoryList {
    static constexpr PacketInfo Info{ePacketId::CS_PvpHistoryList, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_PvpHistoryList {
    static constexpr PacketInfo Info{ePacketId::SC_PvpHistoryList, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    // Use ListKey to tell the entries apart. The list is empty until filled.
    std::vector<PvpHistoryListPacket> historyList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "historyList", &SC_PvpHistoryList::historyList);
    }
};

struct CS_PvpHistoryDetail {
    static constexpr PacketInfo Info{ePacketId::CS_PvpHistoryDetail, eThrowPacketType::GatewayToGame};

    int64_t historySerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "historySerial", &CS_PvpHistoryDetail::historySerial);
    }
};

// Does not repeat the historySerial, so the sender of the request must remember which fight it
// asked about. If details of fights 7 and 8 are requested together, nothing in a reply says which
// one it belongs to.
struct SC_PvpHistoryDetail {
    static constexpr PacketInfo Info{ePacketId::SC_PvpHistoryDetail, eThrowPacketType::GameToGateway};

    std::vector<PvpHistoryPacket> charHistoryList;
    std::vector<PvpItemHistoryPacket> itemHistoryList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charHistoryList", &SC_PvpHistoryDetail::charHistoryList);
        member(2, "itemHistoryList", &SC_PvpHistoryDetail::itemHistoryList);
    }
};

// Belongs to a fight that was won; CS_PvpHistoryRevenge is the counterpart for a loss.
struct CS_PvpHistoryTaunt {
    static constexpr PacketInfo Info{ePacketId::CS_PvpHistoryTaunt, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    int64_t historySerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "historySerial", &CS_PvpHistoryTaunt::historySerial);
    }
};

// The reply to the one who taunts; also sent to the guild and friends of either side.
struct SC_PvpHistoryTaunt {
    // Because guild and friends receive it too, it can arrive when the receiver has sent no
    // request. Code that handles it must go by type and not assume a taunt of its own is pending.
    static constexpr PacketInfo Info{ePacketId::SC_PvpHistoryTaunt, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    ePacketCommonResult result{};
    // For a receiver who took no part, the two names are what identifies the fight, as there is no
    // historySerial.
    Text winnerName;
    Text loserName;
    // The receiver's relation to the fight.
    eTauntTargetType type{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PvpHistoryTaunt::result);
        member(2, "winnerName", &SC_PvpHistoryTaunt::winnerName);
        member(3, "loserName", &SC_PvpHistoryTaunt::loserName);
        member(4, "type", &SC_PvpHistoryTaunt::type);
    }
};

struct CS_PvpHistoryRevenge {
    static constexpr PacketInfo Info{ePacketId::CS_PvpHistoryRevenge, eThrowPacketType::GatewayToGame,
                                     ePacketMark::Lock};

    int64_t historySerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "historySerial", &CS_PvpHistoryRevenge::historySerial);
    }
};

struct SC_PvpHistoryRevenge {
    static constexpr PacketInfo Info{ePacketId::SC_PvpHistoryRevenge, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    // Neither the serial nor the new reactionCount comes with it, so a client that shows how many
    // revenges are left must keep count itself or fetch the list again.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PvpHistoryRevenge::result);
    }
};

}
