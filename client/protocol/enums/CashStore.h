#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Start and End are the first and the last that products have.
DECLARE_ENUM(eStoreCategory, int32_t, None = 0, Package = 1, Start = 1, Event = 2, Term = 3, Summon = 4, Mileage = 5,
             End = 5);

// All stands for the whole category in searches.
DECLARE_ENUM(eStoreSubCategory, int32_t, None = 0, Event = 1, Start = 1, Starter = 2, EventRepeat = 3, Container = 4,
             Summons = 5, Equipment = 6, Expendables = 7, Material = 8, MagicBook = 9, SummonsItem = 10, End = 10,
             All = 11);

// The badge on a product.
DECLARE_ENUM(eMarker, int32_t, None = 0, EVENT = 1, HOT = 2, NEW = 3, BEST = 4, DCRATE = 5);

DECLARE_ENUM(ePriceType, int32_t, None = 0, Gold = 1, Diamond = 2, Mileage = 3, BattlePoint = 4, Cash = 5);

// Whose purchases count towards the limit of a product. None: they are not counted.
DECLARE_ENUM(eLimitUnit, int32_t, None = 0, AccountLimit = 1, CharacterLimit = 2);

// When that count is reset.
DECLARE_ENUM(eUpdateCycle, int32_t, None = 0, Daily = 1, Weekly = 2, Monthly = 3);

// What is hidden of a sub-category: its tab, or its products too.
DECLARE_ENUM(eCategoryViewType, int32_t, None = 0, HideButton = 1, HideAll = 2);

}
