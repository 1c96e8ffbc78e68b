#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Whether a buff was added or removed.
DECLARE_ENUM(eSEPackageState, int32_t, None = 0, Add = 1, Remove = 2);

// Below 1001 they are also the ids of rows of BuffManagerData.
DECLARE_ENUM(eContentsBuff, int32_t, ItemCollectionPassive = 1, EnchantFailCollectionPassive = 2,
             PetCollectionPavssive = 3, GuildSkillPassive = 4, SkillBuffViewType = 1001);

DECLARE_ENUM(eViewType, int32_t, none = 0, Buff = 1, DeBuff = 2);

DECLARE_ENUM(eViewOrderType, int32_t, none = 0, ViewPremium = 1, ViewSystemDeBuff = 2, ViewSystemBuff = 3,
             ViewZoneDeBuff = 4, ViewZoneBuff = 5, ViewPCDeBuff = 6, ViewPCBuff = 7, ViewPCPassive = 8,
             ViewItemBuffDeBuff = 9, ViewItemBuffBuff = 10, ViewContentsDeBuff = 11, ViewContentsBuff = 12);

DECLARE_ENUM(eSkillBuffType, int32_t, None = 0, Buff = 1, Debuff = 2, PassiveSkill = 3, PetBuff = 4, PetPassive = 5,
             StiffenDeBuff = 100, StunDeBuff = 101, ProvokeDeBuff = 102, SlowDeBuff = 103, PressureDeBuff = 104,
             BlockadeDeBuff = 105, PoisonDeBuff = 106, BleedingDeBuff = 107, CurseDeBuff = 108, FreezingDeBuff = 109,
             StoneDeBuff = 110, SleepDeBuff = 111, AntiStiffenBuff = 112, AntiCrowdControlBuff = 113, ImmuneBuff = 114,
             GodmodBuff = 115, HealBuff = 116, HideBuff = 117, AntiHideBuff = 118, HideNoticeBuff = 119,
             SilenceDebuff = 120, BlindDeBuff = 121, PetSummon = 901, Itemlootimpossible = 902, Attackimpossible = 903);

DECLARE_ENUM(eSkillBuffapplyType, int32_t, none = 0, CombineRate = 1, IndividualRate = 2);

DECLARE_ENUM(eBuffHeadType, int32_t, none = 0, BuffHeadType_Active = 1, BuffHeadType_Passive = 2);

DECLARE_ENUM(eBuffMainType, int32_t, none = 0, BuffMainType_normal = 1, eBuffMainType_system = 2,
             eBuffMainType_premium = 3, eBuffMainType_Event = 4);

DECLARE_ENUM(eBuffUseConditionType, int32_t, none = 0, ConditionSelf = 1, ConditionTaget = 2);

DECLARE_ENUM(eApplyConditionType, int32_t, none = 0, ItemApplyStatusEffect = 1, SkillHitApplyStatusEffect = 2,
             ImmediatelyApplyStatusEffect = 3);

DECLARE_ENUM(eApplyTargetType, int32_t, Self = 0, Target = 1, InstantTarget = 2);

// With OverlappedTrue a buff is replaced by another one of its group; with OverlappedStackTrue it stacks.
DECLARE_ENUM(eOverlappedType, int32_t, OverlappedFalse = 0, OverlappedTrue = 1, OverlappedStackTrue = 2);

DECLARE_ENUM(eRemoveOnLogoutType, int32_t, none = 0, RemoveTrue = 1, RemoveFalse = 2, RemoveTimeOut = 3);

DECLARE_ENUM(eBuffKind, int32_t, none = 0, StatCalc = 1, Ailment = 2);

// Bits: what a buff keeps its bearer from, and from HpUIShow to TargetCancel what else it does. Those that
// end in All are set along with any of their kind.
DECLARE_ENUM(eBuffConfig, int32_t, Move = 1, NormalAttack = 2, NormalWeaponAttack = 4, SkillAttack = 8, SkillBuff = 16,
             ItemLoot = 32, ItemUse = 64, EquipItemChange = 128, HitDamage = 256, HpUIShow = 512, CameraOff = 1024,
             TeleportFail = 2048, TargetCancel = 4096, NormalAttackAll = 1048576, SkillAttackAll = 2097152);

DECLARE_ENUM(eOnSkillBuffType, int32_t, addNew = 0, remove = 1, refresh = 2);

}
