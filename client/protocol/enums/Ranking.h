/*
 * Numbers the ranking lists, their grades and their categories. eRankingType has no 0, so a zeroed
 * value names no list.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eRankingType, int32_t, Character = 1, Pvp = 2, Guild = 3, Arena = 4);

DECLARE_ENUM(eRankingGradeType, int32_t, None = 0, FirstGrade = 1, SecondGrade = 2, ThirdGrade = 3, FourthGrade = 4,
             FifthGrade = 5, SixthGrade = 6);

DECLARE_ENUM(eRankingCategory, int32_t, All = 0, Reward = 1, Max = 2);

}
