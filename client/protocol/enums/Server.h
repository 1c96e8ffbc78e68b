/*
 * Numbers the state, load and recommendation of servers, the kinds of server, and the events they
 * run with their targets and times.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eServerGroupState, int32_t, Close = 0, Open = 1);

DECLARE_ENUM(eServerRecommandType, int32_t, None = 0, Recommand = 1, Event = 2, New = 3);

DECLARE_ENUM(eServerBusyType, int32_t, None = 0, Idle = 1, Normal = 2, Busy = 3);

DECLARE_ENUM(eServerEventType, int32_t, Arena = 1, Punitive = 2, Boss = 3);

/* The hundreds give the eServerEventType: ArenaRound is 102 / 100 = 1, Arena, and
   TimeProbBossStart is 302 / 100 = 3, Boss. */
DECLARE_ENUM(eServerEventSubType, int32_t, None = 0, ArenaStart = 101, ArenaRound = 102, PunitiveEvent = 201,
             PunitiveStart = 202, OnTimeBossStart = 301, TimeProbBossStart = 302);

DECLARE_ENUM(eServerEventTargetType, int32_t, none = 0, UserAll = 1, MonsterAll = 2, All = 3);

DECLARE_ENUM(eServerType, int32_t, Unknown = 0, Certify = 1, Gateway = 2, Game = 3, Community = 4, Database = 5,
             Trade = 6, Chatting = 7, Inter = 8, Orrin = 9, Log = 10, Develop = 11);

DECLARE_ENUM(eApplyTimeScheduleType, int32_t, None = 0, HourPeriod = 1, AtDateTime = 2);

/* Sunday is 1, not 0 as in tm_wday of the C library, because None takes the 0. */
DECLARE_ENUM(eDayOfWeek, int32_t, None = 0, Sunday = 1, Monday = 2, Tuesday = 3, Wednesday = 4, Thursday = 5,
             Friday = 6, Saturday = 7);

}
