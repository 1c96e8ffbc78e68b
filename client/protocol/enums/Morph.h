#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// The marks that the player gives to morphs. FirstFavorites has one morph alone, which the quick slots use.
DECLARE_ENUM(eFavoritesType, int32_t, None = 0, Favorites = 1, FirstFavorites = 2);

// Whether a morph fights at close quarters or from afar.
DECLARE_ENUM(eMorphType, int32_t, ShortType = 1, LongType = 2);

DECLARE_ENUM(MorphUIMenu, int32_t, Morph = 0, Max = 1);

}
