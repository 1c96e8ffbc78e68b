#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eLoginType, int32_t, Login = 0, FastZoneLogin = 1, FastLobbyLogin = 2);

// The platform that the player signs in from. An empty field of this number tells it, before all others.
DECLARE_ENUM(eLoginPlatform, int32_t, None = 0, IOS = 71, AOS = 72, Windows = 73);

DECLARE_ENUM(eUserLogoutType, int32_t, None = 0, UserLogout = 1, Disconnected = 2, TimeOut = 3);

DECLARE_ENUM(eUserKickType, int32_t, AllUserKickByManagement = 0, UserKickByManagement = 1, UserKickByNotPlaying = 2);

DECLARE_ENUM(UserBlockType, int32_t, TemporarySanction = 0, NormalSanction = 1, Chatting = 2);

DECLARE_ENUM(eServerGroupState, int32_t, Close = 0, Open = 1);

DECLARE_ENUM(eServerRecommandType, int32_t, None = 0, Recommand = 1, Event = 2, New = 3);

DECLARE_ENUM(eServerBusyType, int32_t, None = 0, Idle = 1, Normal = 2, Busy = 3);

DECLARE_ENUM(eCharacterDeleteType, int32_t, Delete = 0, Recovery = 1);

DECLARE_ENUM(eCharacterState, int32_t, None = 0, ReserveDelete = 1, Deleted = 2, CheckDelete = 3);

DECLARE_ENUM(eLoginStep, int32_t, None = 0, GetLauchInfo = 1, GameRating = 2, Initialize = 3, DownloadData = 4,
             InitData = 5, InitUI = 6, Login = 7, ConnectServer = 8, Lobby = 9);

DECLARE_ENUM(eLoginError, int32_t, Error_InitLaunch = 1, Error_CatalogUpdate = 2, Error_DownloadFail = 3,
             Error_DownloadCancel = 4, Error_Version = 1000);

DECLARE_ENUM(eAccountGroup, int32_t, All = 0, Sell = 1, Buy = 2);

DECLARE_ENUM(Language, int32_t, English = 0, Korean = 1, Chinese = 2, Unknown = 3);

}
