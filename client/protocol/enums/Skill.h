/*
 * Sorts skills by kind of character, faction, trigger, damage and target, and numbers the parts of
 * a skill's description. Several enumerators share the name none, so they have to stay scoped to
 * their enums.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eSkillCharacterType, int32_t, none = 0, PC = 1, Monster = 2);

DECLARE_ENUM(eSkillfactionType, int32_t, none = 0, neutrality = 1, party = 2, Guild = 3, Friendly = 4, Enemy = 5);

// The last three belong to items: one works on a hit, one on damage, and one is active.
DECLARE_ENUM(eSkillType, int32_t, none = 0, ActiveSkill = 1, PassiveSkill = 2, ItemSkillOnHit = 3,
             ItemSkillOnDamage = 4, ItemSkillActive = 5);

// NormalAttack is with bare hands, NormalweaponAttack with a weapon.
DECLARE_ENUM(eSkillAttackType, int32_t, none = 0, NormalAttack = 1, NormalweaponAttack = 2, SkillAttack = 3,
             SummonAttack = 4, SkillclearAttack = 5, SkillDotAttack = 6, SkillTeleport = 7, SkillClearCancel = 8,
             SkillClearCure = 9, AlwayHit = 10, SelectHitSkill = 11);

DECLARE_ENUM(eSkillDamageType, int32_t, none = 0, PhysicalAttackSkill = 1, PhysicalRangeAttackSkill = 2,
             MagicalAttackSkill = 3, IsolationAttackSkill = 4);

// With InstantTarget the player chooses the skill first and then its target.
DECLARE_ENUM(eSkillApplyTargetType, int32_t, none = 0, Self = 1, target = 2, InstantTarget = 3);

// Unlike the other enums here this one has no none: a zeroed value is ST_Explain.
DECLARE_ENUM(SkillDescType, int32_t, ST_Explain = 0, ST_LearnSkill = 1, ST_ApplyTarget = 2, ST_ActiveDesc = 3,
             ST_PassiveDesc = 4, ST_CooltimeGroup = 5, ST_QuickSlot = 6, ST_AutoUse = 7, ST_Cost = 8);

}
