/*
 * Holds the login-keep rows of events, reachable by row id or as a list for one event. ReadStream
 * fills both indexes from the same table.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Event.h"

namespace vanta {

class LoaderEventLoginKeep : public BaseLoader {
public:
    Row<EventLoginKeep> GetEventLoginKeepData(int id) const { return _byId[id]; }
    const RowList<EventLoginKeep>& GetEventLoginKeepListByEventId(int eventId) const { return _byEvent[eventId]; }

private:
    void ReadStream() override {
        Sheet<EventLoginKeep> rows = GetDataObjects<EventLoginKeep>();
        _byId = KeyRows(rows, &EventLoginKeep::id);
        /* An event may have several rows, so they are grouped here rather than keyed. */
        _byEvent = GroupRows(rows, &EventLoginKeep::EventId);
    }

    RowMap<int, EventLoginKeep> _byId;
    RowGroups<int, EventLoginKeep> _byEvent;
};

}
