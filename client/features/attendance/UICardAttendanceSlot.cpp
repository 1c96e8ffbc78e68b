/*
 * Fills the cards of the attendance calendar, each kind building on the one before: a reward with
 * its state, a day with its number, and a day with a picture. Both SetData methods lead to
 * SetReward, which keeps the id that TakeReward later sends, so a card must be filled before its
 * reward is taken.
 */
#include "client/features/attendance/UICardAttendanceSlot.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/features/attendance/AttendanceCheckContents.h"
#include "client/features/events/EventUtil.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardAttendanceReward);
REGISTER_KIND(UICardAttendanceSlot, "UI/Attendance/UICardAttendanceSlot.prefab");
REGISTER_KIND(UICardEventListSlot, "UI/Attendance/UICardEventListSlot.prefab");

namespace {

constexpr int AccumulatedPictures = 3;

}

void UICardAttendanceReward::SetReward(int32_t attendId, int32_t rewardConfirmId, eStateDayCheckType state) {
    // This is the id of a day, or fixedRewardId when the popup shows the reward for all days.
    _attendId = attendId;
    SetActive("completed", state == eStateDayCheckType::Completed);
    SetActive("attendance", state == eStateDayCheckType::Attendance);
    ShowReward(rewardConfirmId, state == eStateDayCheckType::Attendance);
}

void UICardAttendanceReward::TakeReward() {
    AttendanceCheckContents::Instance().ReqSystemReward(_attendId);
}

void UICardAttendanceSlot::SetData(const RowList<AttendCheckData>& days, int index) {
    const AttendCheckData& day = *days.at(index);
    SetText("day", Localization::Format("UI_CheckSystem_Day", day.DayCheckCount));
    // The frame goes to the last of the days passed in, not of the whole cycle: among 28 days,
    // index 27 gets it.
    SetActive("finalFrame", index == std::ssize(days) - 1);
    SetReward(day.Id, day.Reward,
              EventUtil::GetDayState(day, AttendanceCheckContents::Instance().userAttendancePacket()));
}

void UICardEventListSlot::SetData(const RowList<AttendCheckData>& days, int index) {
    UICardAttendanceSlot::SetData(days, index);
    // Picture names count from 1, and places beyond the last picture repeat it: indexes 0, 1 and 2
    // give 1, 2 and 3, and index 5 gives 3 again.
    int picture = std::min(index + 1, AccumulatedPictures);
    UIManager::Instance().LoadSpriteAsync(Format("Art/Icon_RuntimeLoad/Event/BG_Event_0{0}.png", picture),
                                          Element<Image>("eventImg"));
}

}
