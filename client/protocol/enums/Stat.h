/*
 * Numbers the stats of a character, the results calculated in a fight, and the groups in which
 * stats and elixirs are listed. eStatType and eStatCalculateType are counted separately, so a
 * number from one means something else in the other: 2 is DEX in the first and
 * Result_MeleeHitRate_PvP in the second. The groups of the user interface occur in three
 * numberings, as a category, as a scroll type and as a bit, and have to be converted from one to
 * the other.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Hit, dodge, damage and critical rates each come as four neighbours in the order All, Melee,
// Range, Magical, for example 7 to 10 for hitting. The PvP versions have no All, and the PvE ones
// have nothing but All for hit, damage and dodge. No fixed offset leads from a stat to its PvP
// version: MeleeHitRate 8 to 66 is 58, but MeleeDamage 34 to 69 is 35. Where a plain stat has a
// Per version, that one follows directly, as 11 and 12 do for PhysicalDefense.
DECLARE_ENUM(eStatType, int32_t, None = 0, STR = 1, DEX = 2, INT = 3, CON = 4, WIS = 5, FOC = 6, AllHitRate = 7,
             MeleeHitRate = 8, RangeHitRate = 9, MagicalHitRate = 10, PhysicalDefense = 11, PhysicalDefensePer = 12,
             MagicalDefense = 13, MagicalDefensePer = 14, AllDodgeRate = 15, MeleeDodgeRate = 16, RangeDodgeRate = 17,
             MagicalDodgeRate = 18, FixHitRate = 19, FixDodgeRate = 20, IgnoreDamageReduce = 21, DamageReduce = 22,
             SkillMinDamage = 23, SkillMaxDamage = 24, SkillHitRate = 25, SkillAddDamage = 26, FixDamage = 27,
             DecreaseDamagePer = 28, WeaponDamage = 29, AddDamage = 30, MaxHP = 31, MaxMP = 32, AllDamage = 33,
             MeleeDamage = 34, RangeDamage = 35, MagicalDamage = 36, AllCriticalRate = 37, MeleeCriticalRate = 38,
             RangeCriticalRate = 39, MagicalCriticalRate = 40, CriticalResist = 41, CriticalDamage = 42,
             CriticalDamageReduce = 43, DoubleRate = 44, DoubleResist = 45, MaxWeight = 46, HpRegen = 47, MpRegen = 48,
             DecreaseSpendMPPer = 49, IncreaseAttackSpeedPer = 50, IncreaseMoveSpeedPer = 51, IncreaseCastSpeedPer = 52,
             GiveSkillRecoveryHP = 53, PotionRecoveryHP = 54, SkillRecoveryHP = 55, PotionRecoveryMP = 56,
             SkillRecoveryMP = 57, IncreaseHP = 58, IncreaseHPPer = 59, TakeSkillRecoveryHPApply = 60,
             HpRegenApply = 61, MpRegenApply = 62, KillGainExpRatePer = 63, KillGainGoldRatePer = 64,
             TakeSkillRecoveryHP = 65, PvPMeleeHitRate = 66, PvPRangeHitRate = 67, PvPMagicalHitRate = 68,
             PvPMeleeDamage = 69, PvPRangeDamage = 70, PvPMagicalDamage = 71, PvPIgnoreDamageReduce = 72,
             PvPDamageReduce = 73, PvPMeleeDodgeRate = 74, PvPRangeDodgeRate = 75, PvPMagicalDodgeRate = 76,
             PvPMeleeCriticalRate = 77, PvPRangeCriticalRate = 78, PvPMagicalCriticalRate = 79, PvPCriticalResist = 80,
             PvPCriticalDamage = 81, PvPCriticalDamageReduce = 82, PvPDoubleRate = 83, PvPDoubleResist = 84,
             PvEAllHitRate = 85, PvEAllDamage = 86, PvEDamageReduce = 87, PvEAllDodgeRate = 88, StunHitRate = 89,
             ProvokeHitRate = 90, BlockadeHitRate = 91, PoisonHitRate = 92, BleedingHitRate = 93, SilenceHitRate = 94,
             BlindHitRate = 95, AbnormalHitRate = 96, StunResist = 97, BlockadeResist = 98, AbnormalResist = 99,
             DecreaseCooltimePer = 100, IncreasePotionRecoveryHP = 101, IncreasePotionRecoveryHPPer = 102,
             FixHpRegen = 103, FixMpRegen = 104);

// The damage results from 37 to 84 form a grid. Normal, Critical, Double and CriDouble take 12
// values each; within these Melee, Range and Magical take 4 each, in the order PvP, PvE, Basic
// PvP, Basic PvE. So Result_RangeBasicCriticalDamage_PvE is 37 + 12 + 4 + 2 + 1 = 56. The values
// before 37 follow no such grid, and from 25 to 34 the partner of a PvP result has no suffix. The
// hit rates from 88 to 95 are in the order of eStatType but one lower: StunHitRate is 89 there and
// 88 here.
DECLARE_ENUM(
    eStatCalculateType, int32_t, None = 0, Result_FixHitRate = 1, Result_MeleeHitRate_PvP = 2,
    Result_MeleeHitRate_PvE = 3, Result_BaseMeleeHitRate_PvP = 4, Result_BaseMeleeHitRate_PvE = 5,
    Result_CharacterHitRevision = 6, Result_MeleeDodgeRate_PvP = 7, Result_MeleeDodgeRate_PvE = 8,
    Result_RangeHitRate_PvP = 9, Result_RangeHitRate_PvE = 10, Result_BaseRangeHitRate_PvP = 11,
    Result_BaseRangeHitRate_PvE = 12, Result_RangeDodgeRate_PvP = 13, Result_RangeDodgeRate_PvE = 14,
    Result_MagicalHitRate_PvP = 15, Result_MagicalHitRate_PvE = 16, Result_MagicalBasicHitRate_PvP = 17,
    Result_MagicalBasicHitRate_PvE = 18, Result_BaseMagicalHitRate_PvP = 19, Result_BaseMagicalHitRate_PvE = 20,
    Result_BaseMagicalBasicHitRate_PvP = 21, Result_BaseMagicalBasicHitRate_PvE = 22, Result_MagicalDodgeRate_PvP = 23,
    Result_MagicalDodgeRate_PvE = 24, Result_MeleeCriticalRate = 25, Result_MeleeCriticalRate_PvP = 26,
    Result_RangeCriticalRate = 27, Result_RangeCriticalRate_PvP = 28, Result_MagicalCriticalRate = 29,
    Result_MagicalCriticalRate_PvP = 30, Result_DoubleRate = 31, Result_DoubleRate_PvP = 32, Result_CriticalDamage = 33,
    Result_CriticalDamage_PvP = 34, Result_DamageReduce_PvP = 35, Result_DamageReduce_PvE = 36,
    Result_MeleeNormalDamage_PvP = 37, Result_MeleeNormalDamage_PvE = 38, Result_MeleeBasicNormalDamage_PvP = 39,
    Result_MeleeBasicNormalDamage_PvE = 40, Result_RangeNormalDamage_PvP = 41, Result_RangeNormalDamage_PvE = 42,
    Result_RangeBasicNormalDamage_PvP = 43, Result_RangeBasicNormalDamage_PvE = 44, Result_MagicalNormalDamage_PvP = 45,
    Result_MagicalNormalDamage_PvE = 46, Result_MagicalBasicNormalDamage_PvP = 47,
    Result_MagicalBasicNormalDamage_PvE = 48, Result_MeleeCriticalDamage_PvP = 49, Result_MeleeCriticalDamage_PvE = 50,
    Result_MeleeBasicCriticalDamage_PvP = 51, Result_MeleeBasicCriticalDamage_PvE = 52,
    Result_RangeCriticalDamage_PvP = 53, Result_RangeCriticalDamage_PvE = 54, Result_RangeBasicCriticalDamage_PvP = 55,
    Result_RangeBasicCriticalDamage_PvE = 56, Result_MagicalCriticalDamage_PvP = 57,
    Result_MagicalCriticalDamage_PvE = 58, Result_MagicalBasicCriticalDamage_PvP = 59,
    Result_MagicalBasicCriticalDamage_PvE = 60, Result_MeleeDoubleDamage_PvP = 61, Result_MeleeDoubleDamage_PvE = 62,
    Result_MeleeBasicDoubleDamage_PvP = 63, Result_MeleeBasicDoubleDamage_PvE = 64, Result_RangeDoubleDamage_PvP = 65,
    Result_RangeDoubleDamage_PvE = 66, Result_RangeBasicDoubleDamage_PvP = 67, Result_RangeBasicDoubleDamage_PvE = 68,
    Result_MagicalDoubleDamage_PvP = 69, Result_MagicalDoubleDamage_PvE = 70, Result_MagicalBasicDoubleDamage_PvP = 71,
    Result_MagicalBasicDoubleDamage_PvE = 72, Result_MeleeCriDoubleDamage_PvP = 73,
    Result_MeleeCriDoubleDamage_PvE = 74, Result_MeleeBasicCriDoubleDamage_PvP = 75,
    Result_MeleeBasicCriDoubleDamage_PvE = 76, Result_RangeCriDoubleDamage_PvP = 77,
    Result_RangeCriDoubleDamage_PvE = 78, Result_RangeBasicCriDoubleDamage_PvP = 79,
    Result_RangeBasicCriDoubleDamage_PvE = 80, Result_MagicalCriDoubleDamage_PvP = 81,
    Result_MagicalCriDoubleDamage_PvE = 82, Result_MagicalBasicCriDoubleDamage_PvP = 83,
    Result_MagicalBasicCriDoubleDamage_PvE = 84, Result_SkillRecoveryHP = 85, Result_IncreaseHP = 86,
    Result_IncreaseHPPer = 87, Result_StunHitRate = 88, Result_ProvokeHitRate = 89, Result_BlockadeHitRate = 90,
    Result_PoisonHitRate = 91, Result_BleedingHitRate = 92, Result_SilenceHitRate = 93, Result_BlindHitRate = 94,
    Result_AbnormalHitRate = 95, Result_LevelBaseDecision = 96, Result_INTBaseDecision = 97,
    Result_SkillBaseDamage_PvP = 98, Result_SkillBaseDamage_PvE = 99, Result_AlwaysHit = 100, Result_Fix_1 = 101,
    Result_BuffValueHit = 102, Result_PotionRecoveryHP = 103);

DECLARE_ENUM(eCalculationType, int32_t, None = 0, Sum = 1, Percent = 2);

DECLARE_ENUM(eParameterTargetType, int32_t, None = 0, PC = 1, NPC = 2, Friendly = 3);

// The same five groups are in StatScrollType five higher, and in StatSubScrollType as the bit 1 <<
// (value - 1). UiUtilGroup, 3, is therefore UTIL = 8 in the one and UTIL = 4 in the other.
DECLARE_ENUM(eUiStatCategory, int32_t, none = 0, UiAttackGroup = 1, UiDefenceGroup = 2, UiUtilGroup = 3, UiPvpGroup = 4,
             UiPveGroup = 5);

// The six elixirs of the base stats are in the order of eStatType and one higher: CONElixir 5 - 1
// = 4 is CON. This doesn't hold for the first and last elixir, as 8 - 1 = 7 would be AllHitRate.
DECLARE_ENUM(eUiElixirCategory, int32_t, none = 0, NormalElixir = 1, STRElixir = 2, DEXElixir = 3, INTElixir = 4,
             CONElixir = 5, WISElixir = 6, FOCElixir = 7, StatLimitExceedElixir = 8);

// What a list on the character sheet shows. The base stats are in another order than in eStatType.
DECLARE_ENUM(StatScrollType, int32_t, STR = 0, CON = 1, DEX = 2, WIS = 3, FOC = 4, INT = 5, BATTLE = 6, DEFENCE = 7,
             UTIL = 8, PVP = 9, PVE = 10, ELIXIR = 11, ALL = 12);

// Bits.
DECLARE_ENUM(StatSubScrollType, int32_t, NONE = 0, BATTLE = 1, DEFENCE = 2, UTIL = 4, PVP = 8, PVE = 16);

}
