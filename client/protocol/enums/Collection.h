#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eCollectionType, int32_t, Item = 1, EnchantFail = 2, Pet = 3);

// Under which heading a collection is listed.
DECLARE_ENUM(eCategoryType, int32_t, None = 0, Normal = 1, Quality = 2, Rare = 3, Epic = 4, Legendary = 5, Event = 7,
             Period = 8);

DECLARE_ENUM(eCollectionState, int32_t, None = 0, Proceeding = 1, Completed = 2);

// The bonuses for which the player can filter the collections.
DECLARE_ENUM(eCollectionFilterSubGroup, int32_t, STR = 101, DEX = 102, INT = 103, CON = 104, WIS = 105, FOC = 106,
             HitRate = 201, Damage = 202, CriDoubleHitRate = 203, Defense = 301, Dodge = 302, DamageReduce = 303,
             MaxHpMp = 304, CriDoubleResist = 305, Utillity = 401, HpMpRegen = 402, Abnormal = 403);

// How far the window is when it opens with a search for an item.
DECLARE_ENUM(eCollectionShortcuts, int32_t, None = 0, Start = 1, Wait = 2);

DECLARE_ENUM(eCollectionSubCategoryType, int32_t, Total = 0, NoComplet = 1, Complet = 2, BookMark = 3, Fail = 4);

}
