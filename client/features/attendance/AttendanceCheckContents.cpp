/*
 * Keeps the player's attendance record and claims its rewards from the server. The record comes in
 * through SetUserEventList, and successful answers take the claimed rewards out of its clearCount.
 * Whether clearCount is empty decides the red dot, which is set before OnChanged is raised. Open
 * goes by that dot: it either claims everything and leaves the calendar to the answer, or shows
 * the calendar at once.
 */
#include "client/features/attendance/AttendanceCheckContents.h"

#include "client/data/VantaConst.h"
#include "client/features/attendance/UIAttendance90Popup.h"
#include "client/features/events/EventUtil.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/net/NetworkManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<AttendanceCheckContents> attendanceCheckContents;

}

const PacketHandlers<AttendanceCheckContents> AttendanceCheckContents::Handlers = {
    &AttendanceCheckContents::Process_SC_AttendReceiveReward,
    &AttendanceCheckContents::Process_SC_AttendReceiveAllSystemReward,
};

void AttendanceCheckContents::Open() {
    if (RedDotManager::Instance().IsDirty(eRedDotFlag::Attend)) return ReqAllSystemReward();
    UIManager::Instance().ShowUI<UIAttendance90Popup>(nullptr);
}

void AttendanceCheckContents::ReqAllSystemReward() {
    // Notes that the calendar is wanted before the request goes out. The handler of the answer
    // shows it only if TakePermission still allows it.
    _calendar = LateWindow::Ask();
    NetworkManager::Instance().Send(CS_AttendReceiveAllSystemReward());
}

void AttendanceCheckContents::ReqSystemReward(int32_t attendId) {
    NetworkManager::Instance().Send(CS_AttendReceiveReward{VantaConst::ATTEND_SYSTEM_ID, attendId});
}

void AttendanceCheckContents::SetUserEventList(const std::vector<UserEventPacket>& list) {
    auto* record = FindIf(list, [](const UserEventPacket& packet) {
        return packet.eventType == UserEventType::Attend && packet.eventId == VantaConst::ATTEND_SYSTEM_ID;
    });
    // A list without this event leaves the former record as it is.
    if (!record) return;
    _userAttendancePacket = *record;
    SetRedDot();
    OnChanged();
}

void AttendanceCheckContents::SetRedDot() const {
    // In the tutorial the dot is removed even if rewards wait, so Open then shows the calendar
    // without claiming.
    bool isInTutorial = TutorialContents::IsTutorialZone() || !TutorialContents::IsCompletedTutorial();
    if (_userAttendancePacket.clearCount.empty() || isInTutorial) {
        RedDotManager::Instance().RemoveDirty(eRedDotFlag::Attend);
    } else {
        RedDotManager::Instance().SetDirty(eRedDotFlag::Attend, true);
    }
}

// An event's page changes with the next list of events.
void AttendanceCheckContents::Process_SC_AttendReceiveReward(const SC_AttendReceiveReward& packet) {
    EventUtil::ShowRewardFailure(packet.result);
    // For other types of attendance only a failure is reported, and the record stays untouched.
    if (packet.result != Result::Success || packet.attendType != eAttendType::System) return;
    // The day is taken from the request that this packet answers. If 3 and 4 wait and the claim
    // was for 3, then 4 remains and the dot stays. Without the request nothing is removed.
    auto claim = NetworkManager::Instance().Answered<CS_AttendReceiveReward>();
    if (!claim) return;
    std::erase(_userAttendancePacket.clearCount, claim->attendId);
    SetRedDot();
    OnChanged();
}

// The rewards that could not be taken can be tried one by one in the calendar.
void AttendanceCheckContents::Process_SC_AttendReceiveAllSystemReward(const SC_AttendReceiveAllSystemReward& packet) {
    EventUtil::ShowRewardFailure(packet.result);
    if (packet.result == Result::Success) {
        _userAttendancePacket.clearCount.clear();
        // The claim can succeed without bringing anything, and then there is no message.
        if (!packet.receivedDic.Empty()) {
            UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_CheckSystem_TakeReward");
        }
        SetRedDot();
        OnChanged();
    }
    // Reached after a failure too. It comes after the record is updated, so the calendar does not
    // open with rewards that were just taken.
    if (_calendar.TakePermission()) UIManager::Instance().ShowUI<UIAttendance90Popup>(nullptr);
}

}
