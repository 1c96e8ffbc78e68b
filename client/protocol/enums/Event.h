#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(UserEventType, uint8_t, None = 0, BattlePass = 1, BattlePassMission = 2, Attend = 3, AttendEvent = 4,
             LoginKeep = 5, DailyMission = 6, DailySubMission = 7, EventMission = 8, EventExchange = 9);

DECLARE_ENUM(eAttendType, int32_t, System = 1, Event = 2);

// A day of an attendance.
DECLARE_ENUM(eDayCheckType, int32_t, Normal = 1, Special = 2, Accumulated = 3);

// How a mission of the battle pass repeats.
DECLARE_ENUM(eSubGroup, int32_t, OnceMission = 1, EveryDayMission = 2, EveryDayResetMission = 3);

// The page on which an event is shown.
DECLARE_ENUM(eEventType, int32_t, EventPass = 1, EventCheck = 2, EventLoginKeep = 3, EventExchange = 4,
             EventMission = 5, EventDailyMission = 6);

// How the number of exchanges is limited.
DECLARE_ENUM(eItemRangeType, int32_t, None = 0, Sever = 1, Daily = 2);

// What an event task belongs to.
DECLARE_ENUM(eMainCategory, int32_t, Quest = 1, SummonNpc = 2, Teleport = 3, Cinema = 4, Zone = 5, HiddenBoss = 7);

// When an event task happens, or what it does.
DECLARE_ENUM(eSubCategory, int32_t, QuestAccept = 1, EventSummon = 2, EventSpawn = 3, WaveSpawn = 4, Teleport = 5,
             Cinema = 6, TimeAttackStart = 7, QuestProceeding = 10, QuestComplete = 11, QuestCompleteVisit = 12,
             QuestCompleteClassChange = 13, MonsterKillCount = 201);

// Whom an event task concerns.
DECLARE_ENUM(eApplyEventTarget, int32_t, None = 0, Self = 1, BattleJoin = 2, Party = 3, Guild = 4, All = 5);

// The reward of a day of an attendance: not due yet, taken, or waiting.
DECLARE_ENUM(eStateDayCheckType, int32_t, None = 1, Completed = 2, Attendance = 3);

}
