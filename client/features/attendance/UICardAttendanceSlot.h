#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/ui/cards/UICardReward.h"

namespace vanta {

// A reward of the attendance that never ends.
class UICardAttendanceReward : public UICardReward {
public:
    void SetReward(int32_t attendId, int32_t rewardConfirmId, eStateDayCheckType state);

protected:
    void TakeReward() override;

private:
    int32_t _attendId = 0;
};

class UICardAttendanceSlot : public UICardAttendanceReward {
public:
    // A day, by its place among those beside it.
    void SetData(const RowList<AttendCheckData>& days, int index);
};

// What a number of days brings besides, on a picture of its own.
class UICardEventListSlot : public UICardAttendanceSlot {
public:
    void SetData(const RowList<AttendCheckData>& days, int index);
};

}
