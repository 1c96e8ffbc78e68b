#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// None is at any time.
DECLARE_ENUM(eDayNightType, int32_t, None = 0, Day = 1, Night = 2, Max = 3);

// What makes a spawner spawn.
DECLARE_ENUM(eConditionType, int32_t, None = 0, NormalSpawn = 1, ProbSpawn = 2, OnTimeSpawn = 3, TimeProbSpawn = 4);

DECLARE_ENUM(eSummonType, int32_t, SelfSummon = 1, TargetSummon = 2);

DECLARE_ENUM(eNextWaveType, int32_t, None = 0, AllDie = 1, Time = 2);

DECLARE_ENUM(ePatrolType, int32_t, None = 0, Wander = 1, Waypoint = 2);

// Whether a spawner uses its own values or the table's.
DECLARE_ENUM(eSpawnDataOpType, int32_t, ToolOption = 0, TableOption = 1);

DECLARE_ENUM(eSpawnerShapes, int32_t, Circle = 0, Rectangle = 1);

DECLARE_ENUM(eSpawnerType, int32_t, NPC = 0, Event = 1);

DECLARE_ENUM(eSpawnPositionType, int32_t, Random = 0, Center = 1);

}
