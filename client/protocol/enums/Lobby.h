#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eLobbySlot, int32_t, Empty = 0, Live = 1, Lock = 2, Dead = 3);

DECLARE_ENUM(eLobbyMoveType, int32_t, None = 0, UnDo = 1, Login = 2, Select = 3, Create = 4);

DECLARE_ENUM(eLobbyTimelineState, int32_t, Standby = 0, SelectionStart = 1, SelectionIng = 2, MakeAchoice = 3,
             BackToStandby = 4);

DECLARE_ENUM(eCustomMenu, int32_t, Face = 0, Hair = 1, Body = 2);

DECLARE_ENUM(eCurrentSceneType, int32_t, None = 0, CI = 1, Login = 2, Lobby = 3, Zone = 4);

DECLARE_ENUM(eLoadingType, int32_t, None = 0, Fade = 1, LobbyToZone = 2, MoveInZone = 3, ZoneToZone = 4);

DECLARE_ENUM(eScreenStep, int32_t, None = 0, Nimrow = 1, Solvik = 2);

}
