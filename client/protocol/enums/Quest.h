#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eRequestQuestType, int32_t, All = 0, NotOnlyCompleted = 1);

DECLARE_ENUM(eQuestAction, int32_t, ReqAccept = 0, ReqGiveUp = 1, ReqTalkComplete = 2, ReqRewardAndComplete = 3,
             ReqRewardInfo = 4, ReqClassChangeAndComplete = 5);

DECLARE_ENUM(eQuestTalkState, int32_t, TalkNone = 0, TalkEnd = 1);

DECLARE_ENUM(eQuestCategory, int32_t, Main = 1, Sub = 2, Mission = 3, Guild = 4, Event = 5);

DECLARE_ENUM(eQuestStatisticsAction, int32_t, InfoAll = 0, ReqRewardAndComplete = 1);

// RewardAndComplete: the task is done, the reward waits.
DECLARE_ENUM(eQuestState, int32_t, Unknown = 0, NeedAccept = 1, Proceeding = 2, RewardAndComplete = 3, Completed = 4,
             Reset = 5);

DECLARE_ENUM(eQuestSubCategory, int32_t, Day = 1, Week = 2, Month = 3, Event = 4, Etc = 5, Class = 6);

DECLARE_ENUM(eFailCheck, int32_t, None = 0, Fail = 1);

DECLARE_ENUM(eMainType, int32_t, Interaction = 1, Kill = 2, Item = 3, Visit = 4, Protection = 5, Guild = 6,
             ItemConstant = 7, Pet = 8, Dungeon = 9, Shop = 10);

// What a quest, an achievement or a mission of an event counts.
DECLARE_ENUM(eSubType, int32_t, InteractionNPC = 11, InteractionProp = 12, KillMonster = 21, KillObject = 22,
             PlayerKill = 23, AllKillMonster = 24, KillZoneMonster = 25, killPunitiveMonster = 26,
             KillSDungeonMonster = 27, ItemGain = 31, VisitZone = 41, VisitTrigger = 42, VisitGuard = 43,
             ProtectionNPC = 51, ProtectionObject = 52, GuildDonation = 61, ItemCrafting = 71, ItemEnchant = 72,
             ItemResolve = 73, ItemUse = 74, ItemTake = 75, PetMix = 81, DailyDungeon = 91, BuyItem = 101,
             CharacterLevel = 201, ClassAcquisition = 202, QuestCompleted = 203, TypeQuestCompleted = 204,
             MonsterType = 205, MonsterGrade = 206, CreateType = 207, GradeSuccess = 208, CraftSpecificItem = 209,
             TypeDecomposition = 210, GradeDecomposition = 211, DisassembleItems = 212, TypesEnhancements = 213,
             GradeImprovements = 214, EnhancetemsItem = 215, UseType = 216, ItemType = 217, AcquireType = 218,
             GetGrade = 219, PetAcquisition = 220, GetGradedPet = 221, PetLevel = 222, PickPetLevel = 223,
             PetSkillLevel = 224, GradePetSynthetic = 225, CompleteIllustratedBook = 226, ItemEnchantFail = 227,
             TradeItemSell = 228, TradeItemBuy = 229, GuildJoin = 230, UseCurrencyItem = 231, FriendRegistration = 232,
             UseStatPoint = 233, AttainStatPoint = 234, PunitiveJoin = 235, PunitiveBossKill = 236,
             DungeonTimeClear = 237, DaylyDungeonClear = 238, ArenaJoin = 239, Arenavictory = 240,
             ItemTypeResolve = 241, ItemTypeTake = 242, GoldItemTake = 243, EquipmentTake = 244, UserDeath = 245,
             InventoryLack = 246, SkillRegistrationGrade = 247, EquipmentTakeAll = 700);

// What the button on the card of a quest or tutorial does. None lets the game play the quest by itself.
DECLARE_ENUM(eAutoQuestActiveType, int32_t, None = 0, Inventory = 1, QuestTeleportPopup = 2, AutoQuestActiveMessage = 3,
             GuildDonation = 4, ItemCrafting = 5, ItemEnchant = 6, ItemResolve = 7, PetMix = 8, PunitiveDungeon = 9,
             DailyDungeon = 10, SpecialDungeon = 11, GuildRaidDungeon = 12, Shop = 13, QuestUIAutoMonsterKill = 14);

DECLARE_ENUM(eRewardType, int32_t, Point = 1);

// The quests that have rewards for all of a day, week or month together.
DECLARE_ENUM(eQuestType, int32_t, Guild = 1, Mission = 2);

DECLARE_ENUM(eQuestScheduleType, int32_t, Day = 1, Week = 2, Month = 3);

// How far the reward for a group of quests is. RewardAndComplete: it waits.
DECLARE_ENUM(eQuestStatState, int32_t, Unknown = 0, Proceeding = 1, RewardAndComplete = 2, CompletedAndRepeat = 3,
             Completed = 4);

// The kinds of quests that a character is a target of, as bits.
DECLARE_ENUM(eQuestTargetFlag, int32_t, Etc = 1, MainQuest = 2, SubQuest = 4, ClassChangeQuest = 8);

// Gauges, menus and tabs of the quest window.
DECLARE_ENUM(eGraphColor, int32_t, MainQuest = 0, SubQuest = 1, Daily = 2, Weekly = 3, Monthly = 4, Mission = 5,
             Guild = 6);
DECLARE_ENUM(eGuildMenu, int32_t, Day = 0, Week = 1, Month = 2);
DECLARE_ENUM(eMissionMenu, int32_t, Day = 0, Week = 1, Month = 2, ClassChange = 3, ETC = 4);
DECLARE_ENUM(eQuestTopbarList, int32_t, None = -1, Summary = 0, Main = 1, Sub = 2, Mission = 3, Guild = 4, Event = 5);
DECLARE_ENUM(eSummaryMenu, int32_t, Total = 0, Main = 1, Sub = 2, Mission = 3, Guild = 4, Max = 5);

}
