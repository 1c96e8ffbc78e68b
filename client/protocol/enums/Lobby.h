#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eCharacterState, int32_t, None = 0, ReserveDelete = 1, Deleted = 2, CheckDelete = 3);

// Delete reserves the deletion, and once its time has come carries it out. Recovery cancels it.
DECLARE_ENUM(eCharacterDeleteType, int32_t, Delete = 0, Recovery = 1);

// Dead: the character there is to be deleted.
DECLARE_ENUM(eLobbySlot, int32_t, Empty = 0, Live = 1, Lock = 2, Dead = 3);

// UnDo goes back to the characters, or to the login if there are none.
DECLARE_ENUM(eLobbyMoveType, int32_t, None = 0, UnDo = 1, Login = 2, Select = 3, Create = 4);

DECLARE_ENUM(eLobbyTimelineState, int32_t, Standby = 0, SelectionStart = 1, SelectionIng = 2, MakeAchoice = 3,
             BackToStandby = 4);

DECLARE_ENUM(eCustomMenu, int32_t, Face = 0, Hair = 1, Body = 2);

}
