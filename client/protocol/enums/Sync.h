#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eFieldObjectState, int32_t, None = 0, Appear = 1, Disappear = 2, ChangePriority = 3,
             SectionMoveDisappear = 4);

// Spawn is new in the zone, Appear comes into sight, Disappear and Escape leave it. The client ignores the others: a
// character dies by a battle event.
DECLARE_ENUM(eActionSyncType, int32_t, None = 0, Spawn = 1, Appear = 2, Disappear = 3, Move = 4, Die = 5, Teleport = 6,
             ActorChangedInfo = 7, Escape = 8);

// Bits: what has changed about a character.
DECLARE_ENUM(eUserActorDirtyFlag, int32_t, None = 0, BattleState = 1, ChangedEquipItem = 2, Levelup = 4, PurpleMan = 8,
             MoveSpeed = 16, AttackSpeed = 32, CastingSpeed = 64, PropensityGrade = 128, Guild = 256, ChangeClass = 512,
             PropensityValue = 1024, WeightChange = 2048);

}
