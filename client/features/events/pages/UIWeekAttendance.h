#pragma once

#include <optional>

#include "client/features/attendance/AttendanceTabs.h"
#include "client/features/events/UIEventPage.h"
#include "client/features/events/pages/UICardEventAttendanceSlot.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The attendance of an event, with a tab for each week, whose last day stands apart.
class UIWeekAttendance : public UIEventPage {
public:
    void Refresh() override;

protected:
    void Init() override;

private:
    UserEventPacket _attendance;
    Ref<AttendanceTabs> _tabs;
    // Of the selected week, without the last one.
    RowList<AttendCheckData> _days;
    std::optional<CachedCards<UICardEventAttendanceSlot>> _attendCards;
};

}
