/*
 * Numbers what a quick slot holds and what is done to it.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eQuickSlotEntityType, int32_t, None = 0, Item = 1, ConsumeItem = 2, Skill = 3);

DECLARE_ENUM(eQuickSlotActionType, int32_t, Add = 0, Remove = 1, AutoOn = 2, AutoOff = 3);

}
