#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(FrameEventType, int32_t, CFE_AttackNormal = 0, CFE_AttackRange = 1, CFE_AttackMove = 2, CFE_Effect = 3,
             CFE_EffectRemove = 4, CFE_ChainEffect = 5, CFE_MeshSlotShow = 6, CFE_AnimatorControl = 7,
             CFE_CameraTransition = 8, CFE_CameraShake = 9, CFE_Force = 10, CFE_MaterialFX = 11, CFE_PlayerValue = 12,
             CFE_Sound = 13, CFE_MAX = 14);

DECLARE_ENUM(ScriptSharedDataType, int32_t, SharedData_Action = 0, SharedData_Max = 1);

namespace ActionConstants {

// The shape of the area that an attack strikes, and around whom it lies.
DECLARE_ENUM(eSkillScopeType, int32_t, Single = 1, Fan = 3, Circle = 4, Rectangle = 5, All = 6);
DECLARE_ENUM(eSkillStartPos, int32_t, None = 0, Target = 1, Self = 2);

// Bits: what decides how a character stands and runs.
DECLARE_ENUM(eAniFlag, int32_t, None = 0, IsRide = 1, IsBattle = 2, IsBareHands = 4, IsEquipSmall = 8);

}

// Where an attacker moves.
DECLARE_ENUM(ActDestType, int32_t, MoveStraight = 0, MoveBack = 1, MoveTargetFront = 2, MoveTargetBack = 3);

// Which speed stat scales an action.
DECLARE_ENUM(ActionAddSpeedRateType, int32_t, AASR_NONE = 0, AASR_MOVES = 1, AASR_ATTACK = 2, AASR_CASTING = 3);

DECLARE_ENUM(AnimatorControlType, int32_t, None = 0, Wing = 1, Aura = 2);

DECLARE_ENUM(ArrowFireType, int32_t, FireType_Single = 0, FireType_Shotgun = 1, FireType_MultiShot = 2,
             FireType_ArrayShot = 3);

DECLARE_ENUM(ArrowFlyType, int32_t, FlyType_Normal = 0, FlyType_Guided = 1);

// What a struck character plays: the action DAMAGEF for Front, DAMAGE for Critical.
DECLARE_ENUM(eDamageType, int32_t, None = 0, Front = 1, Critical = 2);

// HitDirFront pushes a struck character away, HitDirBack pulls it near.
DECLARE_ENUM(ReactDirectionType, int32_t, None = 0, HitDirFront = 1, HitDirBack = 2);

DECLARE_ENUM(ProjectileShakeType, int32_t, ShakeType_None = 0, ShakeType_A = 1, ShakeType_B = 2, ShakeType_C = 3,
             ShakeType_D = 4);

DECLARE_ENUM(ActionQueuingType, int32_t, None = 0, Skill = 1, ActiveAction = 2);

DECLARE_ENUM(ShootElementType, int32_t, Bullet = 0, Chain = 1);

}
