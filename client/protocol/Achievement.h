/*
 * Carries achievements between client and server: changes and additions for the player, rewards
 * that the player takes, and the news that somebody has completed one. AchievementPacket is the
 * record of one achievement and travels inside three of the messages. The two kinds of reward are
 * asked for by id, and each reply brings the point figures along. Requests have GatewayToGame in
 * their Info; replies and what comes unasked have GameToGateway. The visitor learns of a field
 * only through Members, so a struct and its list must be changed together.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Achievement.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

struct AchievementPacket {
    int32_t achievementId = 0;
    int32_t proceedingCount = 0;
    eAchievementState state{};
    // A plain DateTime, so it has a value for an unfinished achievement as well; `state` tells how
    // far it is.
    DateTime completeDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "achievementId", &AchievementPacket::achievementId);
        member(2, "proceedingCount", &AchievementPacket::proceedingCount);
        member(3, "state", &AchievementPacket::state);
        member(4, "completeDate", &AchievementPacket::completeDate);
    }
};

// Achievements whose count or state has changed.
struct SC_AchievementAction {
    static constexpr PacketInfo Info{ePacketId::SC_AchievementAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // One message can bring several records. What is not in the list has not changed.
    std::vector<AchievementPacket> achievementPacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AchievementAction::result);
        member(2, "achievementPacketList", &SC_AchievementAction::achievementPacketList);
    }
};

// Achievements that are new to the player.
struct SC_AchievementNotify {
    // Laid out like SC_AchievementAction, field by field; only the id tells the two apart.
    static constexpr PacketInfo Info{ePacketId::SC_AchievementNotify, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<AchievementPacket> achievementPacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AchievementNotify::result);
        member(2, "achievementPacketList", &SC_AchievementNotify::achievementPacketList);
    }
};

struct CS_AchievementReward {
    static constexpr PacketInfo Info{ePacketId::CS_AchievementReward, eThrowPacketType::GatewayToGame};

    int32_t achievementId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "achievementId", &CS_AchievementReward::achievementId);
    }
};

struct SC_AchievementReward {
    static constexpr PacketInfo Info{ePacketId::SC_AchievementReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The whole record and not just the id, so count, state and date come with the reply.
    AchievementPacket achievementPacketData;
    int64_t achievementPoint = 0;
    // The RewardStep of the last AchievementCountReward that was taken.
    int64_t achievementStepPoint = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Numbers 1, 3 and 4 are the same fields as in SC_AchievementCountReward; only number 2
        // differs, a record here and an id there.
        member(1, "result", &SC_AchievementReward::result);
        member(2, "achievementPacketData", &SC_AchievementReward::achievementPacketData);
        member(3, "achievementPoint", &SC_AchievementReward::achievementPoint);
        member(4, "achievementStepPoint", &SC_AchievementReward::achievementStepPoint);
    }
};

struct SC_AchievementCompleteNotify {
    static constexpr PacketInfo Info{ePacketId::SC_AchievementCompleteNotify, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Who has completed it.
    Text name;
    // Only the id: the count and the date of that player are not told.
    int32_t achievementId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AchievementCompleteNotify::result);
        member(2, "name", &SC_AchievementCompleteNotify::name);
        member(3, "achievementId", &SC_AchievementCompleteNotify::achievementId);
    }
};

// Takes a reward for the achievement points gathered so far.
struct CS_AchievementCountReward {
    static constexpr PacketInfo Info{ePacketId::CS_AchievementCountReward, eThrowPacketType::GatewayToGame};

    // Another numbering than achievementId: it stands for a reward for points, not for one
    // achievement.
    int32_t achievementCountRewardId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "achievementCountRewardId", &CS_AchievementCountReward::achievementCountRewardId);
    }
};

struct SC_AchievementCountReward {
    static constexpr PacketInfo Info{ePacketId::SC_AchievementCountReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Has the field of the request again, so the reply can be understood without remembering what
    // was asked.
    int32_t achievementCountRewardId = 0;
    int64_t achievementPoint = 0;
    // The RewardStep of the last AchievementCountReward that was taken.
    int64_t achievementStepPoint = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AchievementCountReward::result);
        member(2, "achievementCountRewardId", &SC_AchievementCountReward::achievementCountRewardId);
        member(3, "achievementPoint", &SC_AchievementCountReward::achievementPoint);
        member(4, "achievementStepPoint", &SC_AchievementCountReward::achievementStepPoint);
    }
};

// The bag is full, for which an achievement of type InventoryLack waits. There is no reply.
struct CS_ConfirmInventoryLack {
    static constexpr PacketInfo Info{ePacketId::CS_ConfirmInventoryLack, eThrowPacketType::GatewayToGame};

    // The message says only that it happened; there is no item or count in it.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

}
