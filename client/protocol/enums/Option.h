/*
 * Numbers the settings of the game: the menus and submenus of the option window, the switches and
 * sliders on them, and the bits in which some choices are packed. Each entry of eOptionUIMenu has
 * a submenu enumeration of its own. Switches and sliders are numbered from 0 without gaps, so that
 * Max is their count, whereas the flag types hold powers of two and can be combined. The two kinds
 * must not be mixed: a switch has to be translated into its bit.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Options that the server keeps.
DECLARE_ENUM(eGameOptionType, int32_t, None = 0, ItemGainMinimumGrade = 1, ItemGainPotionItem = 2,
             ItemGainScrollItem = 3, ItemGainEtcItem = 4, ItemGainNotifyNameHide = 5, ForceRecallByInventoryFull = 6);

// Max is the number of menus, so a new one goes before it and raises it.
DECLARE_ENUM(eOptionUIMenu, int32_t, Control = 0, Exploration = 1, Showing = 2, System = 3, Notify = 4, Account = 5,
             Max = 6);

DECLARE_ENUM(eAccountSubMenu, int32_t, AccountInfo);

// No numbers are written here, so the entries count up from 0 and Utillity is 2. Inserting one in
// the middle renumbers those after it.
DECLARE_ENUM(eControlSubMenu, int32_t, AutoBattle, Target, Utillity);

DECLARE_ENUM(eExplorationSubMenu, int32_t, Searching);

DECLARE_ENUM(eNotifySubMenu, int32_t, System, Battle);

DECLARE_ENUM(eShowingSubMenu, int32_t, Character, Screen);

DECLARE_ENUM(eSystemSubMenu, int32_t, Graphic = 0, Sound = 1);

DECLARE_ENUM(eAlramSlideOption, int32_t, HPPotionAlram = 0, HPRateAlram = 1, Max = 2);

// Grouped by alarm, in groups of three to five, so there is no fixed step from one alarm to the
// next. Within a group, Sound, Detail and Vibe come first in that order: HPInfo begins at 7, and
// its Vibe is 9.
DECLARE_ENUM(eAlramToggleOption, int32_t, Alram_AutoBattleDamage_Sound = 0, Alram_AutoBattleDamage_Detail = 1,
             Alram_AutoBattleDamage_Vibe = 2, Alram_HPPotionCounting_Sound = 3, Alram_HPPotionCounting_Detail = 4,
             Alram_HPPotionCounting_Vibe = 5, Alram_HPPotionCounting_Once = 6, Alram_HPInfo_Sound = 7,
             Alram_HPInfo_Detail = 8, Alram_HPInfo_Vibe = 9, Alram_HPInfo_Once = 10, Alram_InventoryWeight_Sound = 11,
             Alram_InventoryWeight_Detail = 12, Alram_InventoryWeight_Vibe = 13, Alram_InventoryWeight_Count = 14,
             Alram_InventoryWeight_Once = 15, Alram_Kill_Sound = 16, Alram_Kill_Detail = 17, Alram_Kill_Vibe = 18,
             Max = 19);

DECLARE_ENUM(eControlCombineSliderOption, int32_t, HPAuto = 0, MPUse = 1, PartyPermit = 2, Max = 3);

// Two runs mirror other types and must keep their order. AttackerPlayer to BossMonster are
// eManualAttackOption plus 12, so QuestMonster, 4 there, is 16 here. The three TargetFlag entries
// follow the bits of TargetFlag: entry 10 is 1 << (10 - 8), or 4, AggressiveCharacter.
DECLARE_ENUM(eControlToggleOption, int32_t, HPPotion = 0, AutoBuff = 1, Manner = 2, BattleRange = 3,
             TouchMoveKeepTarget = 4, DoubleTouchMoveReleaseTarget = 5, KeepBattleState = 6, CounterCancelAuto = 7,
             TargetFlagAttacker = 8, TargetFlagQuestTarget = 9, TargetFlagAggressiveCharacter = 10,
             ManualAttackAutoTarget = 11, AttackerPlayer = 12, WarnningPlayer = 13, EnemyPlayer = 14,
             AttackMonster = 15, QuestMonster = 16, AggressiveMonster = 17, NormalMonster = 18, BossMonster = 19,
             ItemGainEquipRank = 20, ItemGainType = 21, ItemGainOther = 22, ItemGainWeight = 23, PadMove = 24,
             TouchMove = 25, QuickSlotExpand = 26, PvpQuickSlotAuto = 27, SaveBattery = 28, Max = 29);

DECLARE_ENUM(eNotifyToggleOption, int32_t, Push = 0, NightPush = 1, FriendConnect = 2, WarnningConnect = 3,
             GuildMemberConnect = 4, HideGainNotifyName = 5, Max = 6);

// These are no bit positions of eShowingFlag: CameraShake is 5 here, but its bit is 8, or 1 << 3.
// ShowPet has two bits there, one for the player's own pet and one for those of others.
DECLARE_ENUM(eShowingToggleOption, int32_t, MyInfo = 0, MyName = 1, ExpGoldEffect = 2, OtherEffect = 3, ShowPet = 4,
             CameraShake = 5, DamageFont = 6, Max = 7);

DECLARE_ENUM(eSystemToggleOption, int32_t, GraphicLevel = 0, Resolution = 1, Effect = 2, Texture = 3, Shadow = 4,
             PostEffect = 5, Frame = 6, Max = 7);

// Bits.
DECLARE_ENUM(eShowingFlag, int32_t, Showing_MyInfo = 1, Showing_MyName = 2, Showing_ExpGoldEffect = 4,
             Showing_CameraShake = 8, Showing_ShowMyPet = 16, Showing_ShowOtherPet = 32, Showing_DamageFont = 64,
             Showing_OtherEffect = 128);

// Whom a manual attack looks for, the first before the others. Options keep each as the bit 1 << (number + 1).
DECLARE_ENUM(eManualAttackOption, int32_t, AttackerPlayer = 0, WarnningPlayer = 1, EnemyPlayer = 2, AttackMonster = 3,
             QuestMonster = 4, AggressiveMonster = 5, NormalMonster = 6, BossMonster = 7, Max = 8);

// How heavy the bag may be for items to be picked up. Max stands for any weight.
DECLARE_ENUM(ItemGainWeight, int32_t, Panelty2 = 0, Panelty1 = 1, Max = 2);

// Bits: which items are picked up.
DECLARE_ENUM(ItemOnlyGainFlag, int32_t, Consume = 1, Material = 2, Scroll = 4, Etc = 8);

// How long the game waits before it saves the battery.
DECLARE_ENUM(SaveBattery, int32_t, Option1 = 0, Option2 = 1, Option3 = 2, OFF = 3, Max = 4);

DECLARE_ENUM(SoundVolumeOption, int32_t, MasterVolume = 0, BGMVolume = 1, UIVolume = 2, EffectVolume = 3,
             EnvironmentVolume = 4, VoiceVolume = 5, AlramVolume = 6, Max = 7);

// Bits: whom automatic play attacks first.
DECLARE_ENUM(TargetFlag, int32_t, None = 0, Attacker = 1, QuestTarget = 2, AggressiveCharacter = 4, All = 2147483647);

}
