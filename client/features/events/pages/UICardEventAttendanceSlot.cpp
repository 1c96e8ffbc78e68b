/*
 * Shows one attendance day, with its state worked out from the player's attendance packet. SetData
 * keeps just the two ids, so the later reward request does not depend on the packet still being
 * there.
 */
#include "client/features/events/pages/UICardEventAttendanceSlot.h"

#include "client/core/text/Localization.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"

namespace vanta {

REGISTER_KIND(UICardEventAttendanceSlot, "UI/Event/WeekAttendance/UICardEventAttendanceSlot.prefab");

void UICardEventAttendanceSlot::SetData(const AttendCheckData& day, const UserEventPacket& attendance) {
    _eventId = attendance.eventId;
    _attendId = day.Id;
    eStateDayCheckType state = EventUtil::GetDayState(day, attendance);
    SetText("lbl_attendNumber", Localization::Format("{0}회", day.DayCheckCount));
    SetActive("obj_attendance", state == eStateDayCheckType::Attendance);
    SetActive("obj_completed", state == eStateDayCheckType::Completed);
    // Attendance is the state in which the reward is offered; Completed marks the day as done
    // instead.
    ShowReward(day.Reward, state == eStateDayCheckType::Attendance);
}

void UICardEventAttendanceSlot::RequestReward() {
    EventPopupContents::ReqBattleEventAttendReward(_eventId, _attendId);
}

}
