#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eMoveType, uint8_t, Stop = 0, Move = 1);

// Normal finds its own path, AutoLong follows the lines that are laid out for long ones.
DECLARE_ENUM(eMoveMethod, int32_t, None = 0, Stop = 1, Normal = 2, Long = 3, Directional = 4, AutoLong = 5);

// The side on which a character walks round another. Wait: neither is free.
DECLARE_ENUM(eDirectivity, int32_t, None = 0, Left = 1, Right = 2, Wait = 3);

DECLARE_ENUM(ePathfindMethod, int32_t, None = 0, PathFind = 1, PathFindByLinePath = 2, Directional = 3,
             SimpleStraight = 4, Chase = 5);

// Success and Modify found a path. Modify: a straight one that ends before its goal or beside it.
DECLARE_ENUM(ePathfindResult, int32_t, Fail = 0, InternalError = 1, NotUpdatable = 2, PathIsNull = 3, Duplicated = 4,
             NotContainsPoint = 5, InvalidNodeConnection = 6, InvalidStartPos = 7, InvalidEndPos = 8, BlockedArea = 9,
             SameStartEnd = 10, CalculateException = 11, LocomotionCollision = 12, LineNodePointException = 13,
             Modify = 14, Success = 15);

// What a walk does where the ground ends: Slide continues along the border, the others stop.
DECLARE_ENUM(ePathSlideType, int32_t, None = 0, Slide = 1, Wallrup = 2);

}
