/*
 * Declares the rows behind events: pages, attendance sheets, battle passes, rewards for time,
 * exchanges and missions. The records hold no pointers to one another and are related only by
 * int32_t ids. Seven of the ten carry an EventId, and the other three carry a group number that a
 * record with an EventId also has. Each struct lists its fields through Members, which gives a
 * visitor a number, a name and a member pointer, counting from 1 in the order of declaration.
 * Nothing here checks that an id leads to an existing row.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Event.h"
#include "client/protocol/enums/Quest.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// An event's page, and when the event runs.
struct EventHubPageInfo {
    int32_t Id = 0;
    // This is separate from Id, so code that starts from another record's EventId has to compare
    // it with this field and not with Id.
    int32_t EventId = 0;
    eEventType EventType{};
    int32_t CategoryTopNumber = 0;
    // This has no initialiser, so its starting value is the one DateTime's own default constructor
    // gives.
    DateTime EventStartDate;
    int32_t EventPeriod = 0;
    int32_t BG = 0;
    Text EventName;
    Text EventDesc;
    int32_t BMStoreID = 0;

    // The visitor meets four sorts of field here: int32_t, an enum, DateTime and Text. One that
    // can't take a DateTime pointer to member fails to compile at number 5.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &EventHubPageInfo::Id);
        member(2, "EventId", &EventHubPageInfo::EventId);
        member(3, "EventType", &EventHubPageInfo::EventType);
        member(4, "CategoryTopNumber", &EventHubPageInfo::CategoryTopNumber);
        member(5, "EventStartDate", &EventHubPageInfo::EventStartDate);
        member(6, "EventPeriod", &EventHubPageInfo::EventPeriod);
        member(7, "BG", &EventHubPageInfo::BG);
        member(8, "EventName", &EventHubPageInfo::EventName);
        member(9, "EventDesc", &EventHubPageInfo::EventDesc);
        member(10, "BMStoreID", &EventHubPageInfo::BMStoreID);
    }
};

// A day of an attendance sheet.
struct AttendCheckData {
    int32_t Id = 0;
    eAttendType AttendType{};
    // AttendCheckConfig has a field of this name, and that record holds the EventId that this one
    // lacks. Group below is a separate number, so the two must not be swapped.
    int32_t AttendCheckGroup = 0;
    int32_t Group = 0;
    Text GroupName;
    eDayCheckType DayCheckType{};
    int32_t DayCheckCount = 0;
    int32_t Reward = 0;

    // Both enums, numbers 2 and 6, reach the visitor with their own types, so it can tell them
    // from the plain numbers around them.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AttendCheckData::Id);
        member(2, "AttendType", &AttendCheckData::AttendType);
        member(3, "AttendCheckGroup", &AttendCheckData::AttendCheckGroup);
        member(4, "Group", &AttendCheckData::Group);
        member(5, "GroupName", &AttendCheckData::GroupName);
        member(6, "DayCheckType", &AttendCheckData::DayCheckType);
        member(7, "DayCheckCount", &AttendCheckData::DayCheckCount);
        member(8, "Reward", &AttendCheckData::Reward);
    }
};

// An attendance sheet as a whole.
struct AttendCheckConfig {
    int32_t Id = 0;
    int32_t EventId = 0;
    // This is the value to compare with AttendCheckGroup in AttendCheckData to find the days of
    // the sheet.
    int32_t AttendCheckGroup = 0;
    Text EventAttendDayString;
    int32_t RunningTime = 0;
    int32_t FixedReward = 0;
    // It has the same type as AttendCheckGroup above and starts at 0, so a row that never sets it
    // can't be told from one that sets it to 0.
    int32_t NextAttendCheckGroup = 0;

    // AttendCheckGroup is number 3 here as it is in AttendCheckData, but number 2 is EventId here
    // and AttendType there, so the two layouts can't share code that goes by number.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &AttendCheckConfig::Id);
        member(2, "EventId", &AttendCheckConfig::EventId);
        member(3, "AttendCheckGroup", &AttendCheckConfig::AttendCheckGroup);
        member(4, "EventAttendDayString", &AttendCheckConfig::EventAttendDayString);
        member(5, "RunningTime", &AttendCheckConfig::RunningTime);
        member(6, "FixedReward", &AttendCheckConfig::FixedReward);
        member(7, "NextAttendCheckGroup", &AttendCheckConfig::NextAttendCheckGroup);
    }
};

// A level of a battle pass.
struct EventBattlePassInfo {
    int32_t Id = 0;
    int32_t EventId = 0;
    // The matching field in EventBattlePassMissionInfo is called GroupId, so a search for this
    // name won't find it.
    int32_t MissionGroupId = 0;
    int32_t IndexLevel = 0;
    int32_t LevelClearPoint = 0;
    int32_t RewardConfirmId = 0;
    int32_t PRewardConfirmId = 0;
    int32_t LevelClearCash = 0;
    // This is Text and not a DateTime like EventStartDate in EventHubPageInfo, so it can't be
    // compared with a time unless it is parsed first.
    Text BattlePassDate;
    Text BattlePassName;

    // Numbers 1 to 8 are all int32_t and the last two are Text. A mix-up among the first eight
    // would still compile, so check each name against its pointer.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &EventBattlePassInfo::Id);
        member(2, "EventId", &EventBattlePassInfo::EventId);
        member(3, "MissionGroupId", &EventBattlePassInfo::MissionGroupId);
        member(4, "IndexLevel", &EventBattlePassInfo::IndexLevel);
        member(5, "LevelClearPoint", &EventBattlePassInfo::LevelClearPoint);
        member(6, "RewardConfirmId", &EventBattlePassInfo::RewardConfirmId);
        member(7, "PRewardConfirmId", &EventBattlePassInfo::PRewardConfirmId);
        member(8, "LevelClearCash", &EventBattlePassInfo::LevelClearCash);
        member(9, "BattlePassDate", &EventBattlePassInfo::BattlePassDate);
        member(10, "BattlePassName", &EventBattlePassInfo::BattlePassName);
    }
};

// A mission that earns points for a battle pass.
struct EventBattlePassMissionInfo {
    int32_t Id = 0;
    // The record has no EventId. To reach the event, look for an EventBattlePassInfo whose
    // MissionGroupId has this value.
    int32_t GroupId = 0;
    eSubType SubType{};
    eSubGroup SubGroup{};
    int32_t MissionComplete = 0;
    // EventMission and EventDailyMissionInfo call their field SubTypeCheckId, so code shared
    // between the records can't use one name for all three.
    int32_t SubTypeCheck = 0;
    int32_t MissionMaxCount = 0;
    int32_t MissionPoint = 0;
    Text MissionDesc;

    // SubType is number 3 in this record, in EventMission and in EventDailyMissionInfo, but the
    // numbers after it part ways: 4 is SubGroup here and SubTypeCheckId in the others.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &EventBattlePassMissionInfo::Id);
        member(2, "GroupId", &EventBattlePassMissionInfo::GroupId);
        member(3, "SubType", &EventBattlePassMissionInfo::SubType);
        member(4, "SubGroup", &EventBattlePassMissionInfo::SubGroup);
        member(5, "MissionComplete", &EventBattlePassMissionInfo::MissionComplete);
        member(6, "SubTypeCheck", &EventBattlePassMissionInfo::SubTypeCheck);
        member(7, "MissionMaxCount", &EventBattlePassMissionInfo::MissionMaxCount);
        member(8, "MissionPoint", &EventBattlePassMissionInfo::MissionPoint);
        member(9, "MissionDesc", &EventBattlePassMissionInfo::MissionDesc);
    }
};

// What is paid for time in the game.
struct EventLoginKeep {
    // The name is in lower case here, unlike the Id of the other records for events, and Members
    // passes it as "id". A lookup by exact name has to allow for both.
    int32_t id = 0;
    int32_t EventId = 0;
    int32_t CountTime = 0;
    int32_t RewardConfirmId = 0;

    // All four fields are int32_t, so a visitor written for that type alone is enough.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &EventLoginKeep::id);
        member(2, "EventId", &EventLoginKeep::EventId);
        member(3, "CountTime", &EventLoginKeep::CountTime);
        member(4, "RewardConfirmId", &EventLoginKeep::RewardConfirmId);
    }
};

// An offer for an event's item.
struct EventExchange {
    int32_t Id = 0;
    int32_t EventId = 0;
    eItemRangeType ItemRangeType{};
    int32_t ExchangeMaxCount = 0;
    int32_t EventExchangeId = 0;
    // This is a number to count with, while ExchangeItemCountText below is a separate Text.
    // Neither is derived from the other here, so a change to one leaves the other as it was.
    int32_t ExchangeItemGroupCount = 0;
    int32_t EventItemId = 0;
    int32_t EventItemExchangeCount = 0;
    Text ExchangeItemCountText;

    // The enum at number 3 and the Text at number 9 are the two fields that aren't int32_t.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &EventExchange::Id);
        member(2, "EventId", &EventExchange::EventId);
        member(3, "ItemRangeType", &EventExchange::ItemRangeType);
        member(4, "ExchangeMaxCount", &EventExchange::ExchangeMaxCount);
        member(5, "EventExchangeId", &EventExchange::EventExchangeId);
        member(6, "ExchangeItemGroupCount", &EventExchange::ExchangeItemGroupCount);
        member(7, "EventItemId", &EventExchange::EventItemId);
        member(8, "EventItemExchangeCount", &EventExchange::EventItemExchangeCount);
        member(9, "ExchangeItemCountText", &EventExchange::ExchangeItemCountText);
    }
};

// A mission of an event.
struct EventMission {
    int32_t Id = 0;
    int32_t EventId = 0;
    eSubType SubType{};
    // Its meaning can depend on SubType, so read the two together.
    int32_t SubTypeCheckId = 0;
    int32_t MissionCompleteCount = 0;
    int32_t Reward = 0;
    Text EventMissionTitle;

    // The string and the pointer on a line are written separately, and the compiler doesn't
    // compare them. A wrong pair of the same type would go unnoticed until the data was read.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &EventMission::Id);
        member(2, "EventId", &EventMission::EventId);
        member(3, "SubType", &EventMission::SubType);
        member(4, "SubTypeCheckId", &EventMission::SubTypeCheckId);
        member(5, "MissionCompleteCount", &EventMission::MissionCompleteCount);
        member(6, "Reward", &EventMission::Reward);
        member(7, "EventMissionTitle", &EventMission::EventMissionTitle);
    }
};

// What is paid for a number of days with missions done.
struct EventDailyMission {
    int32_t Id = 0;
    int32_t EventId = 0;
    // EventDailyMissionInfo has a GroupId as well, which ties its missions to this row and so to
    // an EventId.
    int32_t GroupId = 0;
    int32_t DailyCount = 0;
    int32_t Reward = 0;

    // With five fields of one type, the number or the name is all that tells them apart for a
    // visitor.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &EventDailyMission::Id);
        member(2, "EventId", &EventDailyMission::EventId);
        member(3, "GroupId", &EventDailyMission::GroupId);
        member(4, "DailyCount", &EventDailyMission::DailyCount);
        member(5, "Reward", &EventDailyMission::Reward);
    }
};

// A mission that comes again every day.
struct EventDailyMissionInfo {
    int32_t Id = 0;
    // This takes the place of the EventId in EventMission. Go through EventDailyMission, which has
    // both fields, to get from here to the event.
    int32_t GroupId = 0;
    eSubType SubType{};
    int32_t SubTypeCheckId = 0;
    int32_t MissionCompleteCount = 0;
    int32_t Reward = 0;
    Text EventMissionTitle;

    // Numbers 3 to 7 match those of EventMission in name and type, but number 2 is GroupId here
    // and EventId there. Code shared by the two has to treat number 2 apart.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &EventDailyMissionInfo::Id);
        member(2, "GroupId", &EventDailyMissionInfo::GroupId);
        member(3, "SubType", &EventDailyMissionInfo::SubType);
        member(4, "SubTypeCheckId", &EventDailyMissionInfo::SubTypeCheckId);
        member(5, "MissionCompleteCount", &EventDailyMissionInfo::MissionCompleteCount);
        member(6, "Reward", &EventDailyMissionInfo::Reward);
        member(7, "EventMissionTitle", &EventDailyMissionInfo::EventMissionTitle);
    }
};

}
