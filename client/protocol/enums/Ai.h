/*
 * Lists the ways to choose a target, by agro, distance, HP or first attack, and the stances on
 * attacking.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eTargetType, int32_t, None = 0, HighestAgro = 1, SecondAgro = 2, NearestTarget = 3, FarthestTarget = 4,
             LowestHpTarget = 5, HighestHpTarget = 6, FirstAttacker = 7);

DECLARE_ENUM(eAggressiveType, int32_t, NotAttack = 0, FirstAttack = 1, NotFirstAttack = 2);

}
