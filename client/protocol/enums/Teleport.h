#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eTeleportType, int32_t, None = 0, Fixed = 1, Custom = 2, Quest = 3, Tutorial = 6, Guild = 7,
             DungeonDie = 8, Max = 9);

DECLARE_ENUM(eFollowType, int32_t, None = 0, Party = 1, Friend = 2);

DECLARE_ENUM(eLinkGroupType, int32_t, none = 0, GuildPlaceMove = 1);

// A place's icon on the map. None is not shown there.
DECLARE_ENUM(eMovePointUiType, int32_t, None = 0, Camp = 1, Field = 2, Dungeon = 3, Castle = 4);

DECLARE_ENUM(eMoveCostType, int32_t, Free = 0, Gold = 1, Cash = 2);

DECLARE_ENUM(eUseTeleportAreaType, int32_t, None = 0, Normal = 1, Safety = 2, Combat = 3, Event = 4);

// Bits: what a place of arrival serves for.
DECLARE_ENUM(eTeleportAreaType, int32_t, None = 0, Village = 1, Revival = 4, Map = 8, All = 2147483647);

// The lists run the other way: TimeAsc has the newest first, NameAsc begins at the end of the alphabet.
DECLARE_ENUM(eSortWayPoint, int32_t, None = 0, TimeDesc = 1, TimeAsc = 2, NameDesc = 3, NameAsc = 4);

}
