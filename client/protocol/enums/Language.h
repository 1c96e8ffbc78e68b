#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Unknown stands for the language of the device.
DECLARE_ENUM(Language, int32_t, English = 0, Korean = 1, Chinese = 2, Unknown = 3);

}
