#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Event.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// How far the player is in an event or in one of its missions. The type says what the members mean:
//
//                        currentCount              clearCount                          premiumCount
//   BattlePass           points                    [0]: last free step taken           last premium step taken
//   BattlePassMission    progress                  [0]: times completed
//   Attend, AttendEvent  days attended             attendIds whose reward waits        group of days
//   LoginKeep            seconds at lastCheckTime  minutes whose reward is taken
//   DailyMission         days reached              today's missions, reward taken      days, reward taken
//   DailySubMission      progress
//   EventMission         progress                  its own id once the reward is taken
//   EventExchange                                  the eventDataId of each exchange
struct UserEventPacket {
    // Of the event, or of the mission. 0 for Attend.
    int32_t eventId = 0;
    UserEventType eventType{};
    int32_t currentCount = 0;
    std::vector<int32_t> clearCount;
    int32_t premiumCount = 0;
    int32_t remainTime = 0;
    DateTime lastCheckTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &UserEventPacket::eventId);
        member(2, "eventType", &UserEventPacket::eventType);
        member(3, "currentCount", &UserEventPacket::currentCount);
        member(4, "clearCount", &UserEventPacket::clearCount);
        member(5, "premiumCount", &UserEventPacket::premiumCount);
        member(6, "remainTime", &UserEventPacket::remainTime);
        member(7, "lastCheckTime", &UserEventPacket::lastCheckTime);
    }
};

struct CS_UserEventList {
    static constexpr PacketInfo Info{ePacketId::CS_UserEventList, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// Rewards that were taken show only when the list is sent again.
struct SC_UserEventList {
    static constexpr PacketInfo Info{ePacketId::SC_UserEventList, eThrowPacketType::GameToGateway};

    std::vector<UserEventPacket> userEventPacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "userEventPacketList", &SC_UserEventList::userEventPacketList);
    }
};

struct CS_GetBattlePassReward {
    static constexpr PacketInfo Info{ePacketId::CS_GetBattlePassReward, eThrowPacketType::GatewayToGame};

    int32_t eventId = 0;
    // The step.
    int32_t clearCount = 0;
    bool isPremiumReward = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &CS_GetBattlePassReward::eventId);
        member(2, "clearCount", &CS_GetBattlePassReward::clearCount);
        member(3, "isPremiumReward", &CS_GetBattlePassReward::isPremiumReward);
    }
};

struct SC_GetBattlePassReward {
    static constexpr PacketInfo Info{ePacketId::SC_GetBattlePassReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetBattlePassReward::result);
    }
};

struct CS_BuyBattlePassStep {
    static constexpr PacketInfo Info{ePacketId::CS_BuyBattlePassStep, eThrowPacketType::GatewayToGame};

    int32_t eventId = 0;
    int32_t targetStep = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &CS_BuyBattlePassStep::eventId);
        member(2, "targetStep", &CS_BuyBattlePassStep::targetStep);
    }
};

struct SC_BuyBattlePassStep {
    static constexpr PacketInfo Info{ePacketId::SC_BuyBattlePassStep, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_BuyBattlePassStep::result);
    }
};

struct CS_AttendReceiveReward {
    static constexpr PacketInfo Info{ePacketId::CS_AttendReceiveReward, eThrowPacketType::GatewayToGame};

    // 0 for the attendance of type System.
    int32_t eventId = 0;
    // A row of AttendCheckData, or 0 for what the last day brings besides.
    int32_t attendId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &CS_AttendReceiveReward::eventId);
        member(2, "attendId", &CS_AttendReceiveReward::attendId);
    }
};

struct SC_AttendReceiveReward {
    static constexpr PacketInfo Info{ePacketId::SC_AttendReceiveReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t reward = 0;
    eAttendType attendType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AttendReceiveReward::result);
        member(2, "reward", &SC_AttendReceiveReward::reward);
        member(3, "attendType", &SC_AttendReceiveReward::attendType);
    }
};

struct CS_AttendReceiveAllSystemReward {
    static constexpr PacketInfo Info{ePacketId::CS_AttendReceiveAllSystemReward, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_AttendReceiveAllSystemReward {
    static constexpr PacketInfo Info{ePacketId::SC_AttendReceiveAllSystemReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // An entry for each reward.
    OrderedMap<int32_t, int32_t> receivedDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AttendReceiveAllSystemReward::result);
        member(2, "receivedDic", &SC_AttendReceiveAllSystemReward::receivedDic);
    }
};

struct CS_GetLoginKeepReward {
    static constexpr PacketInfo Info{ePacketId::CS_GetLoginKeepReward, eThrowPacketType::GatewayToGame};

    int32_t eventId = 0;
    bool isAll = false;
    // The minutes that the reward is for, 0 for all rewards.
    int32_t countTime = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &CS_GetLoginKeepReward::eventId);
        member(2, "isAll", &CS_GetLoginKeepReward::isAll);
        member(3, "countTime", &CS_GetLoginKeepReward::countTime);
    }
};

struct SC_GetLoginKeepReward {
    static constexpr PacketInfo Info{ePacketId::SC_GetLoginKeepReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetLoginKeepReward::result);
    }
};

struct CS_GetEventExchangeReward {
    static constexpr PacketInfo Info{ePacketId::CS_GetEventExchangeReward, eThrowPacketType::GatewayToGame};

    // A row of EventExchange.
    int32_t eventDataId = 0;
    int32_t eventId = 0;
    // What all the exchanges cost together.
    int32_t eventItemCount = 0;
    int32_t exchangeCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventDataId", &CS_GetEventExchangeReward::eventDataId);
        member(2, "eventId", &CS_GetEventExchangeReward::eventId);
        member(3, "eventItemCount", &CS_GetEventExchangeReward::eventItemCount);
        member(4, "exchangeCount", &CS_GetEventExchangeReward::exchangeCount);
    }
};

struct SC_GetEventExchangeReward {
    static constexpr PacketInfo Info{ePacketId::SC_GetEventExchangeReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetEventExchangeReward::result);
    }
};

// Takes the reward for a day, or for one of its missions.
struct CS_GetDailyMissionReward {
    static constexpr PacketInfo Info{ePacketId::CS_GetDailyMissionReward, eThrowPacketType::GatewayToGame};

    // Of the event, or of the mission.
    int32_t eventId = 0;
    // The day, 0 for a mission.
    int32_t step = 0;
    // True for a day, false for a mission.
    bool isPremiumReward = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &CS_GetDailyMissionReward::eventId);
        member(2, "step", &CS_GetDailyMissionReward::step);
        member(3, "isPremiumReward", &CS_GetDailyMissionReward::isPremiumReward);
    }
};

struct SC_GetDailyMissionReward {
    static constexpr PacketInfo Info{ePacketId::SC_GetDailyMissionReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetDailyMissionReward::result);
    }
};

struct CS_GetEventMissionReward {
    static constexpr PacketInfo Info{ePacketId::CS_GetEventMissionReward, eThrowPacketType::GatewayToGame};

    // Of the mission.
    int32_t eventId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "eventId", &CS_GetEventMissionReward::eventId);
    }
};

struct SC_GetEventMissionReward {
    static constexpr PacketInfo Info{ePacketId::SC_GetEventMissionReward, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetEventMissionReward::result);
    }
};

}
