#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Milestones of a player. They are reported, by these names, to the services that measure what advertising brings.
DECLARE_ENUM(eAdjustType, int32_t, Resource_Down = 1, Login = 2, security = 3, NickName = 4, RU_Tutorial_1step = 5,
             Tutorial_2step = 6, Tutorial_3step = 7, Tutorial_4step = 8, Tutorial_5step = 9, Tutorial_6step = 10,
             Tutorial_7step = 11, _10min = 12, _20min = 13, _30min = 14, _1hour = 15, _2hour = 16, level_10 = 17,
             level_15 = 18, level_20 = 19, level_25 = 20, level_30 = 21, level_35 = 22, level_40 = 23, level_45 = 24,
             level_50 = 25, first_job = 26, episode_1 = 27, episode_2 = 28, episode_3 = 29, episode_4 = 30,
             episode_5 = 31, Guild = 32, hunt_monster_1000_kill = 33, hunt_Dungeon_1_time = 34, hunt_10000000_gold = 35,
             hunt_5000_point = 36, item_1time_seccess = 37, item_1time_fail = 38, item_28_time_Production = 39,
             item_A_Production = 40, item_S_Production = 41, item_SS_Production = 42, item_1_Time_Decomposition = 43,
             orbendale_1time_A = 44, orbendale_1time_S = 45, orbendale_1time_SS = 46, orbendale_1time_SSS = 47,
             orbendale_1time_Synthetic = 48, orbendale_Lv10 = 49, Dungeon_1_1 = 50, Dungeon_1_2 = 51, Dungeon_1_3 = 52,
             Dungeon_1_4 = 53, Dungeon_1_5 = 54, Dungeon_2_1 = 55, Dungeon_2_2 = 56, Dungeon_2_3 = 57, Dungeon_2_4 = 58,
             cash_shop_open = 59, cash_Purchase = 60, cash_starter = 61, cash_dia = 62, cash_orbendale = 63,
             cash_lv15_pack = 64, cash_lv30_pack = 65, cash_lv50_pack = 66, IAP = 67);

}
