#pragma once

#include <cstdint>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/UserEvent.h"
#include "client/ui/LateWindow.h"
#include "engine/base/Event.h"

namespace vanta {

// The attendance that never ends: a reward for each day, and one for all of them.
class AttendanceCheckContents : public ContentsBase<AttendanceCheckContents> {
public:
    static constexpr ContentsType Type = ContentsType::AttendanceCheck;
    static const PacketHandlers<AttendanceCheckContents> Handlers;

    Event<> OnChanged;

    // Which days the player has attended, and which rewards wait. Before the server has told, it is of group 0.
    const UserEventPacket& userAttendancePacket() const { return _userAttendancePacket; }

    // Takes all rewards if any wait, and shows the calendar.
    void Open();
    void ReqAllSystemReward();
    void ReqSystemReward(int32_t attendId);
    void SetUserEventList(const std::vector<UserEventPacket>& list);

protected:
    // Another character may have come.
    void OnReset() override { _userAttendancePacket = {}; }

private:
    // During the tutorial there is none.
    void SetRedDot() const;

    void Process_SC_AttendReceiveReward(const SC_AttendReceiveReward& packet);
    void Process_SC_AttendReceiveAllSystemReward(const SC_AttendReceiveAllSystemReward& packet);

    UserEventPacket _userAttendancePacket;
    LateWindow _calendar;
};

}
