#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

DECLARE_ENUM(eTradeSummaryType, int32_t, None = 0, SubGroup = 1, ItemId = 2, BookMark = 3);

DECLARE_ENUM(eTradeSortType, int32_t, None = 0, Price = 1, PriceDesc = 2, RegDate = 3, RegDateDesc = 4, Max = 5);

// The number of each is how many days it covers.
DECLARE_ENUM(eTradePricePeriod, int32_t, Daily = 1, DayTwo = 2, DayThree = 3, DayFour = 4, DayFive = 5, Weekly = 7,
             Monthly = 30);

DECLARE_ENUM(eTradeGroup, int32_t, Main = 1, All = 2, Weapon = 3, SubWeapon = 4, Defense = 5, Accessory = 6,
             SkillBook = 7, Consume = 8, ETC = 9);

DECLARE_ENUM(eTradeSubGroup, int32_t, None = 0, All = 99, OneHandSword = 301, Wand = 302, TwoHandSword = 303,
             Dagger = 304, Bow = 305, Staff = 306, Shield = 401, Guarder = 402, Helmet = 501, Armor = 502, Gloves = 503,
             Pants = 504, Boots = 505, Tshirt = 506, Cape = 507, Earring = 601, Ring = 602, Necklace = 603, Belt = 604,
             SkillBook = 701, SkillBook_Knight = 702, SkillBook_Warrior = 703, SkillBook_Assassin = 704,
             SkillBook_Archer = 705, SkillBook_Clelic = 706, SkillBook_Wizard = 707, EnchantScroll = 801, Potion = 802,
             CraftMaterial = 901, ETCMaterial = 902);

// Selled: the proceeds wait for the seller. Expired: the item does.
DECLARE_ENUM(eTradeItemState, uint8_t, None = 0, Register = 1, Selling = 2, Selled = 3, Expired = 4, Cancel = 5,
             Calculated = 6, Recall = 7, RegisterWait = 101, SelledWait = 103, CalculateWait = 106,
             CancelWait_Register = 115, CancelWait_Selling = 125, CancelWait_Expired = 145);

DECLARE_ENUM(eTradeMenu, int32_t, Buy = 0, Sell = 1, AccountsHistory = 2, Bookmark = 3, BookmarkClick = 4, Max = 5);

// Whether an item of the bag is offered, or an earlier offer is renewed.
DECLARE_ENUM(eSellType, int32_t, None = 0, RegisteredForFirst = 1, Reregistration = 2);

// The steps of the buy menu.
DECLARE_ENUM(MenuStep, int32_t, None = 0, None_ItemGroup = 1, ItemGroup = 2, None_EnchantGroup = 3,
             ItemEnchantGroup = 4, Item = 5, ItemConsume = 6, BookMark = 7);

// The order of the offers.
DECLARE_ENUM(SortingOrder, int32_t, IncPrice = 0, DecPrice = 1, IncEachPrice = 2, DecEachPrice = 3, IncExpireTime = 4,
             DecExpireTime = 5);

// What the history shows.
DECLARE_ENUM(eAccountGroup, int32_t, All = 0, Sell = 1, Buy = 2);

}
