/*
 * Names the game's features and the moments at which their schedules and states react. The lists
 * number features independently: 11 is Trade in eContentsType but Dungeon in ContentsType, so a
 * value has to be translated by name and not cast. In ContentsType, Invalid lies below the range
 * and Max, 25, is one past the last feature.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// What the servers can switch off.
DECLARE_ENUM(eContentsType, int32_t, None = 0, MailBox = 1, Crafting = 10, Trade = 11, Dungeon = 12, BMStore = 49,
             HotTime = 50);

DECLARE_ENUM(eContentNotifyType, int32_t, None = 0, HiddenBossSpawn = 1, HiddenBossDispose = 2, TradeExpired = 3,
             TradeSelled = 4, MailReceived = 5, FriendRequest = 6, ArenaRecruit = 7, Collection = 8, Observation = 9,
             PvpHistory = 10);

// The features that keep a state while the game is played.
DECLARE_ENUM(ContentsType, int32_t, Invalid = -1, Common = 0, Morph = 1, PKDrop = 2, NpcShop = 3, Storage = 4, Pet = 5,
             Trade = 6, WorldMap = 7, HiddenBoss = 8, Mail = 9, Resolve = 10, Dungeon = 11, Arena = 12, Ranking = 13,
             Tutorial = 14, Collection = 15, Punitive = 16, PvpHistory = 17, EventPopup = 18, BMStore = 19,
             BMPopupStore = 20, AttendanceCheck = 21, Buff = 22, Renewed = 23, BlockContents = 24, Max = 25);

// Its numbers differ from those of ClientStateTrigger: OnExitGame is 5 here and 1 there.
DECLARE_ENUM(ContentsScheduleTrigger, int32_t, OnEnterGame = 0, OnEnterZone = 1, OnReadyZone = 2, OnExitZone = 3,
             OnMoveArea = 4, OnExitGame = 5);

DECLARE_ENUM(ClientStateTrigger, int32_t, OnEnterGame = 0, OnExitGame = 1);

DECLARE_ENUM(EventScheduleType, int32_t, Condition = 0, Trigger = 1, Time = 2);

DECLARE_ENUM(eBroadCastingContentType, int32_t, None = 0, Craft = 1, Alchemy = 2);

}
