#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// A character's relation to a fight whose loser is taunted.
DECLARE_ENUM(eTauntTargetType, int32_t, None = 0, Winner = 1, WinnerGuild = 2, WinnerFriend = 3, Loser = 4,
             LoserGuild = 5, LoserFriend = 6);

DECLARE_ENUM(eBattleResult, int32_t, None = 0, Win = 1, Lose = 2, Assist = 3);

// A character's alignment, which follows from its killing of other players.
DECLARE_ENUM(ePropensityType, int32_t, None = 0, Neutral = 1, Lawful = 2, Chaotic = 3);

// What has killed a character.
DECLARE_ENUM(ePlayerDeathType, int32_t, Default = 0, Monster = 1, Player = 2);

DECLARE_ENUM(ePvpHistoryFilter, int32_t, All = 0, Kill = 1, Death = 2, Assist = 3);

DECLARE_ENUM(ePvpHistoryMenu, int32_t, Main = 0, MyHistory = 1, Ranking = 2, Message = 3, Rules = 4, Max = 5);

}
