#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eDungeonType, int32_t, Normal = 1, Myth = 2, TimeAttack = 3);

// How the time in a dungeon is counted.
DECLARE_ENUM(eStayApplyType, int32_t, None = 0, Away = 1, TriggerApply = 2);

// When the time for a group of dungeons is reset.
DECLARE_ENUM(eResetCycle, int32_t, None = 0, Daily = 1, Weekly = 2, monthly = 3);

// What a daily dungeon asks of the player.
DECLARE_ENUM(eMissionType, int32_t, Escape = 1, MonsterKill = 2, Guard = 3, TargetKill = 4);

DECLARE_ENUM(eHiddenBossStatusType, int32_t, None = 0, Spawned = 1, Dead = 2, Expired = 3);

// What brings a hidden boss.
DECLARE_ENUM(eSpawnConditionType, int32_t, KillMonster = 1);

// The two sides of the dungeon window.
DECLARE_ENUM(WindowMode, int32_t, DailyDungeon = 0, SpecialDungeon = 1);

// The seconds that are left when a countdown turns to its warning colour.
DECLARE_ENUM(RemainAlertTimeClassify, int32_t, Default = 600, DailyDungeon = 60);

}
