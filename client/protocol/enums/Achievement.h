#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eAchievementCategory, int32_t, growth = 1, hunt = 2, Guild = 3, item = 4, pet = 5, PopUpStore = 6);

DECLARE_ENUM(eAchievementNotice, int32_t, InterNode = 1, GameNode = 2, GuildNode = 3, SelfNode = 4);

// Whose an achievement is.
DECLARE_ENUM(eBelongingType, int32_t, Account = 1, Character = 2);

// RewardAndComplete: the reward has been taken. Of quests and tutorials it says that the reward waits.
DECLARE_ENUM(eAchievementState, int32_t, None = 0, Proceeding = 1, Completed = 2, RewardAndComplete = 3);

DECLARE_ENUM(eAchievementPopupType, int32_t, None = -1, Add = 0, Complete = 1, Notify = 2);

DECLARE_ENUM(eAchievementTopbarList, int32_t, None = -1, Summary = 0, growth = 1, hunt = 2, Guild = 3, item = 4,
             pet = 5);

}
