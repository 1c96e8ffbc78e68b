/*
 * Declares the card for one attendance day, which remembers the event and day ids from SetData
 * until RequestReward sends them to the server.
 */
#pragma once

#include <cstdint>

#include "client/data/records/Event.h"
#include "client/features/events/pages/UICardEventReward.h"
#include "client/protocol/UserEvent.h"

namespace vanta {

// A day of UIWeekAttendance.
class UICardEventAttendanceSlot : public UICardEventReward {
public:
    void SetData(const AttendCheckData& day, const UserEventPacket& attendance);

protected:
    void RequestReward() override;

private:
    int32_t _eventId = 0;
    int32_t _attendId = 0;
};

}
