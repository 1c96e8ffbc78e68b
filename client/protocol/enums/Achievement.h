#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eAchievementCategory, int32_t, growth = 1, hunt = 2, Guild = 3, item = 4, pet = 5, PopUpStore = 6);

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

DECLARE_ENUM(eAchievementNotice, int32_t, InterNode = 1, GameNode = 2, GuildNode = 3, SelfNode = 4);

DECLARE_ENUM(eBelongingType, int32_t, Account = 1, Character = 2);

DECLARE_ENUM(eAchievementState, int32_t, None = 0, Proceeding = 1, Completed = 2, RewardAndComplete = 3);

DECLARE_ENUM(eAchievementPopupType, int32_t, None = -1, Add = 0, Complete = 1, Notify = 2);

DECLARE_ENUM(eAchievementTopbarList, int32_t, None = -1, Summary = 0, growth = 1, hunt = 2, Guild = 3, item = 4,
             pet = 5);

}
