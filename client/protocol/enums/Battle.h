/*
 * Names the states, actions and results of combat. Some lists are plain numbers and others are
 * bits to be combined, so a value cannot be cast from one to the other: Freezing is 6 in
 * UpdatableAbnType but 32 in eRestrictionFlag.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eBattleState, int32_t, Normal = 0, Battle = 1, Rider = 2);

DECLARE_ENUM(eBattleCancelType, int32_t, None = 0, AndMove = 1, AndAnotherSkill = 2, AndHit = 3, ComboAttack = 4);

// The number 6 is not used, so the values are not a gapless index.
DECLARE_ENUM(eBattleActionType, int32_t, Unknown = 0, Attack = 1, AttackCancel = 2, Damage = 3, BuffOnly = 4, Move = 5,
             DotDamage = 7, Heal = 8, LevelUp = 9, Quest = 10, SkillLearned = 11);

// Bits.
DECLARE_ENUM(eBattleDamageActionFlag, int32_t, None = 0, Miss = 1, Dead = 2, Double = 4, Critical = 8, Maximum = 16,
             SideAttack = 32, Reflection = 64, MoveCancel = 128, HitCancel = 256, FailedBuff = 512);

DECLARE_ENUM(eBattleStatType, int32_t, None = 0, AttackSpeed = 1, MoveSpeed = 2, CastSpeed = 3);

// One value per outcome, so a hit that is both critical and double needs its own, 5. In
// eBattleDamageActionFlag the same hit is Double | Critical, 4 + 8 = 12.
DECLARE_ENUM(eHitType, int32_t, None = 0, Miss = 1, Normal = 2, Critical = 3, Double = 4, DoubleCritical = 5,
             Regist = 6);

// The steps in which a hit is decided.
DECLARE_ENUM(eDecisionType, int32_t, None = 0, FixHit = 1, Hit = 2, CriticalHit = 3, DoubleHit = 4, CriDoubleDamage = 5,
             CriticalDamage = 6, DoubleDamage = 7, Damage = 8);

// What a text that floats over a struck character shows.
DECLARE_ENUM(eCombatFloatingCondition, int32_t, None = 0, Maximum = 1, Critical = 2, Double = 3, Resist = 4, Miss = 5);

// Abnormal states that pass with time.
DECLARE_ENUM(UpdatableAbnType, int32_t, Sleep = 0, Stun = 1, Rigid = 2, Hide = 3, Confuse = 4, Stone = 5, Freezing = 6,
             Blind = 7, Provoke = 8, Max = 9);

// Bits: abnormal states in which a character cannot move.
DECLARE_ENUM(eRestrictionFlag, int32_t, None = 0, Sleep = 1, Stun = 2, Stiffen = 4, Confuse = 8, Stone = 16,
             Freezing = 32);

DECLARE_ENUM(SkillStep, int32_t, None = 0, Start = 1, Attack = 2, End = 3);

// Compare with Ok: a test for non-zero would also accept the failures 2 and 3.
DECLARE_ENUM(TargetTestResult, int32_t, Fail = 0, Ok = 1, FailedPCAttackInNonPvpArea = 2,
             FailedPCAttackTargetInNonPvpArea = 3);

}
