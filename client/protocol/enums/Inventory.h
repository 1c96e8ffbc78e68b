#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eInventoryExpandCurrencyType, int32_t, Unknown = 0, Dia = 1, Item = 2);

DECLARE_ENUM(eLossListExpandCurrencyType, int32_t, Unknown = 0, Dia = 1);

DECLARE_ENUM(eLossListItemType, int32_t, Unknown = 0, Exp = 1, Item = 2);

DECLARE_ENUM(ePkDropCurrencyType, int32_t, Gold = 0, Dia = 1, PkLossRecoveryItem = 2, Free = 3);

DECLARE_ENUM(eItemLockType, int32_t, Unlock = 0, Lock = 1);

DECLARE_ENUM(eEquipActionType, int32_t, Equip = 0, Unequip = 1);

DECLARE_ENUM(eEquipSetType, int32_t, Set_1 = 0, Set_2 = 1);

DECLARE_ENUM(eEquipSlotLR, int32_t, LeftOrNone = 0, Right = 1);

DECLARE_ENUM(eWareHouseActionType, int32_t, None = 0, Put = 1, Get = 2, Expand = 3, ChangeSlotIndex = 4);

// The bits of what may be done with an item.
DECLARE_ENUM(eItemMoveType, int32_t, Trade = 1, Warehouse = 2);

// What the window of the warehouse is about to do.
DECLARE_ENUM(eStorageType, int32_t, Put = 0, Get = 1);

// Which side of that window is dimmed.
DECLARE_ENUM(eDisableSlots, int32_t, None = 0, Storage = 1, Inventory = 2);

// What a cart is filled for.
DECLARE_ENUM(eCartType, int32_t, NpcShopSell = 0, NpcShopBuy = 1, StoragePut = 2, StorageGet = 3);

// The slots on the two pages of the character sheet. A number is an eEquipSlotType plus an eEquipSlotLR.
DECLARE_ENUM(UIEquipSlotPage1, int32_t, MainWeapon = 11, SubEquip = 12, Helmet = 21, Tshirt = 26, Armor = 22, Cape = 27,
             Belt = 36, Pants = 24, Gloves = 23, Boots = 25);

DECLARE_ENUM(UIEquipSlotPage2, int32_t, Necklace = 35, Earring_L = 31, Earring_R = 32, Ring_L = 33, Ring_R = 34,
             Bracelet_L = 101, Bracelet_R = 102, SpiralCore = 103, CrossLink = 104);

}
