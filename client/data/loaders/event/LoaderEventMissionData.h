/*
 * Serves three kinds of event data: exchange offers, daily missions and plain missions. Offers are
 * rebuilt into records of their own by AddOffer, while missions are handed out as table rows. A
 * daily mission row names a group, and that group id leads to the detailed rows of the day.
 * Queries by event filter the whole sheet, whereas those by id use the maps that ReadStream
 * builds.
 */
#pragma once

#include <limits>
#include <string>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Event.h"

namespace vanta {

// One offer of an exchange event.
struct ExchangeElement {
    // The id of the table row that the offer was copied from.
    int32_t id = 0;
    eItemRangeType itemRangeType{};
    // 0 is no limit.
    int32_t exchangeMaxCount = 0;
    // What is received, and how many.
    int32_t eventExchangeId = 0;
    int32_t exchangeItemGroupCount = 0;
    // How many of the event's item it costs.
    int32_t eventItemExchangeCount = 0;
    std::string exchangeItemCountText;
    // The item of this row, which may differ from the one in EventExchangeData.
    int32_t eventItemId = 0;
};

// The offers of one event, gathered from all the rows that share its EventId.
struct EventExchangeData {
    int32_t eventId = 0;
    // That of the first offer.
    int32_t eventItemId = 0;
    // In table order, and never empty, since a record is made only when an offer is about to be
    // added.
    std::vector<ExchangeElement> exchangeList;
};

class LoaderEventMissionData : public BaseLoader {
public:
    // Of the days of an event.
    struct CountMinMax {
        int count = 0;
        // The limits start reversed, so that the first day replaces both. They stay so for an
        // event without days.
        int minimum = std::numeric_limits<int>::max();
        int maximum = std::numeric_limits<int>::min();
    };

    Row<EventExchangeData> GetEventExchangeData(int eventId) const { return _exchanges.Find(eventId); }
    RowList<EventExchangeData> GetEventExchangeDataList() const { return _exchanges.Rows(); }

    Sheet<EventDailyMission> GetEventDailyMissionList() const { return _days; }
    RowList<EventDailyMission> GetEventDailyMissionList(int eventId) const {
        return _days.Where(&EventDailyMission::EventId, eventId);
    }
    // The day is compared with DailyCount, within this event only, unlike the two queries by day
    // below.
    Row<EventDailyMission> GetEventDailyMissionData(int eventId, int day) const {
        return FindRow(GetEventDailyMissionList(eventId), &EventDailyMission::DailyCount, day);
    }
    // The first row wins if several days share a group.
    Row<EventDailyMission> GetEventDailyMissionDataByGroupId(int groupId) const {
        return _days.First(&EventDailyMission::GroupId, groupId);
    }
    CountMinMax GetEventDailyMissionCountMinMax(int eventId) const;
    // By the first row of that day, in whichever event.
    int GetDailyMissionReward(int day) const { return CellOf(FirstOfDay(day), &EventDailyMission::Reward); }
    // Takes no event either, so it agrees with GetDailyMissionReward on the row used.
    int GetGroupIdByDailyCount(int day) const { return CellOf(FirstOfDay(day), &EventDailyMission::GroupId); }

    const RowList<EventDailyMissionInfo>& GetEventDailyMissionInfoList(int groupId) const {
        return _dailyGroups[groupId];
    }
    Row<EventDailyMissionInfo> GetDailyMissionInfoById(int id) const { return _dailyById[id]; }

    Sheet<EventMission> GetEventMissionList() const { return _missions; }
    RowList<EventMission> GetEventMissionList(int eventId) const {
        return _missions.Where(&EventMission::EventId, eventId);
    }
    Row<EventMission> GetEventMissionDataById(int id) const { return _missionsById[id]; }
    // 0 for an unknown id.
    int GetEventMissionReward(int id) const { return CellOf(_missionsById[id], &EventMission::Reward); }

private:
    // Scans the days of all events in table order, so a day number used by two events gives the
    // earlier row.
    Row<EventDailyMission> FirstOfDay(int day) const { return _days.First(&EventDailyMission::DailyCount, day); }

    void ReadStream() override;
    void AddOffer(const EventExchange& row);

    // Holds records built here rather than rows of a table, hence not a RowMap.
    Lookup<int, EventExchangeData> _exchanges;
    Sheet<EventDailyMission> _days;
    RowMap<int, EventDailyMissionInfo> _dailyById;
    // Keyed by the group id that a row of _days carries.
    RowGroups<int, EventDailyMissionInfo> _dailyGroups;
    Sheet<EventMission> _missions;
    RowMap<int, EventMission> _missionsById;
};

}
