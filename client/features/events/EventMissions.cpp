/*
 * Turns a UserEventPacket into a mission object by joining it with its table rows, so that callers
 * can ask about progress and rewards without knowing the meaning of the counters. Both classes
 * look up their rows once, in the constructor, by the packet's eventId. The daily class builds on
 * CurrentDayIndex: it picks the day, the day's GroupId picks the missions, and clearCount tells
 * which of these have been rewarded.
 */
#include "client/features/events/EventMissions.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/event/LoaderEventMissionData.h"
#include "client/features/events/EventUtil.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

const LoaderEventMissionData& MissionTable() {
    return DataManager::Get<LoaderEventMissionData>();
}

}

InstanceQuestMissionEvent::InstanceQuestMissionEvent(const UserEventPacket& packet)
    : UserEventPacket(packet), EventQuestMissionTableData(MissionTable().GetEventMissionDataById(packet.eventId)) {}

int InstanceQuestMissionEvent::ProgressCount() const {
    // The upper bound is raised to at least 0 because std::clamp is undefined when it lies below
    // the lower one. A count of 7 for a goal of 5 gives 5.
    int goal = CellOf(EventQuestMissionTableData, &EventMission::MissionCompleteCount);
    return std::clamp(currentCount, 0, std::max(goal, 0));
}

bool InstanceQuestMissionEvent::IsCompleted() const {
    return EventUtil::IsReached(currentCount, CellOf(EventQuestMissionTableData, &EventMission::MissionCompleteCount));
}

bool InstanceQuestMissionEvent::IsRewarded() const {
    // For this type, eventId is the id of the mission itself, and clearCount holds it once the
    // reward has been taken.
    return Contains(clearCount, eventId);
}

bool InstanceQuestMissionEvent::IsTodayPacket() const {
    return EventUtil::IsTodayPacket(lastCheckTime);
}

InstanceDailyMissionEvent::InstanceDailyMissionEvent(const UserEventPacket& packet)
    : UserEventPacket(packet), EventDailyMissionTableDataList(MissionTable().GetEventDailyMissionList(packet.eventId)) {
    // CurrentDayIndex is used as a position in this list, so the days must be in order of
    // DailyCount.
    std::ranges::stable_sort(EventDailyMissionTableDataList, {},
                             [](Row<EventDailyMission> day) { return day->DailyCount; });
}

int InstanceDailyMissionEvent::CurrentDayIndex() const {
    // With currentCount 3 and premiumCount 2 the index is 2, the third day, whose reward is open.
    // Once it is taken premiumCount is 3, and the index stays 2 until currentCount grows. The
    // upper bound is applied last, so an empty list gives -1.
    int index = premiumCount < currentCount ? premiumCount : premiumCount - 1;
    return std::min(std::max(index, 0), static_cast<int>(EventDailyMissionTableDataList.size()) - 1);
}

Row<EventDailyMission> InstanceDailyMissionEvent::EventDailyMissionTableData() const {
    return RowAt(EventDailyMissionTableDataList, CurrentDayIndex());
}

const RowList<EventDailyMissionInfo>& InstanceDailyMissionEvent::EventDailyMissionInfoTableDataList() const {
    return MissionTable().GetEventDailyMissionInfoList(
        CellOf(EventDailyMissionTableData(), &EventDailyMission::GroupId));
}

int InstanceDailyMissionEvent::ProgressMissionCount() const {
    // Goes through the missions of the current day instead of counting clearCount, so ids of other
    // days in there do not add to the result.
    return static_cast<int>(std::ranges::count_if(EventDailyMissionInfoTableDataList(),
                                                  [this](auto mission) { return IsRewardedMission(mission->Id); }));
}

bool InstanceDailyMissionEvent::IsRewardedMission(int missionId) const {
    return Contains(clearCount, missionId);
}

bool InstanceDailyMissionEvent::IsCompleted() const {
    int missions = static_cast<int>(EventDailyMissionInfoTableDataList().size());
    // Without the first check a day that has no missions would compare 0 with 0 and count as
    // completed.
    return missions > 0 && ProgressMissionCount() == missions;
}

bool InstanceDailyMissionEvent::IsTodayPacket() const {
    return EventUtil::IsTodayPacket(lastCheckTime);
}

}
