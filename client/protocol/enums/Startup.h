/*
 * Numbers the steps from launch to lobby, the errors on the way, and the scenes with the loading
 * between them.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eLoginStep, int32_t, None = 0, GetLauchInfo = 1, GameRating = 2, Initialize = 3, DownloadData = 4,
             InitData = 5, InitUI = 6, Login = 7, ConnectServer = 8, Lobby = 9);

// No error is 0. Error_Version stands apart at 1000, so the values are not a continuous range.
DECLARE_ENUM(eLoginError, int32_t, Error_InitLaunch = 1, Error_CatalogUpdate = 2, Error_DownloadFail = 3,
             Error_DownloadCancel = 4, Error_Version = 1000);

// The logos at the start.
DECLARE_ENUM(eScreenStep, int32_t, None = 0, Nimrow = 1, Solvik = 2);

// CI is the scene with the logos.
DECLARE_ENUM(eCurrentSceneType, int32_t, None = 0, CI = 1, Login = 2, Lobby = 3, Zone = 4);

DECLARE_ENUM(eLoadingType, int32_t, None = 0, Fade = 1, LobbyToZone = 2, MoveInZone = 3, ZoneToZone = 4);

}
