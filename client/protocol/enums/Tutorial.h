/*
 * Numbers the missions of the tutorials, their progress and the scenes of their guides. A mission
 * has a type and a state, and its guide goes through the steps of one of the Step enums. Those
 * start at 1 and end with Max, which is no scene but one more than the last, so a new scene has to
 * move Max up.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eTutorialActionType, int32_t, None = 0, AddMissionCount = 1, InfoAll = 2, Skip = 3,
             ReqRewardAndComplete = 4, ReqRewardInfo = 5);

// What offers a tutorial: signing in, or having finished a group of others.
DECLARE_ENUM(eTutorialOfferMission, int32_t, Login = 1, ClearGroup = 2);

// What the player has to do. There is no 0, so a zeroed value is no mission.
DECLARE_ENUM(eTutorialMissionType, int32_t, TemplateEnd = 1, Talk = 2, Kill = 3, Equip = 4, UseItem = 5,
             UseSkillBook = 6, Crafting = 7, Enchant = 8, PetSummon = 9, ShopBuyItem = 10);

// When the guide of a tutorial appears.
DECLARE_ENUM(eTutorialPrefabCallType, int32_t, MissionStart = 1, MissionEnd = 2);

// RewardAndComplete: the task is done, the reward waits.
DECLARE_ENUM(eTutorialState, int32_t, None = 0, Proceeding = 1, RewardAndComplete = 2, Completed = 3, End = 4);

// The gesture, a tap or a drag. Click is 0 and so is what a zeroed value means.
DECLARE_ENUM(TutoEventType, int32_t, Click = 0, Drag = 1);

// The scenes of a guide, by their numbers. So are all that follow.
DECLARE_ENUM(TutoAttackStep, int32_t, TutorialAuto = 1, TeleportSelect = 2, TeleportMove = 3, AttackNormal = 4,
             AttackAuto = 5, Max = 6);

// The shortest guides show how the bounds work: here the scenes are 1 and 2, and a loop runs while
// the step is below Max, 3.
DECLARE_ENUM(TutoBasicStep, int32_t, Pad = 1, TutorialSelect = 2, Max = 3);

DECLARE_ENUM(TutoBMStep, int32_t, OpenStore = 1, DescStore = 2, SelectLargeCategory = 3, SelectItem = 4, ItemBuy = 5,
             ResultOK = 6, Max = 7);

// Has the same steps as TutoEquipItemStep, with a shirt in place of the weapon in 2 and 3.
DECLARE_ENUM(TutoEquipItem01Step, int32_t, SelectInvenMenu = 1, SelectTShirt = 2, EquipTShirt = 3, CloseInventory = 4,
             Max = 5);

DECLARE_ENUM(TutoEquipItemStep, int32_t, SelectInvenMenu = 1, SelectWeapon = 2, EquipWeapon = 3, CloseInventory = 4,
             Max = 5);

DECLARE_ENUM(TutoItemCraftStep, int32_t, OpenMenuDetail = 1, OpenCraft = 2, SelectArmorMenu = 3, SelectTShirt = 4,
             SelectTarget = 5, CraftRun = 6, CraftResultOK = 7, CloseCraft = 8, Max = 9);

DECLARE_ENUM(TutoItemEnchantStep, int32_t, OpenInven = 1, SelectEnchantScroll = 2, UseEnchantScroll = 3,
             SelectTarget = 4, RegistTarget = 5, EnchantRun = 6, CloseEnchant = 7, Max = 8);

DECLARE_ENUM(TutoItemPetStep, int32_t, SelectMenu = 1, SelectPetMenu = 2, PetHolding = 3, PetSelect = 4, PetSummon = 5,
             Max = 6);

// The three scenes have the same names and numbers as the first three of TutoAttackStep, and as
// those of TutoZoneMoveStep.
DECLARE_ENUM(TutoKillBossStep, int32_t, TutorialAuto = 1, TeleportSelect = 2, TeleportMove = 3, Max = 4);

DECLARE_ENUM(TutoKillMonsterStep, int32_t, TutorialAuto = 1, Max = 2);

DECLARE_ENUM(TutorialUseConsumeStep, int32_t, SelectInvenMenu = 1, SelectScroll = 2, UseScroll = 3, Max = 4);

DECLARE_ENUM(TutoSkillStep, int32_t, OpenInven = 1, SelectSkillbook = 2, UseSkillbook = 3, OpenSkill = 4,
             SkillSelect = 5, QuickslotReg = 6, QuickslotStart = 7, CloseSkill = 8, Max = 9);

DECLARE_ENUM(TutoStatusStep, int32_t, OpenStatus = 1, SelectStr = 2, StatPoint = 3, StatUp = 4, StatApply = 5,
             CloseStatus = 6, Max = 7);

// Here UseBuff comes between registering the quick slot and starting it, 3 and 5, while in
// TutoSkillStep these two are neighbours, 6 and 7.
DECLARE_ENUM(TutoUseBuffStep, int32_t, OpenInven = 1, SelectBuff = 2, QuickSlotReg = 3, UseBuff = 4, QuickSlotStart = 5,
             CloseInven = 6, Max = 7);

// The longest guide: its nine scenes begin with five on the display and automatic potions, and the
// bag is opened only in the sixth.
DECLARE_ENUM(TutoUsePotionStep, int32_t, HPMP = 1, Level = 2, Exp = 3, AutoHP = 4, AutoHP2 = 5, OpenInven = 6,
             SelectPotion = 7, UsePotion = 8, CloseInven = 9, Max = 10);

DECLARE_ENUM(TutoUseRecallStep, int32_t, OpenInven = 1, SelectRecall = 2, UseRecall = 3, Max = 4);

DECLARE_ENUM(TutoZoneMoveStep, int32_t, TutorialAuto = 1, TeleportSelect = 2, TeleportMove = 3, Max = 4);

}
