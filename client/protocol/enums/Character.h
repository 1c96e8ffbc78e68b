#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eCharacterClass, int32_t, None = 0, Knight = 1, Warrior = 2, Assassin = 3, Archer = 4, Cleric = 5,
             Wizard = 6, TempleKnight = 11, DarkSlayer = 21, ShadowWalker = 31, NightHunter = 41, HighPriest = 51,
             ElementalMaster = 61, NpcClass = 998, Monster = 999);

DECLARE_ENUM(eClassGroup, int32_t, None = 0, Knight = 1, Warrior = 2, Assassin = 3, Archer = 4, Cleric = 5, Wizard = 6);

DECLARE_ENUM(eCharacterBaseType, int32_t, None = 0, PC = 1, Monster = 2, NPC = 3, FieldObject = 4, Enviornment = 5);

DECLARE_ENUM(eGrade, int32_t, None = 0, Normal = 1, Elite_normal = 10, Boss_normal = 100);

DECLARE_ENUM(eDropType, int32_t, None = 0, Everyone = 1, Ownership = 2);

DECLARE_ENUM(eModelType, int32_t, Armor = 1, Weapon = 2, Pet = 3, Vehicle = 4, Morph = 5);

DECLARE_ENUM(eProvideType, int32_t, Item = 1, Skill = 2);

DECLARE_ENUM(eZoneCharacterType, int32_t, PC = 0, NPC = 1, RIDE = 2, PET = 3, PORTAL = 4, DROPOBJECT = 5, MAX = 6);

DECLARE_ENUM(eLoadLevelFlag, int32_t, UpdateLocomotion = 1, LoadSkillAnimation = 2, LoadAllAnimation = 4,
             LoadLobbyAnimation = 8, Offline = 16, ShowAllEffect = 32, UseStatusEffect = 64, Animator = 128,
             HideNamePlate = 256, HideChatPlate = 512);

DECLARE_ENUM(eNpcFuncType, int32_t, InGameShop = 1, InGameStorage = 2, RestoreNpc = 3, TeleportNPC = 4,
             GuildTeleportNPC = 5, NoFunctionNpc = 99);

DECLARE_ENUM(MaterialFXType, int32_t, None = -1, Dissolve = 0, Transparency = 1, Stone = 2, Freezing = 3, Max = 4);

DECLARE_ENUM(MixAniState, int32_t, None = 0, UpperMix = 1, FullMix = 2);

DECLARE_ENUM(BlendMode, int32_t, Opaque = 0, Cutout = 1, Fade = 2, Transparent = 3);

DECLARE_ENUM(PropertyType, int32_t, Color = 0, Vector = 1, Float = 2, Range = 3, TexEnv = 4);

DECLARE_ENUM(BehaviorID, int32_t, CollectableObject = 0, OpenDialog = 1, Trigger = 2);

}
