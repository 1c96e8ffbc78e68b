/*
 * Answers which events are on and when one ends, from a table of pages read once. ReadStream keeps
 * the rows in table order and indexes them by page id and by event id. The availability tests are
 * static and chained: the list query filters the rows through IsEventOn, which adds a type test to
 * CheckAvailableEvent.
 */
#include "client/data/loaders/event/LoaderEventHubPage.h"

#include "client/data/VantaCommon.h"
#include "client/data/VantaConst.h"

namespace vanta {

int LoaderEventHubPage::GetEventIdByType(eEventType eventType) const {
    // With several pages of one type, table order decides. Without one, CellOf turns the empty row
    // into 0.
    return CellOf(_rows.First(&EventHubPageInfo::EventType, eventType), &EventHubPageInfo::EventId);
}

DateTime LoaderEventHubPage::GetEventEndTime(int eventId) const {
    Row<EventHubPageInfo> page = _byEvent[eventId];
    // Counts from the stored start date, without the hour shift that CheckAvailableEvent applies.
    return page ? VantaCommon::AddDays(page->EventStartDate, page->EventPeriod) : DateTime();
}

bool LoaderEventHubPage::CheckAvailableEvent(const EventHubPageInfo& info, DateTime now) {
    TimeSpan open = now - info.EventStartDate + TimeSpan::FromHours(VantaConst::ADD_INIT_HOUR);
    // A period of 0 has no end, but the start is still tested. The upper bound is inclusive.
    return open >= TimeSpan() && (info.EventPeriod == 0 || open.TotalDays() <= info.EventPeriod);
}

bool LoaderEventHubPage::IsEventOn(Row<EventHubPageInfo> info, eEventType eventType, DateTime now) {
    // The null test has to come first, as the other two read through the row.
    return info && info->EventType == eventType && CheckAvailableEvent(*info, now);
}

RowList<EventHubPageInfo> LoaderEventHubPage::GetActivedEventHubPageInfoList(eEventType eventType, DateTime now) const {
    return _rows.Where([&](const EventHubPageInfo& page) { return IsEventOn(&page, eventType, now); });
}

void LoaderEventHubPage::ReadStream() {
    _rows = GetDataObjects<EventHubPageInfo>();
    _byId = KeyRows(_rows, &EventHubPageInfo::Id);
    _byEvent = KeyRows(_rows, &EventHubPageInfo::EventId);
}

}
