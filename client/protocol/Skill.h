/*
 * Describes a character's skill with its level and remaining cooldown, and the messages for
 * raising a skill's level.
 */
#pragma once

#include <cstdint>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta {

// A skill that a character has.
struct SkillPacket {
    int32_t skillId = 0;
    int32_t level = 0;
    // Its time of day is how much of the cooldown is left.
    DateTime usableTime;

    // Stores a duration as a date by adding it to the default DateTime: 90 seconds become the time
    // of day 00:01:30. The remainder has to stay under a day, as the time of day cannot show more.
    // The braces fill the members in the order of their declaration.
    static SkillPacket MakeSkillData(int32_t skillId, int32_t level, double remainSecond) {
        return {skillId, level, DateTime() + TimeSpan::FromSeconds(remainSecond)};
    }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "skillId", &SkillPacket::skillId);
        member(2, "level", &SkillPacket::level);
        member(3, "usableTime", &SkillPacket::usableTime);
    }
};

// Never sent.
struct CS_SkillLevelUp {
    static constexpr PacketInfo Info{ePacketId::CS_SkillLevelUp, eThrowPacketType::GatewayToGame};

    int32_t skillId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "skillId", &CS_SkillLevelUp::skillId);
    }
};

struct SC_SkillLevelUp {
    static constexpr PacketInfo Info{ePacketId::SC_SkillLevelUp, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t skillId = 0;
    // The level itself, not the number of levels gained.
    int32_t level = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_SkillLevelUp::result);
        member(2, "skillId", &SC_SkillLevelUp::skillId);
        member(3, "level", &SC_SkillLevelUp::level);
    }
};

}
