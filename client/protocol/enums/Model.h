#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eModelType, int32_t, Armor = 1, Weapon = 2, Pet = 3, Vehicle = 4, Morph = 5);

// Bits: what a kind of character loads and shows.
DECLARE_ENUM(eLoadLevelFlag, int32_t, UpdateLocomotion = 1, LoadSkillAnimation = 2, LoadAllAnimation = 4,
             LoadLobbyAnimation = 8, Offline = 16, ShowAllEffect = 32, UseStatusEffect = 64, Animator = 128,
             HideNamePlate = 256, HideChatPlate = 512);

// The bones that a model caches.
DECLARE_ENUM(eCacheBoneType, uint8_t, Root = 0, Bip001 = 1, Head = 2, Weapon_R = 3, Weapon_L = 4, Spine = 5,
             Effect_Head = 6, Custom = 8, None = 99);

// The triggers of a model's animator.
DECLARE_ENUM(eAnimatorTrigger, int32_t, SpeedNormal = 0, MoveAniSpeed = 1, Dead = 2, Idle = 3, Wait = 4,
             Interaction = 5, Spawn = 6);

DECLARE_ENUM(MixAniState, int32_t, None = 0, UpperMix = 1, FullMix = 2);

DECLARE_ENUM(MaterialFXType, int32_t, None = -1, Dissolve = 0, Transparency = 1, Stone = 2, Freezing = 3, Max = 4);

// Of a shader.
DECLARE_ENUM(PropertyType, int32_t, Color = 0, Vector = 1, Float = 2, Range = 3, TexEnv = 4);

}
