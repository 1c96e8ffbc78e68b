/*
 * Looks up a character by name, in two ways that differ in what comes back. CS_SearchCharacterName
 * yields a profile that includes the zone and position, while CS_SearchOfflineCharacterName yields
 * the same identity, level and class with no place at all. Both replies put result first, and
 * their other fields keep zero or empty defaults unless they are filled in.
 */
#pragma once

#include <cstdint>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/Text.h"

namespace vanta {

struct SearchCharacterProfilePacket {
    int64_t uId = 0;
    int64_t charId = 0;
    Text name;
    int32_t level = 0;
    eCharacterClass characterClass{};
    int32_t zoneId = 0;
    // Whole numbers on the ground plane, meaningful only together with zoneId. There is no height,
    // so this is not a complete position like ZelkPositionPacket.
    int32_t posX = 0;
    int32_t posZ = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &SearchCharacterProfilePacket::uId);
        member(2, "charId", &SearchCharacterProfilePacket::charId);
        member(3, "name", &SearchCharacterProfilePacket::name);
        member(4, "level", &SearchCharacterProfilePacket::level);
        member(5, "characterClass", &SearchCharacterProfilePacket::characterClass);
        member(6, "zoneId", &SearchCharacterProfilePacket::zoneId);
        member(7, "posX", &SearchCharacterProfilePacket::posX);
        member(8, "posZ", &SearchCharacterProfilePacket::posZ);
    }
};

struct CS_SearchCharacterName {
    static constexpr PacketInfo Info{ePacketId::CS_SearchCharacterName, eThrowPacketType::GatewayToGame};

    Text findCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "findCharName", &CS_SearchCharacterName::findCharName);
    }
};

struct SC_SearchCharacterName {
    static constexpr PacketInfo Info{ePacketId::SC_SearchCharacterName, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Look at result before using it. A profile that was not filled in has uId 0, the value that
    // ProfilePacket also uses for a character without a player, so a zero id is no clear sign of
    // failure.
    SearchCharacterProfilePacket profile;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_SearchCharacterName::result);
        member(2, "profile", &SC_SearchCharacterName::profile);
    }
};

// Finds characters whose player is offline too.
struct CS_SearchOfflineCharacterName {
    static constexpr PacketInfo Info{ePacketId::CS_SearchOfflineCharacterName, eThrowPacketType::GatewayToGame};

    Text findCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "findCharName", &CS_SearchOfflineCharacterName::findCharName);
    }
};

struct SC_SearchOfflineCharacterName {
    static constexpr PacketInfo Info{ePacketId::SC_SearchOfflineCharacterName, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // These fields stand directly in the packet and not in a SearchCharacterProfilePacket, so
    // their numbers are one higher: level is 4 there and 5 here. A visitor cannot treat the two
    // layouts as the same.
    int64_t uId = 0;
    int64_t charId = 0;
    Text name;
    int32_t level = 0;
    eCharacterClass characterClass{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_SearchOfflineCharacterName::result);
        member(2, "uId", &SC_SearchOfflineCharacterName::uId);
        member(3, "charId", &SC_SearchOfflineCharacterName::charId);
        member(4, "name", &SC_SearchOfflineCharacterName::name);
        member(5, "level", &SC_SearchOfflineCharacterName::level);
        member(6, "characterClass", &SC_SearchOfflineCharacterName::characterClass);
    }
};

}
