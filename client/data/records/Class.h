/*
 * Describes character classes as plain records: their changes and attacks, how they are presented,
 * how stats grow, the factors between two classes, and which classes may use something. The
 * structs have no logic beyond a static Members template, which hands a visitor the number, name
 * and member pointer of each field in declaration order. The visitor applies those pointers to an
 * object it holds, so one generic visitor can read or write any of these records. The records
 * refer to others only by integer ids, which nothing here resolves or checks. A field added to a
 * struct stays unseen by visitors until Members has a line for it.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "engine/base/Text.h"

namespace vanta {

// A base class with its two changes. The ids of classes are those of their CharacterBase rows; rates are of 10000.
struct ClassData {
    // Numbers start at 0 and lists empty, so a fresh record can be read before it is filled. A 0
    // that was never written can't be told from a 0 that was.
    int32_t Id = 0;
    int32_t ClassGroupId = 0;
    int32_t BaseClassId = 0;
    int32_t BaseClassSymbol = 0;
    int32_t FirstClassId = 0;
    int32_t FirstClassSymbol = 0;
    int32_t FirstClassRequireLevel = 0;
    Text FirstClassImageSprite;
    std::vector<int32_t> FirstClassViewSkillId;
    std::vector<int32_t> FirstSkillCinematicDataId;
    Text FirstClassDescription;
    int32_t SecondClassId = 0;
    int32_t SecondClassSymbol = 0;
    int32_t SecondClassRequireLevel = 0;
    Text SecondClassImageSprite;
    std::vector<int32_t> SecondClassViewSkillId;
    std::vector<int32_t> SecondSkillCinematicDataId;
    Text SecondClassDescription;
    int32_t BaseBAREHANDATTACK1ID = 0;
    int32_t BaseBAREHANDATTACK2ID = 0;
    int32_t BaseATTACK1ID = 0;
    int32_t BaseATTACK2ID = 0;
    int32_t CriticalATTACK3ID = 0;
    int32_t CriticalATTACK4ID = 0;
    int32_t CriticalATTACK5ID = 0;
    // Out of 10000, so 2500 would be 25 percent. Only the two bare-hand attacks have a rate; the
    // other attack ids above have none. Nothing here makes the two rates add up to 10000.
    int32_t BaseBAREHANDATTACK1Rate = 0;
    int32_t BaseBAREHANDATTACK2Rate = 0;

    // Needs no ClassData object, since it passes pointers to members and not values. The visitor
    // is called as an lvalue each time, so one object sees all 27 calls and may keep state between
    // them, such as a count. Return values are dropped, so a visitor can't end the walk by
    // returning something. It must accept pointers to int32_t, Text and std::vector<int32_t>
    // members, or the call doesn't compile.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Number, name and pointer are written by hand, and the compiler doesn't compare them. If
        // the pointers of two int32_t fields such as BaseClassId and BaseClassSymbol were swapped,
        // the code would still compile and the values would land under the wrong names.
        member(1, "Id", &ClassData::Id);
        member(2, "ClassGroupId", &ClassData::ClassGroupId);
        member(3, "BaseClassId", &ClassData::BaseClassId);
        member(4, "BaseClassSymbol", &ClassData::BaseClassSymbol);
        // The first change has the numbers 5 to 11 and the second 12 to 18, in the same order, so
        // twins are 7 apart: FirstClassRequireLevel is 7 and SecondClassRequireLevel 14.
        member(5, "FirstClassId", &ClassData::FirstClassId);
        member(6, "FirstClassSymbol", &ClassData::FirstClassSymbol);
        member(7, "FirstClassRequireLevel", &ClassData::FirstClassRequireLevel);
        member(8, "FirstClassImageSprite", &ClassData::FirstClassImageSprite);
        member(9, "FirstClassViewSkillId", &ClassData::FirstClassViewSkillId);
        member(10, "FirstSkillCinematicDataId", &ClassData::FirstSkillCinematicDataId);
        member(11, "FirstClassDescription", &ClassData::FirstClassDescription);
        member(12, "SecondClassId", &ClassData::SecondClassId);
        member(13, "SecondClassSymbol", &ClassData::SecondClassSymbol);
        member(14, "SecondClassRequireLevel", &ClassData::SecondClassRequireLevel);
        member(15, "SecondClassImageSprite", &ClassData::SecondClassImageSprite);
        member(16, "SecondClassViewSkillId", &ClassData::SecondClassViewSkillId);
        member(17, "SecondSkillCinematicDataId", &ClassData::SecondSkillCinematicDataId);
        member(18, "SecondClassDescription", &ClassData::SecondClassDescription);
        member(19, "BaseBAREHANDATTACK1ID", &ClassData::BaseBAREHANDATTACK1ID);
        member(20, "BaseBAREHANDATTACK2ID", &ClassData::BaseBAREHANDATTACK2ID);
        member(21, "BaseATTACK1ID", &ClassData::BaseATTACK1ID);
        member(22, "BaseATTACK2ID", &ClassData::BaseATTACK2ID);
        member(23, "CriticalATTACK3ID", &ClassData::CriticalATTACK3ID);
        member(24, "CriticalATTACK4ID", &ClassData::CriticalATTACK4ID);
        member(25, "CriticalATTACK5ID", &ClassData::CriticalATTACK5ID);
        member(26, "BaseBAREHANDATTACK1Rate", &ClassData::BaseBAREHANDATTACK1Rate);
        member(27, "BaseBAREHANDATTACK2Rate", &ClassData::BaseBAREHANDATTACK2Rate);
    }
};

// How a class is presented when a character is created.
struct LobbyClassData {
    int32_t Id = 0;
    // The empty braces give the zero value of the enum, whether or not it has a name there, so an
    // unfilled record still holds a class value.
    eCharacterClass CharacterClass{};
    int32_t MaxPoint = 0;
    int32_t STR = 0;
    int32_t DEX = 0;
    int32_t INT = 0;
    int32_t CON = 0;
    int32_t WIS = 0;
    int32_t FOC = 0;
    int32_t ClassqualityIcon_1 = 0;
    Text ClassqualityIcon_1_Title;
    Text ClassqualityIcon_1_Desc;
    int32_t ClassqualityIcon_2 = 0;
    Text ClassqualityIcon_2_Title;
    Text ClassqualityIcon_2_Desc;
    int32_t ClassqualityIcon_3 = 0;
    Text ClassqualityIcon_3_Title;
    Text ClassqualityIcon_3_Desc;
    Text StatTitle;
    Text StatDesc;
    // Nothing keeps this list and CinematicData at the same length, so code that pairs them by
    // index must check both sizes first.
    std::vector<int32_t> CinemaButtonIcon;
    std::vector<int32_t> CinematicData;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &LobbyClassData::Id);
        member(2, "CharacterClass", &LobbyClassData::CharacterClass);
        member(3, "MaxPoint", &LobbyClassData::MaxPoint);
        member(4, "STR", &LobbyClassData::STR);
        member(5, "DEX", &LobbyClassData::DEX);
        member(6, "INT", &LobbyClassData::INT);
        member(7, "CON", &LobbyClassData::CON);
        member(8, "WIS", &LobbyClassData::WIS);
        member(9, "FOC", &LobbyClassData::FOC);
        // Each icon slot takes three numbers, for icon, title and description. Slot n starts at 3n
        // + 8, so slot 2 has 14, 15 and 16.
        member(10, "ClassqualityIcon_1", &LobbyClassData::ClassqualityIcon_1);
        member(11, "ClassqualityIcon_1_Title", &LobbyClassData::ClassqualityIcon_1_Title);
        member(12, "ClassqualityIcon_1_Desc", &LobbyClassData::ClassqualityIcon_1_Desc);
        member(13, "ClassqualityIcon_2", &LobbyClassData::ClassqualityIcon_2);
        member(14, "ClassqualityIcon_2_Title", &LobbyClassData::ClassqualityIcon_2_Title);
        member(15, "ClassqualityIcon_2_Desc", &LobbyClassData::ClassqualityIcon_2_Desc);
        member(16, "ClassqualityIcon_3", &LobbyClassData::ClassqualityIcon_3);
        member(17, "ClassqualityIcon_3_Title", &LobbyClassData::ClassqualityIcon_3_Title);
        member(18, "ClassqualityIcon_3_Desc", &LobbyClassData::ClassqualityIcon_3_Desc);
        member(19, "StatTitle", &LobbyClassData::StatTitle);
        member(20, "StatDesc", &LobbyClassData::StatDesc);
        member(21, "CinemaButtonIcon", &LobbyClassData::CinemaButtonIcon);
        member(22, "CinematicData", &LobbyClassData::CinematicData);
    }
};

// How a main stat of a class makes other stats grow.
struct PcStatBalanceConfig {
    int32_t Id = 0;
    int32_t ApplyClassId = 0;
    // Stats are named by text and not by an enum, so a wrong name still compiles and can be
    // noticed only when the stat is looked up.
    Text MainStatDataName;
    // Five fixed slots follow, each with a name, a value and a start value. No count of used slots
    // is kept, so a reader has to tell an unused one by its contents.
    Text GrowStatDataName01;
    float GrowStatValue01 = 0;
    int32_t GrowStartStatValue01 = 0;
    Text GrowStatDataName02;
    float GrowStatValue02 = 0;
    int32_t GrowStartStatValue02 = 0;
    Text GrowStatDataName03;
    float GrowStatValue03 = 0;
    int32_t GrowStartStatValue03 = 0;
    Text GrowStatDataName04;
    float GrowStatValue04 = 0;
    int32_t GrowStartStatValue04 = 0;
    Text GrowStatDataName05;
    float GrowStatValue05 = 0;
    int32_t GrowStartStatValue05 = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PcStatBalanceConfig::Id);
        member(2, "ApplyClassId", &PcStatBalanceConfig::ApplyClassId);
        member(3, "MainStatDataName", &PcStatBalanceConfig::MainStatDataName);
        // Slot n has the numbers 3n + 1 to 3n + 3: slot 1 is 4 to 6 and slot 5 is 16 to 18. A
        // sixth slot could take 19 to 21 without moving the others.
        member(4, "GrowStatDataName01", &PcStatBalanceConfig::GrowStatDataName01);
        member(5, "GrowStatValue01", &PcStatBalanceConfig::GrowStatValue01);
        member(6, "GrowStartStatValue01", &PcStatBalanceConfig::GrowStartStatValue01);
        member(7, "GrowStatDataName02", &PcStatBalanceConfig::GrowStatDataName02);
        member(8, "GrowStatValue02", &PcStatBalanceConfig::GrowStatValue02);
        member(9, "GrowStartStatValue02", &PcStatBalanceConfig::GrowStartStatValue02);
        member(10, "GrowStatDataName03", &PcStatBalanceConfig::GrowStatDataName03);
        member(11, "GrowStatValue03", &PcStatBalanceConfig::GrowStatValue03);
        member(12, "GrowStartStatValue03", &PcStatBalanceConfig::GrowStartStatValue03);
        member(13, "GrowStatDataName04", &PcStatBalanceConfig::GrowStatDataName04);
        member(14, "GrowStatValue04", &PcStatBalanceConfig::GrowStatValue04);
        member(15, "GrowStartStatValue04", &PcStatBalanceConfig::GrowStartStatValue04);
        member(16, "GrowStatDataName05", &PcStatBalanceConfig::GrowStatDataName05);
        member(17, "GrowStatValue05", &PcStatBalanceConfig::GrowStatValue05);
        member(18, "GrowStartStatValue05", &PcStatBalanceConfig::GrowStartStatValue05);
    }
};

// The factors of fights between two classes. Level ranges include both ends.
struct ClassPvpBalanceConfig {
    int32_t Id = 0;
    std::vector<int32_t> NotApplyZoneId;
    std::vector<int32_t> NotApplyAreaId;
    // The pair has a direction, as self and target each have their own class and level range. A
    // row for class 1 against class 2 doesn't describe 2 against 1.
    int32_t SelfClassId = 0;
    // With both ends included, 10 and 20 stand for eleven levels. The type is a list and not a
    // pair, so two elements are not guaranteed: it is empty by default, and its size must be
    // checked before the ends are read.
    std::vector<int32_t> SelfLevelRange;
    int32_t TargetClassId = 0;
    std::vector<int32_t> TargetLevelRange;
    // The factors start at 0 and not at 1, so one that was never filled looks like a written 0 and
    // would cancel whatever is multiplied by it.
    float PhysicalMinDamageForRate = 0;
    float PhysicalMaxDamageForRate = 0;
    float PhysicalDefenseForRate = 0;
    float PhysicalHitRateForRate = 0;
    float PhysicalEvasionRateForRate = 0;
    float PhysicalRangeMinDamageRateForRate = 0;
    float PhysicalRangeMaxDamageRateForRate = 0;
    float PhysicalRangeDefenseForRate = 0;
    float PhysicalRangeHitRateForRate = 0;
    float PhysicalRangeEvasionRateForRate = 0;
    float MagicalMinDamageForRate = 0;
    float MagicalMaxDamageForRate = 0;
    float MagicalDefenseForRate = 0;
    float MagicalHitRateForRate = 0;
    float MagicalEvasionRateForRate = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ClassPvpBalanceConfig::Id);
        member(2, "NotApplyZoneId", &ClassPvpBalanceConfig::NotApplyZoneId);
        member(3, "NotApplyAreaId", &ClassPvpBalanceConfig::NotApplyAreaId);
        member(4, "SelfClassId", &ClassPvpBalanceConfig::SelfClassId);
        member(5, "SelfLevelRange", &ClassPvpBalanceConfig::SelfLevelRange);
        member(6, "TargetClassId", &ClassPvpBalanceConfig::TargetClassId);
        member(7, "TargetLevelRange", &ClassPvpBalanceConfig::TargetLevelRange);
        // Three groups of five share one order: minimum damage, maximum damage, defense, hit rate,
        // evasion rate. They take 8 to 12, 13 to 17 and 18 to 22, so counterparts are 5 apart:
        // PhysicalDefenseForRate is 10, PhysicalRangeDefenseForRate 15 and MagicalDefenseForRate
        // 20.
        member(8, "PhysicalMinDamageForRate", &ClassPvpBalanceConfig::PhysicalMinDamageForRate);
        member(9, "PhysicalMaxDamageForRate", &ClassPvpBalanceConfig::PhysicalMaxDamageForRate);
        member(10, "PhysicalDefenseForRate", &ClassPvpBalanceConfig::PhysicalDefenseForRate);
        member(11, "PhysicalHitRateForRate", &ClassPvpBalanceConfig::PhysicalHitRateForRate);
        member(12, "PhysicalEvasionRateForRate", &ClassPvpBalanceConfig::PhysicalEvasionRateForRate);
        // The two ranged damage names have an extra Rate before ForRate that the other damage
        // names lack, so a name can't be built by just putting Range into the plain one.
        member(13, "PhysicalRangeMinDamageRateForRate", &ClassPvpBalanceConfig::PhysicalRangeMinDamageRateForRate);
        member(14, "PhysicalRangeMaxDamageRateForRate", &ClassPvpBalanceConfig::PhysicalRangeMaxDamageRateForRate);
        member(15, "PhysicalRangeDefenseForRate", &ClassPvpBalanceConfig::PhysicalRangeDefenseForRate);
        member(16, "PhysicalRangeHitRateForRate", &ClassPvpBalanceConfig::PhysicalRangeHitRateForRate);
        member(17, "PhysicalRangeEvasionRateForRate", &ClassPvpBalanceConfig::PhysicalRangeEvasionRateForRate);
        member(18, "MagicalMinDamageForRate", &ClassPvpBalanceConfig::MagicalMinDamageForRate);
        member(19, "MagicalMaxDamageForRate", &ClassPvpBalanceConfig::MagicalMaxDamageForRate);
        member(20, "MagicalDefenseForRate", &ClassPvpBalanceConfig::MagicalDefenseForRate);
        member(21, "MagicalHitRateForRate", &ClassPvpBalanceConfig::MagicalHitRateForRate);
        member(22, "MagicalEvasionRateForRate", &ClassPvpBalanceConfig::MagicalEvasionRateForRate);
    }
};

// The classes that may use what carries this id. Its columns are named like eCharacterClass.
struct UseClassData {
    // The key is not called Id as in the records above, so a visitor that searches for the name Id
    // finds nothing here. Number 1 is the key in both cases.
    int32_t UseClassId = 0;
    // All flags start as false, so an unfilled record allows no class. A further class needs both
    // a flag and a line in Members.
    bool Knight = false;
    bool Warrior = false;
    bool Assassin = false;
    bool Archer = false;
    bool Cleric = false;
    bool Wizard = false;
    bool TempleKnight = false;
    bool DarkSlayer = false;
    bool ShadowWalker = false;
    bool NightHunter = false;
    bool HighPriest = false;
    bool ElementalMaster = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "UseClassId", &UseClassData::UseClassId);
        member(2, "Knight", &UseClassData::Knight);
        member(3, "Warrior", &UseClassData::Warrior);
        member(4, "Assassin", &UseClassData::Assassin);
        member(5, "Archer", &UseClassData::Archer);
        member(6, "Cleric", &UseClassData::Cleric);
        member(7, "Wizard", &UseClassData::Wizard);
        member(8, "TempleKnight", &UseClassData::TempleKnight);
        member(9, "DarkSlayer", &UseClassData::DarkSlayer);
        member(10, "ShadowWalker", &UseClassData::ShadowWalker);
        member(11, "NightHunter", &UseClassData::NightHunter);
        member(12, "HighPriest", &UseClassData::HighPriest);
        member(13, "ElementalMaster", &UseClassData::ElementalMaster);
    }
};

// Of the shape of UseClassData; no table holds it.
struct ItemUseClassData {
    // A separate type in spite of the equal fields: neither struct converts to the other, and
    // member pointers of one don't apply to the other. A change to UseClassData has to be repeated
    // here by hand to keep the shapes equal.
    int32_t UseClassId = 0;
    bool Knight = false;
    bool Warrior = false;
    bool Assassin = false;
    bool Archer = false;
    bool Cleric = false;
    bool Wizard = false;
    bool TempleKnight = false;
    bool DarkSlayer = false;
    bool ShadowWalker = false;
    bool NightHunter = false;
    bool HighPriest = false;
    bool ElementalMaster = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "UseClassId", &ItemUseClassData::UseClassId);
        member(2, "Knight", &ItemUseClassData::Knight);
        member(3, "Warrior", &ItemUseClassData::Warrior);
        member(4, "Assassin", &ItemUseClassData::Assassin);
        member(5, "Archer", &ItemUseClassData::Archer);
        member(6, "Cleric", &ItemUseClassData::Cleric);
        member(7, "Wizard", &ItemUseClassData::Wizard);
        member(8, "TempleKnight", &ItemUseClassData::TempleKnight);
        member(9, "DarkSlayer", &ItemUseClassData::DarkSlayer);
        member(10, "ShadowWalker", &ItemUseClassData::ShadowWalker);
        member(11, "NightHunter", &ItemUseClassData::NightHunter);
        member(12, "HighPriest", &ItemUseClassData::HighPriest);
        member(13, "ElementalMaster", &ItemUseClassData::ElementalMaster);
    }
};

}
