/*
 * Names where goods come from, where they are kept, whose money is meant, and what a notice says
 * has happened to them.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eItemFromType, int32_t, None = 0, Drop = 1, Alchemy = 2, Craft = 3, Item = 4, Enchant = 5, Resolve = 6,
             Tutorial = 7, QuestStat = 8, Achievement = 9, LevelUp = 10, Event = 11, Shop = 12, Attend = 13,
             DungeonReward = 14, GuildGive = 15, BMStore = 16, DailyMission = 17);

DECLARE_ENUM(eNotifyItemStatus, int32_t, Update = 0, Add = 1, Delete = 2, NotEnoughSpace = 3);

// Not numbered like eNotifyItemStatus: 0 is no change here but Update there, and 2 is Sub here but
// Delete there.
DECLARE_ENUM(eNotifyCurrencyStatus, int32_t, None = 0, Add = 1, Sub = 2, Reset = 3);

// Where an item is stored.
DECLARE_ENUM(eItemState, int32_t, Inventory = 0, PkDrop = 1, Warehouse = 2, Rune = 3, TradeSellWait = 11);

DECLARE_ENUM(eCurrencyBelongType, int32_t, None = 0, Character = 1, User = 2, Guild = 3);

DECLARE_ENUM(eMoneyType, int32_t, Gold = 0, Cash = 1);

}
