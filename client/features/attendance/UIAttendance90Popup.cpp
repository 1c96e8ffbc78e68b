/*
 * Fills the calendar popup from the attendance table and the player's attendance packet. OnShow, a
 * change of that packet and the choice of another tab all lead to Refresh, which hands the days to
 * the tabs, reads back those of the selected group and splits them between the grid and the list.
 * The callbacks set in Init take a day by index from _days and _accumulated, so both must be
 * filled before Reload gets their sizes.
 */
#include "client/features/attendance/UIAttendance90Popup.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/event/LoaderAttendCheckData.h"
#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/events/EventUtil.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIAttendance90Popup, "UI/Attendance/UIAttendance90Popup.prefab");

// Before the server has told of the player, it shows the first months.
void UIAttendance90Popup::Refresh() {
    const auto& table = DataManager::Get<LoaderAttendCheckData>();
    int group = AttendanceCheckContents::Instance().userAttendancePacket().premiumCount;
    int cycle = group == 0 ? table.GetFirstSystemAttendCheckGroup() : table.GetAttendCheckGroupByGroup(group);
    RowList<AttendCheckData> allDays = table.GetAttendCheckDataListByAttendGroup(cycle, eAttendType::System);
    _tabs->SetData(allDays, group);

    // Refresh runs again on the same window, so without this the days of the month shown before
    // would be listed as well.
    _days.clear();
    _accumulated.clear();
    for (Row<AttendCheckData> day : _tabs->SelectedDays()) {
        (day->DayCheckType == eDayCheckType::Accumulated ? _accumulated : _days).push_back(day);
    }
    _gridCards->Reload(static_cast<int>(_days.size()));
    _listCards->Reload(static_cast<int>(_accumulated.size()));

    Row<AttendCheckConfig> config = table.GetAttendCheckConfigByGroup(VantaConst::ATTEND_SYSTEM_ID, cycle);
    ShowFixedReward(CellOf(config, &AttendCheckConfig::FixedReward), allDays);
}

void UIAttendance90Popup::Init() {
    SetCloseButton("btnClose");
    _tabs = Element<AttendanceTabs>("obj_tabs");
    // Refresh hands the tabs the same days again, so this works only as long as SetData keeps the
    // player's choice for days it already has.
    _tabs->onSelected = [this] { Refresh(); };
    _gridCards.emplace(Element("grid"));
    _gridCards->OnReloaded = [this](int index, UICardAttendanceSlot& card) { card.SetData(_days, index); };
    _listCards.emplace(Element("eventList"));
    _listCards->OnReloaded = [this](int index, UICardEventListSlot& card) { card.SetData(_accumulated, index); };
}

void UIAttendance90Popup::OnShow() {
    ListenWhileShown(AttendanceCheckContents::Instance().OnChanged, [this] { Refresh(); });
    // The listener covers only the time the popup is shown, so this call makes up for changes that
    // came while it was hidden.
    Refresh();
}

// It can be taken once all others have been.
void UIAttendance90Popup::ShowFixedReward(int32_t rewardConfirmId, const RowList<AttendCheckData>& allDays) {
    using enum eStateDayCheckType;
    const UserEventPacket& attendance = AttendanceCheckContents::Instance().userAttendancePacket();
    // This looks at the days of the whole cycle, not only at the selected month.
    bool isNext = std::ranges::all_of(allDays, [&attendance](Row<AttendCheckData> day) {
        return EventUtil::GetDayState(*day, attendance) == Completed;
    });
    bool waits = Contains(attendance.clearCount, LoaderAttendCheckData::fixedRewardId);
    eStateDayCheckType state = None;
    // With a day still open the state stays None. Once all are completed, fixedRewardId in
    // clearCount means the reward still waits to be taken, and its absence means it has been
    // taken.
    if (isNext) state = waits ? Attendance : Completed;
    SetActive("obj_fixed", rewardConfirmId > 0);
    SetActive("fixed_disabled", !isNext);
    Element<UICardAttendanceReward>("fixedReward")
        ->SetReward(LoaderAttendCheckData::fixedRewardId, rewardConfirmId, state);
}

}
