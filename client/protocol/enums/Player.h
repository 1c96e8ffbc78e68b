/*
 * Names what the player can set off, by button, hotkey or automatic play, and how the search for a
 * dropped item ended.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// What the attack button does to the target; None is to attack.
DECLARE_ENUM(eAttackButtonType, int32_t, None = 0, Talk = 1, Botanize = 2);

DECLARE_ENUM(eAutoPlayType, int32_t, None = 0, BattleAround = 1, Move = 2, Interaction = 3, QuestMove = 4,
             TutorialMove = 5);

DECLARE_ENUM(ePlayerCommandType, int32_t, None = 0, Move = 1, Skill = 2, Dead = 3, Interaction = 4);

// Each block runs from its Start up to, but not including, its End. A slot is Start plus its
// number less one: ExtendQuickSlot_3 is 102. Some Starts share their number with the first key, so
// a switch cannot have both as cases, but OpenUI_Start has no key. None is 307, because 0 is
// QuickSlot_1.
DECLARE_ENUM(eHotkey, int32_t, QuickSlot_Start = 0, QuickSlot_1 = 0, QuickSlot_2 = 1, QuickSlot_3 = 2, QuickSlot_4 = 3,
             QuickSlot_5 = 4, QuickSlot_6 = 5, QuickSlot_7 = 6, QuickSlot_8 = 7, QuickSlot_9 = 8, QuickSlot_10 = 9,
             QuickSlot_End = 10, ExtendQuickSlot_Start = 100, ExtendQuickSlot_1 = 100, ExtendQuickSlot_2 = 101,
             ExtendQuickSlot_3 = 102, ExtendQuickSlot_4 = 103, ExtendQuickSlot_5 = 104, ExtendQuickSlot_6 = 105,
             ExtendQuickSlot_7 = 106, ExtendQuickSlot_8 = 107, ExtendQuickSlot_9 = 108, ExtendQuickSlot_10 = 109,
             ExtendQuickSlot_End = 110, FieldInteraction_Start = 200, FieldRaider = 200, FieldPickup = 201,
             FieldAutoBattle = 202, FieldAttack = 203, FieldView = 204, ExtendQuickSlot = 205,
             FieldInteraction_End = 206, OpenUI_Start = 300, OpenUI_Status = 301, OpenUI_WorldMap = 302,
             OpenUI_Chatting = 303, OpenUI_Inventory = 304, OpenUI_Skill = 305, OpenUI_End = 306, None = 307);

// Bits: what to recompute once stats have changed.
DECLARE_ENUM(eStatRefreshFlag, int32_t, MoveSpeed = 1, CoolTime = 2);

// Compare with Ok: the failures from 2 on are not zero either.
DECLARE_ENUM(DropItemFindingResult, int32_t, Fail = 0, Ok = 1, FailedHasnotPriority = 2, FailedInventoryWeight = 3,
             FailedInventoryEmptySlot = 4);

DECLARE_ENUM(HUDPotionPos, int32_t, FRONT = 0, BACK = 1);

}
