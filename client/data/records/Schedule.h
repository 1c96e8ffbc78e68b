/*
 * Describes which events a server starts and when, as plain records whose numbers, flags and enums
 * start at zero. Each record's Members hands a visitor a number, a name and a pointer to member
 * for every field, in declaration order, so generic code can read or fill a record without knowing
 * its layout. A schedule refers to its event through ServerEventTaskId, a plain integer that
 * nothing here checks against the tasks.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Server.h"

namespace vanta {

// An event that a server starts.
struct ServerEventTask {
    int32_t Id = 0;
    eServerEventType ServerEventType{};
    eServerEventSubType ServerEventSubType{};
    eServerEventTargetType ServerEventTargetType{};
    int32_t ServerEventData = 0;

    // The pointers differ in type from call to call, so the visitor's call operator must be
    // generic or overloaded for the integer fields and for each of the three enums.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ServerEventTask::Id);
        member(2, "ServerEventType", &ServerEventTask::ServerEventType);
        member(3, "ServerEventSubType", &ServerEventTask::ServerEventSubType);
        member(4, "ServerEventTargetType", &ServerEventTask::ServerEventTargetType);
        member(5, "ServerEventData", &ServerEventTask::ServerEventData);
    }
};

// When it starts it.
struct ServerScheduleData {
    int32_t Id = 0;
    eServerType ServerType{};
    int32_t ServerEventTaskId = 0;
    bool ServerStartSchedule = false;
    bool Enable = false;
    eApplyTimeScheduleType ApplyTimeScheduleType{};
    // A list, so one record can cover several weekdays. It starts out empty, and a visitor has to
    // cope with a vector here beside the scalar fields.
    std::vector<eDayOfWeek> StartDayOfWeek;
    int32_t StartHourValue = 0;
    int32_t StartMinuteValue = 0;
    int32_t EndEventValue = 0;
    int32_t RandomTime = 0;
    int32_t ServerNotifyEventDataKey = 0;
    int32_t NextScheduleId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ServerScheduleData::Id);
        member(2, "ServerType", &ServerScheduleData::ServerType);
        member(3, "ServerEventTaskId", &ServerScheduleData::ServerEventTaskId);
        member(4, "ServerStartSchedule", &ServerScheduleData::ServerStartSchedule);
        member(5, "Enable", &ServerScheduleData::Enable);
        member(6, "ApplyTimeScheduleType", &ServerScheduleData::ApplyTimeScheduleType);
        member(7, "StartDayOfWeek", &ServerScheduleData::StartDayOfWeek);
        member(8, "StartHourValue", &ServerScheduleData::StartHourValue);
        member(9, "StartMinuteValue", &ServerScheduleData::StartMinuteValue);
        member(10, "EndEventValue", &ServerScheduleData::EndEventValue);
        member(11, "RandomTime", &ServerScheduleData::RandomTime);
        member(12, "ServerNotifyEventDataKey", &ServerScheduleData::ServerNotifyEventDataKey);
        member(13, "NextScheduleId", &ServerScheduleData::NextScheduleId);
    }
};

}
