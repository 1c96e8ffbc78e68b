#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// What a player does there.
DECLARE_ENUM(eShopType, int32_t, Buy = 1, Sell = 2);

// Whose purchases count towards the limit of a shop item.
DECLARE_ENUM(eBelongType, int32_t, None = 0, Account = 1, Character = 2, Guild = 3);

// When that count is reset.
DECLARE_ENUM(eResetRechargeType, int32_t, None = 0, Daily = 1, Week = 2, Month = 3);

// The tabs of a shop, and of the warehouse.
DECLARE_ENUM(eShopMenuType, int32_t, All = 0, Equip = 1, Use = 2, Etc = 3);

}
