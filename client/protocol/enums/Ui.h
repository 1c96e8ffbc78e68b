#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// How a system message is shown.
DECLARE_ENUM(eDisplayType, int32_t, None = 0, Toast = 1, Battle = 2, Event = 3, Ad = 4, OnAreaEnter = 5, chat = 6);

DECLARE_ENUM(eMessageType, int32_t, None = 0, warning = 1, TIP = 2, Notice = 3);

DECLARE_ENUM(eBroadcastRange, int32_t, NONE = 0, PERSONAL = 1, GUILD = 2, SERVER = 3, INTERSERVER = 4, WORLD = 5);

DECLARE_ENUM(eButtonPosition, int32_t, Title = 1, List = 2, Under = 3);

// What the menu's buttons open.
DECLARE_ENUM(eMenuType, int32_t, BMStore = 1, Inventory = 2, Skill = 3, Quest = 4, Character = 5, Pet = 6,
             Collection = 7, Rank = 8, Crafting = 10, Trade = 11, Dungeon = 12, Guild = 13, Friend = 19, Achieve = 20,
             EventPopup = 21, WorldMap = 22, MemoryPlace = 23, Record = 24, Attend = 25, Renewed = 26, Post = 50,
             Tip = 51, Setting = 52, Exit = 53, BatterySaving = 54);

// What unlocks a button of the menu.
DECLARE_ENUM(eUILockType, int32_t, None = 0, Lock = 1, Level = 2, Tutorial = 3, Mission = 4);

DECLARE_ENUM(eCategoryContentType, int32_t, Quest = 1, Ranking = 2, Collection = 3, Dungeon = 4, Guild = 5);

DECLARE_ENUM(eContentTopMenu, int32_t, QuestStatistics = 101, QuestMain = 102, QuestSub = 103, QuestMission = 104,
             QuestGuild = 105, QuestEvent = 106, Ranking = 201, CollectionItem = 301, CollectionPet = 302,
             Dungeon = 401, GuildSkill = 501);

// Where an icon of the table is found. None: it is a file of its own.
DECLARE_ENUM(eAtlasType, int32_t, None = 0, Common = 1, Hud = 2);

// The atlases that windows take sprites from.
DECLARE_ENUM(eAtlasTypes, int32_t, Common = 0, Hud = 1, Lobby = 2, Pet = 3, Party = 4, Guild = 5, Skill = 6,
             Enchant = 7, Shop = 8, PetCollection = 9);

// The canvas on which a window is drawn, from the back to the front. Those after __ORDER_MAX__ have none.
DECLARE_ENUM(eUIDrawType, int32_t, Billboard = 0, HUD = 1, Widget = 2, Screen = 3, Popup = 4, Message = 5, Lock = 6,
             UIEffect = 7, __ORDER_MAX__ = 8, Card = 9, ETC = 10, Loading = 11);

// The part of the screen that a window takes up, so that no other is shown there.
DECLARE_ENUM(eUIPositionType, int32_t, None = 0, Center = 1, CenterSub = 2, CenterLeft = 3, CenterRight = 4, Left = 5,
             LeftSub = 6, LeftNext = 7, Right = 8, RightSub = 9, RightNext = 10);

DECLARE_ENUM(ePopupType, int32_t, OK = 0, YesNo = 1, Currency = 2, SimpleInputField = 3, SimpleExtend = 4);

DECLARE_ENUM(eSelectType, int32_t, OK = 0, YesOrNo = 1, None = 2);

// The windows that hide the line of the automatic move while they are open.
DECLARE_ENUM(eAodDisableTargetType, int32_t, PetDraw = 0);

// Whose title the top bar shows.
DECLARE_ENUM(ScreenContentsType, int32_t, Trade = 0, Pet = 1, Option = 2, Morph = 3, Craft = 4, BossDashBoard = 5,
             NpcShop = 6, Enchant = 7, AttachOption = 8, Mail = 9, Storage = 10, GuildJoin = 11, GuildCreate = 12,
             Guild = 13, Resolve = 14, Dungeon = 15, Quest = 16, Ranking = 17, Collection = 18, Achievement = 19,
             PvpHistory = 20, BMStore = 21, Renewed = 22);

// Bits: what has news for the player, and so a red dot.
DECLARE_ENUM(eRedDotFlag, int32_t, None = 0, Skill = 1, Inventory = 2, Pet = 8, Trade = 16, Character = 32, Mail = 128,
             Friend = 256, Collection = 512, Achievement = 1024, BMStore = 2048, PvpHistory = 4096, Quest = 8192,
             Attend = 16384, EventPopup = 32768, Guild = 65536, All = 2147483647);

DECLARE_ENUM(eRedDotType, int32_t, TOP_LEFT = 0, TOP_RIGHT = 1);

DECLARE_ENUM(eGuildReddot, int32_t, NewGuildMark = 0);

// Bits: why a nameplate is shown in full.
DECLARE_ENUM(eShowCondition, int32_t, none = 0, myPC = 1, picking = 2, displayByTable = 4, targeting = 8, search = 16);

DECLARE_ENUM(eUIMarkerQuestType, int32_t, None = 0, Main = 1, ClassChange = 2, Event = 3);

// What marks the nameplate of a monster.
DECLARE_ENUM(eUIMarkerType, int32_t, None = 0, PartyAssist = 1, Quest = 2, DailyDungeon = 3);

}
