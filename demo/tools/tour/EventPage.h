#pragma once

#include "client/features/events/UIEventListPopup.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {

// The events of the sample, in the order of their menu.
enum class EventPage { Pass, Attendance, Time, Missions, Exchange, Days };

// Opens the window of events at that one.
UIEventListPopup& OpenEvent(Guide& guide, EventPage page);

}
