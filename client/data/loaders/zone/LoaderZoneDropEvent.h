/*
 * Keeps the drop events of the zones with their start and end already parsed. The rows and the
 * times are apart, joined by the event's Id.
 */
#pragma once

#include <array>

#include "client/data/BaseLoader.h"
#include "client/data/records/Zone.h"
#include "engine/base/DateTime.h"

namespace vanta {

class LoaderZoneDropEvent : public BaseLoader {
public:
    // Start and end.
    using Times = std::array<DateTime, 2>;

    Row<ZoneDropEvent> GetZoneDropEventData(int id) const { return _byId[id]; }
    RowList<ZoneDropEvent> GetZoneDropEventDataList() const { return _byId.Values(); }
    const Lookup<int, Times>& GetZoneDropEventTimeList() const { return _times; }
    // Only the Id of the event is used, so the event must be from this table.
    DateTime getStartTime(const ZoneDropEvent& event) const { return _times[event.Id].front(); }
    DateTime getEndTime(const ZoneDropEvent& event) const { return _times[event.Id].back(); }

private:
    void ReadStream() override;

    RowMap<int, ZoneDropEvent> _byId;
    Lookup<int, Times> _times;
};

}
