/*
 * Sorts characters by class, kind and grade, and names what drops and NPCs offer.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// From TempleKnight to ElementalMaster the tens digit is a number of eClassGroup: 61 / 10 = 6,
// Wizard. The first six classes equal their group as they are, and dividing them would give 0.
// NpcClass and Monster have no group.
DECLARE_ENUM(eCharacterClass, int32_t, None = 0, Knight = 1, Warrior = 2, Assassin = 3, Archer = 4, Cleric = 5,
             Wizard = 6, TempleKnight = 11, DarkSlayer = 21, ShadowWalker = 31, NightHunter = 41, HighPriest = 51,
             ElementalMaster = 61, NpcClass = 998, Monster = 999);

DECLARE_ENUM(eClassGroup, int32_t, None = 0, Knight = 1, Warrior = 2, Assassin = 3, Archer = 4, Cleric = 5, Wizard = 6);

DECLARE_ENUM(eCharacterBaseType, int32_t, None = 0, PC = 1, Monster = 2, NPC = 3, FieldObject = 4, Enviornment = 5);

DECLARE_ENUM(eGrade, int32_t, None = 0, Normal = 1, Elite_normal = 10, Boss_normal = 100);

DECLARE_ENUM(eDropType, int32_t, None = 0, Everyone = 1, Ownership = 2);

DECLARE_ENUM(eProvideType, int32_t, Item = 1, Skill = 2);

// Which objects in a zone can be reused for one another. Monsters count as NPC.
DECLARE_ENUM(eZoneCharacterType, int32_t, PC = 0, NPC = 1, RIDE = 2, PET = 3, PORTAL = 4, DROPOBJECT = 5, MAX = 6);

// NoFunctionNpc is 99, and 0 has no name here.
DECLARE_ENUM(eNpcFuncType, int32_t, InGameShop = 1, InGameStorage = 2, RestoreNpc = 3, TeleportNPC = 4,
             GuildTeleportNPC = 5, NoFunctionNpc = 99);

DECLARE_ENUM(BehaviorID, int32_t, CollectableObject = 0, OpenDialog = 1, Trigger = 2);

}
