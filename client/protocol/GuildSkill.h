/*
 * Deals with the skills of a guild and the three slots they are put in. The client asks for the
 * skills and the slots by two separate empty requests, and each reply has its own result.
 * SC_AddGuildSkill and SC_EnchantGuildSkill carry a single skill and the character behind the
 * request, so a client applies them to the list that it got from SC_GuildSkillInfo.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta {

// guildSkillId names the skill itself and stays the same, while skillId goes with enchantLevel.
// Look a skill up by guildSkillId: a search by skillId would miss it after its level changes.
struct GuildSkillPacket {
    int32_t guildSkillId = 0;
    // The skill buff that it gives at this level.
    int32_t skillId = 0;
    int32_t enchantLevel = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "guildSkillId", &GuildSkillPacket::guildSkillId);
        member(2, "skillId", &GuildSkillPacket::skillId);
        member(3, "enchantLevel", &GuildSkillPacket::enchantLevel);
    }
};

// No message carries it.
struct GuildSkillSlotPacket {
    int32_t skillId0 = 0;
    int32_t skillId1 = 0;
    int32_t skillId2 = 0;
    DateTime lastChangeTime;
    int32_t saveCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "skillId0", &GuildSkillSlotPacket::skillId0);
        member(2, "skillId1", &GuildSkillSlotPacket::skillId1);
        member(3, "skillId2", &GuildSkillSlotPacket::skillId2);
        member(4, "lastChangeTime", &GuildSkillSlotPacket::lastChangeTime);
        member(5, "saveCount", &GuildSkillSlotPacket::saveCount);
    }
};

struct CS_GuildSkillInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildSkillInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_GuildSkillInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildSkillInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<GuildSkillPacket> guildSkillList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildSkillInfo::result);
        member(2, "guildSkillList", &SC_GuildSkillInfo::guildSkillList);
    }
};

// Sends all three slots at once, with no way to say that one is unchanged. To change one slot,
// fill in the other two with their present values, because a slot left alone stays 0 and looks the
// same as one that was set to 0.
struct CS_SaveGuildSkillSlot {
    static constexpr PacketInfo Info{ePacketId::CS_SaveGuildSkillSlot, eThrowPacketType::GatewayToGame};

    int32_t skillSlot0 = 0;
    int32_t skillSlot1 = 0;
    int32_t skillSlot2 = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "skillSlot0", &CS_SaveGuildSkillSlot::skillSlot0);
        member(2, "skillSlot1", &CS_SaveGuildSkillSlot::skillSlot1);
        member(3, "skillSlot2", &CS_SaveGuildSkillSlot::skillSlot2);
    }
};

struct CS_GuildSkillSlotInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildSkillSlotInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_GuildSkillSlotInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildSkillSlotInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t skillSlot0 = 0;
    int32_t skillSlot1 = 0;
    int32_t skillSlot2 = 0;
    DateTime lastChangeTime;
    int32_t saveCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildSkillSlotInfo::result);
        member(2, "skillSlot0", &SC_GuildSkillSlotInfo::skillSlot0);
        member(3, "skillSlot1", &SC_GuildSkillSlotInfo::skillSlot1);
        member(4, "skillSlot2", &SC_GuildSkillSlotInfo::skillSlot2);
        // The result takes the number 1 here, so the numbers are one higher than in
        // GuildSkillSlotPacket, where lastChangeTime is 4 and saveCount is 5. The two types hold
        // the same slot data but cannot be read as each other.
        member(5, "lastChangeTime", &SC_GuildSkillSlotInfo::lastChangeTime);
        member(6, "saveCount", &SC_GuildSkillSlotInfo::saveCount);
    }
};

// Carries no level and no skillId, so it does not fill a GuildSkillPacket by itself. There is no
// result either, so the packet has no way to report a failure.
struct SC_AddGuildSkill {
    static constexpr PacketInfo Info{ePacketId::SC_AddGuildSkill, eThrowPacketType::GameToGateway};

    int32_t guildSkillId = 0;
    int64_t requestCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "guildSkillId", &SC_AddGuildSkill::guildSkillId);
        member(2, "requestCharId", &SC_AddGuildSkill::requestCharId);
    }
};

// Brings a level but not the skillId that belongs to it. A client that keeps a GuildSkillPacket
// must renew both: setting enchantLevel alone would leave the buff of the old level in place.
struct SC_EnchantGuildSkill {
    static constexpr PacketInfo Info{ePacketId::SC_EnchantGuildSkill, eThrowPacketType::GameToGateway};

    int32_t guildSkillId = 0;
    int32_t enchantLevel = 0;
    int64_t requestCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "guildSkillId", &SC_EnchantGuildSkill::guildSkillId);
        member(2, "enchantLevel", &SC_EnchantGuildSkill::enchantLevel);
        member(3, "requestCharId", &SC_EnchantGuildSkill::requestCharId);
    }
};

}
