#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Event.h"

namespace vanta {

// The calendar of events: one page for each.
class LoaderEventHubPage : public BaseLoader {
public:
    Row<EventHubPageInfo> GetEventPageData(int id) const { return _byId[id]; }
    Row<EventHubPageInfo> GetEventPageDataByEventId(int eventId) const { return _byEvent[eventId]; }
    Sheet<EventHubPageInfo> GetEventDatas() const { return _rows; }
    // Of the first page of that type.
    int GetEventIdByType(eEventType eventType) const;
    // The smallest date for an event without a page.
    DateTime GetEventEndTime(int eventId) const;

    // As a server sees it, by its own clock: an event opens and closes five hours after its dates. The client's list of
    // events uses the dates themselves.
    static bool CheckAvailableEvent(const EventHubPageInfo& info, DateTime now = DateTime::Now());
    static bool IsEventOn(Row<EventHubPageInfo> info, eEventType eventType, DateTime now = DateTime::Now());
    RowList<EventHubPageInfo> GetActivedEventHubPageInfoList(eEventType eventType,
                                                             DateTime now = DateTime::Now()) const;

private:
    void ReadStream() override;

    Sheet<EventHubPageInfo> _rows;
    RowMap<int, EventHubPageInfo> _byId;
    RowMap<int, EventHubPageInfo> _byEvent;
};

}
