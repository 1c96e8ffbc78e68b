#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eMailType, int32_t, None = 0, System = 1, User = 2, Guild = 3, GM = 4);

DECLARE_ENUM(eSendCurrencyType, int32_t, None = 0, Gold = 1, Dia = 2);

// A mail goes up in this order, never down.
DECLARE_ENUM(eMailState, int32_t, UnRead = 0, Read = 1, ReceivedAttachItem = 2, Deleted = 3);

}
