/*
 * Describes the messages about quests and the records nested in them. A message has an Info with
 * its packet id and its direction: the CS_ ones are marked GatewayToGame, the SC_ ones
 * GameToGateway. A record such as QuestPacket has no Info and travels inside something else. Each
 * struct lists its data members in Members, which hands them to a visitor one by one, so generic
 * code can walk a struct without knowing its type. A data member that is left out of Members stays
 * invisible to such code.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Quest.h"
#include "engine/base/DateTime.h"

namespace vanta {

// The progress of one quest. The list, the action answer, the reset and QuestActionPacket all nest
// this same record, so a change to it reaches all four.
struct QuestPacket {
    int32_t questId = 0;
    // The braces set the enum to the value 0, so a default packet has a defined state even before
    // it is filled.
    eQuestState state{};
    // The count of each event in proceedingCallEventIdList, which must be as long.
    std::vector<int32_t> proceedingValueCountList;
    // Rows of EventTask.
    std::vector<int32_t> proceedingCallEventIdList;
    // Whether the player has read the dialogue that offers the quest.
    eQuestTalkState talkState{};
    DateTime regDate;

    // Calls the visitor once for each data member with a number, a name and a member pointer. The
    // pointer is not bound to an object, so one listing serves for reading and for writing. The
    // third argument changes its type from call to call, so the visitor has to be generic. It is
    // called by name and not forwarded, because it is used several times.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "questId", &QuestPacket::questId);
        member(2, "state", &QuestPacket::state);
        // Entry i here belongs to entry i of the next list: counts {3, 1} with events {501, 502}
        // mean that 501 was counted three times and 502 once. Sorting or trimming one list alone
        // would attach counts to the wrong events.
        member(3, "proceedingValueCountList", &QuestPacket::proceedingValueCountList);
        member(4, "proceedingCallEventIdList", &QuestPacket::proceedingCallEventIdList);
        member(5, "talkState", &QuestPacket::talkState);
        member(6, "regDate", &QuestPacket::regDate);
    }
};

// How far the player is towards the reward for a group of quests.
struct QuestStatisticsPacket {
    // Names the group, not a single quest. CS_QuestStatistics uses the same id to pick one.
    int32_t groupRewardId = 0;
    eQuestStatState state{};
    // One count for the whole group, unlike the list of counts per event in QuestPacket.
    int32_t proceedingCount = 0;
    DateTime lastResetDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "groupRewardId", &QuestStatisticsPacket::groupRewardId);
        member(2, "state", &QuestStatisticsPacket::state);
        member(3, "proceedingCount", &QuestStatisticsPacket::proceedingCount);
        member(4, "lastResetDate", &QuestStatisticsPacket::lastResetDate);
    }
};

// No message has it.
struct QuestRewardInfoPacket {
    int32_t questId = 0;
    ItemIdCountPacket rewardInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "questId", &QuestRewardInfoPacket::questId);
        member(2, "rewardInfo", &QuestRewardInfoPacket::rewardInfo);
    }
};

// A fight has advanced a quest.
struct QuestActionPacket {
    int64_t charId = 0;
    // The event that was counted.
    int32_t callEventId = 0;
    // The complete record of the quest after the event, not just the change in one count.
    QuestPacket questPacketData;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &QuestActionPacket::charId);
        member(2, "callEventId", &QuestActionPacket::callEventId);
        member(3, "questPacketData", &QuestActionPacket::questPacketData);
    }
};

// Asks for a list of quests. The type is the only selection it can make, as there is no quest id.
struct CS_QuestInfo {
    // A static constant, so id and direction can be read from the type at compile time without an
    // object. It is not among the Members.
    static constexpr PacketInfo Info{ePacketId::CS_QuestInfo, eThrowPacketType::GatewayToGame};

    eRequestQuestType reqQuestType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "reqQuestType", &CS_QuestInfo::reqQuestType);
    }
};

struct SC_QuestInfo {
    static constexpr PacketInfo Info{ePacketId::SC_QuestInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Starts empty, so an answer with nothing but a result is a valid object.
    std::vector<QuestPacket> questList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_QuestInfo::result);
        member(2, "questList", &SC_QuestInfo::questList);
    }
};

// One request for the different steps a player can take with a quest. The actionType picks the
// step and also decides whether param means something.
struct CS_QuestAction {
    static constexpr PacketInfo Info{ePacketId::CS_QuestAction, eThrowPacketType::GatewayToGame};

    int32_t questId = 0;
    // For ReqClassChangeAndComplete the new class as a row of CharacterBase, else 0.
    int32_t param = 0;
    // Declared last but also numbered last. The numbers in Members are written by hand, so
    // reordering the declarations does not change them.
    eQuestAction actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "questId", &CS_QuestAction::questId);
        member(2, "param", &CS_QuestAction::param);
        member(3, "actionType", &CS_QuestAction::actionType);
    }
};

struct SC_QuestAction {
    static constexpr PacketInfo Info{ePacketId::SC_QuestAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // A single record, where SC_QuestInfo has a list: an action concerns one quest.
    QuestPacket questPacketData;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_QuestAction::result);
        member(2, "questPacketData", &SC_QuestAction::questPacketData);
    }
};

// Carries the talk state itself and no eQuestAction, so reading a dialogue is reported apart from
// the steps in CS_QuestAction.
struct CS_QuestTalkAction {
    static constexpr PacketInfo Info{ePacketId::CS_QuestTalkAction, eThrowPacketType::GatewayToGame};

    int32_t questId = 0;
    eQuestTalkState talkState{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "questId", &CS_QuestTalkAction::questId);
        member(2, "talkState", &CS_QuestTalkAction::talkState);
    }
};

// Replaces quests after a reset. It has no result, unlike the other SC_ messages here. The old
// quests of questCategory have to go before questPacketList is taken in: in the other order, new
// quests of that same category would be dropped as well.
struct SC_QuestReset {
    static constexpr PacketInfo Info{ePacketId::SC_QuestReset, eThrowPacketType::GameToGateway};

    bool isDailyReset = false;
    bool isWeeklyReset = false;
    bool isMonthlyReset = false;
    // All three at once.
    bool isMissionReset = false;
    // Whose quests are dropped. Mission takes those of Guild along.
    eQuestCategory questCategory{};
    // The quests that follow them.
    std::vector<QuestPacket> questPacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "isDailyReset", &SC_QuestReset::isDailyReset);
        member(2, "isWeeklyReset", &SC_QuestReset::isWeeklyReset);
        member(3, "isMonthlyReset", &SC_QuestReset::isMonthlyReset);
        member(4, "isMissionReset", &SC_QuestReset::isMissionReset);
        member(5, "questCategory", &SC_QuestReset::questCategory);
        member(6, "questPacketList", &SC_QuestReset::questPacketList);
    }
};

// Asks about the group rewards, for one group or for all of them, as actionType says.
struct CS_QuestStatistics {
    static constexpr PacketInfo Info{ePacketId::CS_QuestStatistics, eThrowPacketType::GatewayToGame};

    // 0 for InfoAll.
    int32_t groupRewardId = 0;
    eQuestStatisticsAction actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "groupRewardId", &CS_QuestStatistics::groupRewardId);
        member(2, "actionType", &CS_QuestStatistics::actionType);
    }
};

struct SC_QuestStatistics {
    static constexpr PacketInfo Info{ePacketId::SC_QuestStatistics, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t groupRewardId = 0;
    // A list even where the request named one group, so the reader handles one entry and many in
    // the same way. Each entry repeats its own groupRewardId.
    std::vector<QuestStatisticsPacket> questStatisticsPacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_QuestStatistics::result);
        member(2, "groupRewardId", &SC_QuestStatistics::groupRewardId);
        member(3, "questStatisticsPacketList", &SC_QuestStatistics::questStatisticsPacketList);
    }
};

}
