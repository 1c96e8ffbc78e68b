#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// The tabs of the crafting window.
DECLARE_ENUM(eCraftingCategory, int32_t, Weapon = 1, Armor = 2, Accessory = 3, Etc = 4, Event = 5);

// The menus within these tabs.
DECLARE_ENUM(eMainCategoryMenu, int32_t, OnehandSword = 11, Twohand = 12, Dagger = 13, Bow = 14, Wand = 15, Staff = 16,
             Shild = 21, Guarder = 22, Robe = 23, Armor = 24, Glove = 25, Pants = 26, Shoes = 27, TShirt = 28,
             Cape = 29, Earring = 31, Ring = 32, Necklace = 33, Belt = 34, Potion = 41, Scroll = 42, Consumables = 43,
             Material = 44, NewStone = 45, LimitCraft = 51, Event01 = 52, Event02 = 53, Event03 = 54);

// By whom the uses of a limited recipe are counted.
DECLARE_ENUM(eLimitedType, int32_t, None = 0, World = 1, Sever = 2, Account = 3, Character = 4, Period = 5);

DECLARE_ENUM(eAlchemyActionType, int32_t, None = 0, Normal = 1, Accumulated = 2);

// What is taken apart: the item on display, or those that are ticked in the bag.
DECLARE_ENUM(eResolveType, int32_t, Individual = 0, All = 1, None = 2);

}
