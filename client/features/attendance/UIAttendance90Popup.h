#pragma once

#include <optional>

#include "client/features/attendance/AttendanceTabs.h"
#include "client/features/attendance/UICardAttendanceSlot.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The calendar of the attendance that never ends: a tab for each month, what a number of its days brings besides, and
// the reward for all days of all months.
class UIAttendance90Popup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowFixedReward(int32_t rewardConfirmId, const RowList<AttendCheckData>& allDays);

    Ref<AttendanceTabs> _tabs;
    // Of the selected month.
    RowList<AttendCheckData> _days;
    RowList<AttendCheckData> _accumulated;
    std::optional<CachedCards<UICardAttendanceSlot>> _gridCards;
    std::optional<CachedCards<UICardEventListSlot>> _listCards;
};

}
