/*
 * Carries how a guild stands to others: its relations with guilds and characters, and which of its
 * enemies are online. The client sends the empty CS_GuildRelationInfo and gets both lists at once
 * in SC_GuildRelationInfo. SC_GuildRelationSyncNotify brings only updated and deleted relations,
 * so the client needs the first list to apply it to, and it says nothing about who is online.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// Read relationType first, as it decides what two other members mean. A targetCrestClassId of 5 is
// crest 5 in the row of a guild but class 5 in the row of an Enermy.
struct GuildRelationPacket {
    int64_t guildId = 0;
    // An eGuildRelationType.
    int32_t relationType = 0;
    // A guild; of an Enermy the character.
    int64_t targetId = 0;
    Text targetName;
    // The guild's crest; of an Enermy the eCharacterClass.
    int32_t targetCrestClassId = 0;
    DateTime regDate;

    // Leaves out relationType, so two rows for the same target have the same key even if their
    // relations differ.
    int64_t ListKey() const { return targetId; }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The numbers begin at 2, so targetId is the third member but number 4.
        member(2, "guildId", &GuildRelationPacket::guildId);
        member(3, "relationType", &GuildRelationPacket::relationType);
        member(4, "targetId", &GuildRelationPacket::targetId);
        member(5, "targetName", &GuildRelationPacket::targetName);
        member(6, "targetCrestClassId", &GuildRelationPacket::targetCrestClassId);
        member(7, "regDate", &GuildRelationPacket::regDate);
    }
};

// An enemy of the guild who is online.
struct GuildEnermyInfoPacket {
    // Its row in CharacterBase.
    int32_t _tableId = 0;
    int64_t uId = 0;
    Text name;
    int32_t level = 0;
    int64_t charId = 0;
    int32_t zoneId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "_tableId", &GuildEnermyInfoPacket::_tableId);
        member(2, "uId", &GuildEnermyInfoPacket::uId);
        member(3, "name", &GuildEnermyInfoPacket::name);
        member(4, "level", &GuildEnermyInfoPacket::level);
        member(5, "charId", &GuildEnermyInfoPacket::charId);
        member(6, "zoneId", &GuildEnermyInfoPacket::zoneId);
    }
};

struct CS_GuildRelationInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildRelationInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_GuildRelationInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildRelationInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<GuildRelationPacket> guildRelationList;
    std::vector<GuildEnermyInfoPacket> onlineEnermyList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildRelationInfo::result);
        member(2, "guildRelationList", &SC_GuildRelationInfo::guildRelationList);
        member(3, "onlineEnermyList", &SC_GuildRelationInfo::onlineEnermyList);
    }
};

struct SC_GuildRelationSyncNotify {
    static constexpr PacketInfo Info{ePacketId::SC_GuildRelationSyncNotify, eThrowPacketType::GameToGateway};

    std::vector<GuildRelationPacket> updateRelationList;
    // Holds whole packets and not bare ids, so a deleted relation can be matched by the same
    // ListKey as an updated one.
    std::vector<GuildRelationPacket> deleteRelationList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "updateRelationList", &SC_GuildRelationSyncNotify::updateRelationList);
        member(2, "deleteRelationList", &SC_GuildRelationSyncNotify::deleteRelationList);
    }
};

}
