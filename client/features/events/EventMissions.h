#pragma once

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/protocol/UserEvent.h"

namespace vanta {

// A mission of an event, and how far the player is. One whose row is missing is never completed.
struct InstanceQuestMissionEvent : UserEventPacket {
    static constexpr UserEventType Type = UserEventType::EventMission;

    explicit InstanceQuestMissionEvent(const UserEventPacket& packet);

    Row<EventMission> EventQuestMissionTableData;

    // At most what the mission asks for.
    int ProgressCount() const;
    bool IsCompleted() const;
    bool IsRewarded() const;
    // Its count is of the present day.
    bool IsTodayPacket() const;
};

// An event with missions for each day. The player goes on to the next day when the reward of one has been taken.
struct InstanceDailyMissionEvent : UserEventPacket {
    static constexpr UserEventType Type = UserEventType::DailyMission;

    explicit InstanceDailyMissionEvent(const UserEventPacket& packet);

    // In their order.
    RowList<EventDailyMission> EventDailyMissionTableDataList;

    // Those whose reward has been taken.
    int ProgressDailyCount() const { return premiumCount; }
    // Where the player is among the days, or -1 without any.
    int CurrentDayIndex() const;
    Row<EventDailyMission> EventDailyMissionTableData() const;
    // Those of the current day.
    const RowList<EventDailyMissionInfo>& EventDailyMissionInfoTableDataList() const;
    // Missions whose reward has been taken.
    int ProgressMissionCount() const;
    bool IsRewardedMission(int missionId) const;
    // The rewards of all missions of the day have been taken; and that of the day itself.
    bool IsCompleted() const;
    bool IsRewarded() const { return CurrentDayIndex() < premiumCount; }
    bool IsTodayPacket() const;
};

}
