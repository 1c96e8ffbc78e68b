/*
 * Joins the date and time columns of each drop event into its start and end while loading, so the
 * getters need no parsing.
 */
#include "client/data/loaders/zone/LoaderZoneDropEvent.h"

namespace vanta {

void LoaderZoneDropEvent::ReadStream() {
    _byId = KeyRows(GetDataObjects<ZoneDropEvent>(), &ZoneDropEvent::Id);
    for (const auto& [id, event] : _byId) {
        auto parse = [&](const std::string& date, const std::string& time) {
            std::optional<DateTime> instant = DateTime::Parse(date + " " + time);
            // Fail must not return, since the next line reads the value.
            if (!instant) Fail(*event, "\"{0} {1}\" is no date and time", date, time);
            return *instant;
        };
        _times.Add(id, {parse(event->StartDate, event->StartTime), parse(event->EndDate, event->EndTime)});
    }
}

}
