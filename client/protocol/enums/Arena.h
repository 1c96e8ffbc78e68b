/*
 * Numbers the rules of an arena: how it is won, what earns points, where players appear and how
 * they revive, and how far it has got.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eArenaWinType, int32_t, Point = 1, FirstPoint = 2, Pvp = 3, Survival = 4);

DECLARE_ENUM(eArenaGetPointType, int32_t, Kill = 1, PvpKill = 2);

DECLARE_ENUM(eArenaUserSpawnType, int32_t, Position = 1, Random = 2);

DECLARE_ENUM(eArenaReviveType, int32_t, General = 1, Recovery = 2, Unable = 3);

// Max is one past DeathMatch, a bound and not a stage.
DECLARE_ENUM(eArenaStage, int32_t, Waiting = 0, BattleFlag = 1, DefeatMonster = 2, KillCountMission = 3, DeathMatch = 4,
             Max = 5);

DECLARE_ENUM(eArenaState, int32_t, None = 0, Waiting = 1, Playing = 2);

// How far a stage of the arena is.
DECLARE_ENUM(eColoState, int32_t, Ready = 0, Playing = 1, End = 2);

}
