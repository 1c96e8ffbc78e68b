#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Those from GotoLobby on take the player out of the game.
DECLARE_ENUM(eZoneChangeType, int32_t, None = 0, LastPosition = 1, ZoneMove = 2, Resurrection = 3, GotoLobby = 4,
             Logout = 5, Kickout = 6);

DECLARE_ENUM(eZoneForceChangeType, int32_t, None = 0, GuildPlace_TimeOut = 1, GuildPlace_Upgrade = 2,
             GuildPlace_RemoveGuild = 3);

DECLARE_ENUM(eZoneType, int32_t, Unknown = 0, Normal = 1, UiDungeon = 2, ArenaWaitRoom = 3, ArenaFirstRound = 4,
             ArenaSecondRound = 5, ArenaThirdRound = 6, ArenaFourthRound = 7, PunitiveDungeon = 8, GuildPlace = 9,
             DailyDungeon = 10, HiddenBoss = 11);

// UserCount marks an instance, a zone that is created for those who enter it.
DECLARE_ENUM(eZoneDisposeType, int32_t, NotDispose = 0, UserCount = 1);

DECLARE_ENUM(eZoneUIMapType, int32_t, Normal = 0, Dungeon = 1, TestMap = 99);

DECLARE_ENUM(eZoneMapType, int32_t, NormalMap = 0, LayerExtendMap = 98);

// When a part of the scenery changes, and how.
DECLARE_ENUM(SEventCondition, int32_t, None = 0, HiddenBoss = 1, GuildHouseInOut = 2);

DECLARE_ENUM(SEventExcuteType, int32_t, None = 0, ChangeCloud = 1, HideHouseRoof = 2);

// In Safety and Town a player attacks no other player.
DECLARE_ENUM(eAreaType, int32_t, Normal = 1, Safety = 2, Combat = 3, Event = 4, Town = 5);

// The shape of an area.
DECLARE_ENUM(FigureType, int32_t, None = 0, Rectangle = 1, Circle = 2, Polymesh = 3);

DECLARE_ENUM(eWeatherType, int32_t, None = 0, Rain = 1, Sand = 2);

DECLARE_ENUM(eWeatherConfig, int32_t, Always = 1, Random = 2);

// Who is notified of a drop event.
DECLARE_ENUM(eNoticeType, int32_t, None = 0, AllZone = 1, CurrentZone = 2);

}
