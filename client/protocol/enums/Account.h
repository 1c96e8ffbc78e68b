#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// The fast ones resume in a zone or in the lobby after the connection was lost.
DECLARE_ENUM(eLoginType, int32_t, Login = 0, FastZoneLogin = 1, FastLobbyLogin = 2);

// The platform that the player signs in from. The frame has its number as the id, and an empty field of that number
// before all others.
DECLARE_ENUM(eLoginPlatform, int32_t, None = 0, IOS = 71, AOS = 72, Windows = 73);

DECLARE_ENUM(eUserLogoutType, int32_t, None = 0, UserLogout = 1, Disconnected = 2, TimeOut = 3);

DECLARE_ENUM(eUserKickType, int32_t, AllUserKickByManagement = 0, UserKickByManagement = 1, UserKickByNotPlaying = 2);

DECLARE_ENUM(UserBlockType, int32_t, TemporarySanction = 0, NormalSanction = 1, Chatting = 2);

}
