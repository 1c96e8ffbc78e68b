#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// LoadingView is also that of the character sheet.
DECLARE_ENUM(eCamaraViewType, int32_t, QuaterView = 0, TopView = 1, FullShotView = 2, ChestView = 3, LoadingView = 4,
             TempView = 5);

// Max is no shake.
DECLARE_ENUM(eCameraShakeNoiseType, int32_t, camerashake_L = 0, camerashake_R = 1, camerashake_F = 2,
             camerashake_Random = 3, Max = 4);

// How much of the world is drawn behind windows.
DECLARE_ENUM(CameraUILevel, int32_t, Default = 0, Simple = 1, Lowest = 3);

}
