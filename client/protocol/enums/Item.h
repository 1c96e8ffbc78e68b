/*
 * Sorts items by what they are, how rare they are and where they are worn, and names the states of
 * the windows that enchant, appraise and restore them. The numbers of eItemType lie in ranges
 * whose beginnings eItemCategory names, so the category of an item follows from its type. Slots
 * are numbered on a scale of their own, which agrees with the types only in the last digit of some
 * armour.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Min and Max bound a range and are no items themselves: numbers between 21001 and 22000 are
// one-hand weapons, and 22001 opens the two-hand ones. Body armour has its material in the
// hundreds (301 plate, 302 leather, 303 robe) and its piece in the last digit, so LeatherPants is
// 30204. Enchant scrolls go up by ten for each kind of equipment, with 1 Normal, 2 Doomed, 3 Bless
// and 4 Artisan as the last digit: 60113 is the Bless scroll for bracelets. A new type must keep
// to these ranges, or a test against the bounds will miss it.
DECLARE_ENUM(
    eItemType, int32_t, None = 0, CurrencyMin = 10000, Gold = 10001, Dia = 10002, Mileage = 10007, NurturePoint = 10009,
    Exp = 10011, GuildExp = 10012, RestoreExpPoint = 10014, DailyMailCount = 10023,
    GuildLeavePenaltyRemoveCount = 10024, DailyFriendSummonCount = 10025, DailyGuildMailCount = 10026,
    RarePetMixPoint = 10031, EpicPetMixPoint = 10032, CurrencyMax = 20000, OneHandWeaponMin = 21001,
    OneHandSword = 21002, Wand = 21003, OneHandWeaponMax = 22000, TwoHandWeaponMin = 22001, TwoHandSword = 22002,
    Dagger = 22003, Bow = 22004, Staff = 22005, TwoHandWeaponMax = 23000, PlateHelmet = 30101, PlateArmor = 30102,
    PlateGloves = 30103, PlatePants = 30104, PlateBoots = 30105, LeatherHelmet = 30201, LeatherArmor = 30202,
    LeatherGloves = 30203, LeatherPants = 30204, LeatherBoots = 30205, RobeHelmet = 30301, RobeArmor = 30302,
    RobeGloves = 30303, RobePants = 30304, RobeBoots = 30305, Tshirt = 30401, Cape = 30402, Shield = 30403,
    Guarder = 30404, Earring = 40001, Ring = 40002, Necklace = 40003, Belt = 40004, Bracelet = 40005,
    SpiralCore = 40006, CrossLink = 40007, Potion = 60001, BuffPotion = 60002, SkillBook = 60011, TeleportStone = 60021,
    FixedTeleportStone = 60022, SeveralTeleportStone = 60023, RandomTeleportStone = 60024, GuildTeleportStone = 60025,
    TurnIntoCall = 60041, RandomBox = 60051, PackageBox = 60052, SelectBox = 60053, AutoOpenBox = 60054,
    PetCall = 60063, StatusEffectRemove = 60071, DungeonStayTimeCharging = 60072, StatPointElixir = 60073,
    FixStatElixir = 60074, StatResetScroll = 60075, StatLimitExceedElixir = 60076, WeaponNormalEnchantScroll = 60081,
    WeaponDoomedEnchantScroll = 60082, WeaponBlessEnchantScroll = 60083, WeaponArtisanEnchantScroll = 60084,
    ArmorNormalEnchantScroll = 60091, ArmorDoomedEnchantScroll = 60092, ArmorBlessEnchantScroll = 60093,
    ArmorArtisanEnchantScroll = 60094, AccessoryNormalEnchantScroll = 60101, AccessoryDoomedEnchantScroll = 60102,
    AccessoryBlessEnchantScroll = 60103, AccessoryArtisanEnchantScroll = 60104, BraceletNormalEnchantScroll = 60111,
    BraceletDoomedEnchantScroll = 60112, BraceletBlessEnchantScroll = 60113, BraceletArtisanEnchantScroll = 60114,
    SpiralCoreNormalEnchantScroll = 60121, SpiralCoreDoomedEnchantScroll = 60122, SpiralCoreBlessEnchantScroll = 60123,
    SpiralCoreArtisanEnchantScroll = 60124, CrossLinkNormalEnchantScroll = 60131, CrossLinkDoomedEnchantScroll = 60132,
    CrossLinkBlessEnchantScroll = 60133, CrossLinkArtisanEnchantScroll = 60134, AttachOption01 = 60141,
    AttachOption02 = 60142, AppraisalLetter = 60151, InvenSlotExpansion = 60161, PetLevelMaterial = 60171,
    CharacterSlotExpansion = 60181, PetCallStone = 70001, PetDraw = 70002, TurnIntoCard = 70005, AttackRune = 80001,
    ProtectRune = 80002, GuildCrestAdd = 85001, ETC = 90000, ItemToken = 90001, PetBeyondMaterial = 91011,
    PetSkillMaterial = 91012, UseSkillSpendItem = 92001);

// Normal to Myth rise one by one, so two of them can be compared by number. Special stands apart
// at 99: a plain comparison puts it above Myth, and a table indexed by rank has no place for it.
DECLARE_ENUM(eItemRank, int32_t, None = 0, Normal = 1, Quality = 2, Rare = 3, Epic = 4, Legendary = 5, Myth = 6,
             Special = 99);

// Earring, Ring and Bracelet leave the next number free for the one on the right: Ring is 33, so
// the right ring is 34 and Necklace starts at 35. Do not give 32, 34 or 102 to a new slot.
DECLARE_ENUM(eEquipSlotType, int32_t, None = 0, MainWeapon = 11, SubEquip = 12, Helmet = 21, Armor = 22, Gloves = 23,
             Pants = 24, Boots = 25, Tshirt = 26, Cape = 27, Earring = 31, Ring = 33, Necklace = 35, Belt = 36,
             Bracelet = 101, SpiralCore = 103, CrossLink = 104);

// Each number opens a range of eItemType, and the category of a type is the highest one that does
// not exceed it. Rounding down to ten thousands is not enough: GuildCrestAdd, 85001, would give
// Rune instead of GuildCrest.
DECLARE_ENUM(eItemCategory, int32_t, Currency = 10000, Weapon = 20000, Defense = 30000, Accessory = 40000,
             Consume = 60000, Call = 70000, Rune = 80000, GuildCrest = 85000, ETC = 90000);

DECLARE_ENUM(eItemAdMessage, int32_t, None = 0, World = 1);

// The notice that a gained item gets.
DECLARE_ENUM(eShowObtainUI, int32_t, None = 0, Normal = 1, Rare = 2);

// EndTime: the item expires.
DECLARE_ENUM(eTimePeriodType, int32_t, None = 0, EndTime = 1);

// Which gains a drop limit covers.
DECLARE_ENUM(eLimitGainType, int32_t, None = 0, AllMonsterDrop = 1);

// The kinds of drops among which automatic pickup chooses.
DECLARE_ENUM(eLootType, int32_t, none = 0, LootEquip = 1, LootConsume = 2, LootMaterial = 3, LootScroll = 4);

// The table that an item's ItemFunction points into.
DECLARE_ENUM(eLinkDataTable, int32_t, None = 0, StatGroupData = 1, StatusEffect = 2, SkillBaseData = 3,
             RewardConfirm = 4, MorphData = 5, ItemGemEvolveData = 6, TeleportData = 7, TeleportLinkData = 8,
             PetData = 9, QuestData = 10, SpawnData = 11, WaveSetData = 12, CinematicData = 13, ShopData = 14,
             HiddenBossData = 15, AreaSettingData = 16, PetExpItemData = 17, DungeonData = 18, GuildCrestAdd = 19,
             ItemBoxClassHubData = 20, PetRewardGroupData = 21);

// How an attached option is coloured.
DECLARE_ENUM(eStatColorType, int32_t, None = 0, StatColor01 = 1, StatColor02 = 2, StatColor03 = 3, StatColor04 = 4,
             StatColor05 = 5);

// The kinds of items that are restored with animations of their own.
DECLARE_ENUM(eRenewedItemType, int32_t, WEAPON = 0, ARMOR = 1, RING = 2, MAX = 3);

// Only the test table has it.
DECLARE_ENUM(eWeaponType, int32_t, sword = 1, sheild = 2, bow = 3);

// The two sides of the enchant window.
DECLARE_ENUM(eWindowMode, int32_t, Normal = 0, AttachOption = 1);

// What plays while an item is appraised or restored.
DECLARE_ENUM(eAniType, int32_t, NONE = -1, Appraisal = 0, Loop = 1, Restore = 2, Max = 3);

}
