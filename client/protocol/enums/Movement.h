#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eMoveType, uint8_t, Stop = 0, Move = 1);

DECLARE_ENUM(eFieldObjectState, int32_t, None = 0, Appear = 1, Disappear = 2, ChangePriority = 3,
             SectionMoveDisappear = 4);

DECLARE_ENUM(eActionSyncType, int32_t, None = 0, Spawn = 1, Appear = 2, Disappear = 3, Move = 4, Die = 5, Teleport = 6,
             ActorChangedInfo = 7, Escape = 8);

DECLARE_ENUM(eUserActorDirtyFlag, int32_t, None = 0, BattleState = 1, ChangedEquipItem = 2, Levelup = 4, PurpleMan = 8,
             MoveSpeed = 16, AttackSpeed = 32, CastingSpeed = 64, PropensityGrade = 128, Guild = 256, ChangeClass = 512,
             PropensityValue = 1024, WeightChange = 2048);

DECLARE_ENUM(eMoveMethod, int32_t, None = 0, Stop = 1, Normal = 2, Long = 3, Directional = 4, AutoLong = 5);

DECLARE_ENUM(eDirectivity, int32_t, None = 0, Left = 1, Right = 2, Wait = 3);

DECLARE_ENUM(ePathfindMethod, int32_t, None = 0, PathFind = 1, PathFindByLinePath = 2, Directional = 3,
             SimpleStraight = 4, Chase = 5);

DECLARE_ENUM(ePathfindResult, int32_t, Fail = 0, InternalError = 1, NotUpdatable = 2, PathIsNull = 3, Duplicated = 4,
             NotContainsPoint = 5, InvalidNodeConnection = 6, InvalidStartPos = 7, InvalidEndPos = 8, BlockedArea = 9,
             SameStartEnd = 10, CalculateException = 11, LocomotionCollision = 12, LineNodePointException = 13,
             Modify = 14, Success = 15);

DECLARE_ENUM(ePathSlideType, int32_t, None = 0, Slide = 1, Wallrup = 2);

DECLARE_ENUM(FigureType, int32_t, None = 0, Rectangle = 1, Circle = 2, Polymesh = 3);

}
