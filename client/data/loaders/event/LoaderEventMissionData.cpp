/*
 * Reads the four tables behind event missions and exchanges, and sums up an event's days. Exchange
 * rows are folded into one record for each event, while the other tables stay as rows with indexes
 * beside them.
 */
#include "client/data/loaders/event/LoaderEventMissionData.h"

#include <algorithm>

namespace vanta {

LoaderEventMissionData::CountMinMax LoaderEventMissionData::GetEventDailyMissionCountMinMax(int eventId) const {
    CountMinMax days;
    for (Row<EventDailyMission> day : GetEventDailyMissionList(eventId)) {
        // Days 1, 2 and 4 give {3, 1, 4}. An event without days keeps count 0 and the starting
        // limits, so test count before using the other two.
        days = {days.count + 1, std::min(days.minimum, day->DailyCount), std::max(days.maximum, day->DailyCount)};
    }
    return days;
}

void LoaderEventMissionData::ReadStream() {
    for (const EventExchange& row : GetDataObjects<EventExchange>()) AddOffer(row);

    _days = GetDataObjects<EventDailyMission>();
    // No map is keyed by this Id, so uniqueness is required explicitly.
    RequireUnique(_days, &EventDailyMission::Id);

    Sheet<EventDailyMissionInfo> daily = GetDataObjects<EventDailyMissionInfo>();
    _dailyById = KeyRows(daily, &EventDailyMissionInfo::Id);
    _dailyGroups = GroupRows(daily, &EventDailyMissionInfo::GroupId);

    _missions = GetDataObjects<EventMission>();
    _missionsById = KeyRows(_missions, &EventMission::Id);
}

void LoaderEventMissionData::AddOffer(const EventExchange& row) {
    // Adds only for the first row of an event; later rows leave the record's eventItemId alone.
    // With items 10 and then 11, the record keeps 10 while each offer carries its own. It also
    // ensures that At below finds an entry.
    _exchanges.TryAdd(row.EventId, {row.EventId, row.EventItemId});
    std::vector<ExchangeElement>& offers = _exchanges.At(row.EventId).exchangeList;
    offers.push_back({row.Id, row.ItemRangeType, row.ExchangeMaxCount, row.EventExchangeId, row.ExchangeItemGroupCount,
                      row.EventItemExchangeCount, row.ExchangeItemCountText, row.EventItemId});
}

}
