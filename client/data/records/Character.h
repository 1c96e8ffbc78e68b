/*
 * Records for characters: what they are, how they look, how they level, their stats and what new
 * ones are given. CharacterBase is the hub: it carries ModelId, LevelGroupId and
 * CharacterStatGroupId, and the two group names come back in CharacterExp and CharacterLevelStat.
 * These links are bare numbers, so a reader looks up one record after another and has to deal with
 * a number that matches nothing. Members shows the fields of a record to generic code; ModelData
 * alone has none.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Ai.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Model.h"
#include "client/protocol/enums/Spawn.h"
#include "engine/base/Text.h"

namespace vanta {

// A kind of character in a zone: a player's class, a monster, an NPC or an object.
struct CharacterBase {
    int32_t Id = 0;
    // One struct serves all the kinds, so a record may leave fields that do not concern its kind
    // at their defaults.
    eCharacterBaseType CharacterBaseType{};
    Text CharacterName;
    eCharacterClass CharacterClass{};
    int32_t ModelId = 0;
    // Names a curve, not a level: CharacterExp has a record for each level, so a group and a level
    // are both needed to pick one.
    int32_t LevelGroupId = 0;
    int32_t Fixlevel = 0;
    eGrade Grade{};
    bool DisplayNamePlate = false;
    eAggressiveType AggressiveType{};
    bool UseRespawn = false;
    int32_t SightRange = 0;
    int32_t AwayRange = 0;
    int32_t AiId = 0;
    float Speed = 0;
    float Radius = 0;
    int32_t SkillBaseID = 0;
    int32_t CharacterStatGroupId = 0;
    eDayNightType DayNightType{};
    int32_t DayStatusEffectId = 0;
    int32_t NightStatusEffectId = 0;
    // Narrower than AccumulateExp in CharacterExp, which has 64 bits; a running sum of experience
    // belongs in an int64_t.
    int32_t DropExp = 0;
    // The two ends are stored one by one, and nothing in the record keeps the minimum at or below
    // the maximum. A generator such as std::uniform_int_distribution requires that order.
    int32_t DropMinGold = 0;
    int32_t DropMaxGold = 0;
    eDropType DropType{};
    int32_t DropRewardConfirmId = 0;
    int32_t EveryoneRewardConfirmId = 0;
    float InteractionRadius = 0;
    float SelfStiffenTime = 0;
    float TargetStiffenTime = 0;
    // The three rates from here start at 0 and not at 1, so as factors they would bring attacks,
    // casting and movement to nothing in an unfilled record.
    float AttackSpeedRate = 0;
    float CastingSpeedRate = 0;
    float MoveSpeedRate = 0;
    Text ActionScript;
    Text ActionScriptEx;
    int32_t AggroId = 0;
    int32_t IffId = 0;
    int32_t PickingId = 0;
    int32_t PropensityValue = 0;
    Text ActorTitle;
    int32_t TeleportId = 0;

    // Each number is written into its call and not computed, so moving a field in the struct does
    // not change it. Putting a call in the middle means renumbering those after it if the run from
    // 1 to 41 is to stay unbroken.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterBase::Id);
        member(2, "CharacterBaseType", &CharacterBase::CharacterBaseType);
        member(3, "CharacterName", &CharacterBase::CharacterName);
        member(4, "CharacterClass", &CharacterBase::CharacterClass);
        member(5, "ModelId", &CharacterBase::ModelId);
        member(6, "LevelGroupId", &CharacterBase::LevelGroupId);
        member(7, "Fixlevel", &CharacterBase::Fixlevel);
        member(8, "Grade", &CharacterBase::Grade);
        member(9, "DisplayNamePlate", &CharacterBase::DisplayNamePlate);
        member(10, "AggressiveType", &CharacterBase::AggressiveType);
        member(11, "UseRespawn", &CharacterBase::UseRespawn);
        member(12, "SightRange", &CharacterBase::SightRange);
        member(13, "AwayRange", &CharacterBase::AwayRange);
        member(14, "AiId", &CharacterBase::AiId);
        member(15, "Speed", &CharacterBase::Speed);
        member(16, "Radius", &CharacterBase::Radius);
        member(17, "SkillBaseID", &CharacterBase::SkillBaseID);
        member(18, "CharacterStatGroupId", &CharacterBase::CharacterStatGroupId);
        member(19, "DayNightType", &CharacterBase::DayNightType);
        member(20, "DayStatusEffectId", &CharacterBase::DayStatusEffectId);
        member(21, "NightStatusEffectId", &CharacterBase::NightStatusEffectId);
        member(22, "DropExp", &CharacterBase::DropExp);
        member(23, "DropMinGold", &CharacterBase::DropMinGold);
        member(24, "DropMaxGold", &CharacterBase::DropMaxGold);
        member(25, "DropType", &CharacterBase::DropType);
        member(26, "DropRewardConfirmId", &CharacterBase::DropRewardConfirmId);
        member(27, "EveryoneRewardConfirmId", &CharacterBase::EveryoneRewardConfirmId);
        member(28, "InteractionRadius", &CharacterBase::InteractionRadius);
        member(29, "SelfStiffenTime", &CharacterBase::SelfStiffenTime);
        member(30, "TargetStiffenTime", &CharacterBase::TargetStiffenTime);
        member(31, "AttackSpeedRate", &CharacterBase::AttackSpeedRate);
        member(32, "CastingSpeedRate", &CharacterBase::CastingSpeedRate);
        member(33, "MoveSpeedRate", &CharacterBase::MoveSpeedRate);
        member(34, "ActionScript", &CharacterBase::ActionScript);
        member(35, "ActionScriptEx", &CharacterBase::ActionScriptEx);
        member(36, "AggroId", &CharacterBase::AggroId);
        member(37, "IffId", &CharacterBase::IffId);
        member(38, "PickingId", &CharacterBase::PickingId);
        member(39, "PropensityValue", &CharacterBase::PropensityValue);
        member(40, "ActorTitle", &CharacterBase::ActorTitle);
        member(41, "TeleportId", &CharacterBase::TeleportId);
    }
};

// What a character looks like.
struct CharacterModel {
    int32_t Id = 0;
    eModelType ModelType{};
    // Starts at 0, which as a scale would shrink the model to nothing, so a usable record has to
    // set it.
    float ModelScale = 0;
    float NamePlateHeight = 0;
    Text PrefabData;
    Text LeftWeaponPrefab;
    Text RightWeaponPrefab;
    bool UseSmallAnimation = false;
    float ModelPositionXScale = 0;

    // The visitor is used as an lvalue and never forwarded, because it is called once per field;
    // moving from it on the first call could leave it empty for the rest. If the caller passes a
    // named object, what it gathers stays in that object.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterModel::Id);
        member(2, "ModelType", &CharacterModel::ModelType);
        member(3, "ModelScale", &CharacterModel::ModelScale);
        member(4, "NamePlateHeight", &CharacterModel::NamePlateHeight);
        member(5, "PrefabData", &CharacterModel::PrefabData);
        member(6, "LeftWeaponPrefab", &CharacterModel::LeftWeaponPrefab);
        member(7, "RightWeaponPrefab", &CharacterModel::RightWeaponPrefab);
        member(8, "UseSmallAnimation", &CharacterModel::UseSmallAnimation);
        member(9, "ModelPositionXScale", &CharacterModel::ModelPositionXScale);
    }
};

// A level of an experience curve. AccumulateExp counts all levels up to it.
struct CharacterExp {
    int32_t Id = 0;
    int32_t LevelGroupId = 0;
    int32_t Level = 0;
    // A running total in 64 bits, as it can pass the 2,147,483,647 of an int32_t. The span between
    // two levels is a difference: with totals of 1,000 and 2,500 in neighbouring records it is
    // 1,500. To find a level from a total, compare with these sums directly; adding them up would
    // count the early levels again and again.
    int64_t AccumulateExp = 0;
    int32_t LevelUpRewardId = 0;
    int32_t LevelUpStatPoint = 0;
    int32_t GoldRestoreCost = 0;
    int32_t DiaRestoreCost = 0;

    // One pointer is to int64_t, the others to int32_t. A visitor that stored every value in an
    // int32_t could cut AccumulateExp short.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterExp::Id);
        member(2, "LevelGroupId", &CharacterExp::LevelGroupId);
        member(3, "Level", &CharacterExp::Level);
        member(4, "AccumulateExp", &CharacterExp::AccumulateExp);
        member(5, "LevelUpRewardId", &CharacterExp::LevelUpRewardId);
        member(6, "LevelUpStatPoint", &CharacterExp::LevelUpStatPoint);
        member(7, "GoldRestoreCost", &CharacterExp::GoldRestoreCost);
        member(8, "DiaRestoreCost", &CharacterExp::DiaRestoreCost);
    }
};

// The base stats of a player's class at one level. Its columns are named like eStatType.
struct CharacterLevelStat {
    int32_t Id = 0;
    int32_t Level = 0;
    int32_t CharacterStatGroupId = 0;
    // From here to TakeSkillRecoveryHPApply there are thirty-three stats. Because the columns
    // carry names of eStatType, a name from Members can be matched to the enum, and a rename on
    // one side would break that match.
    int32_t STR = 0;
    int32_t DEX = 0;
    int32_t INT = 0;
    int32_t CON = 0;
    int32_t WIS = 0;
    int32_t FOC = 0;
    int32_t MeleeHitRate = 0;
    int32_t RangeHitRate = 0;
    int32_t MagicalHitRate = 0;
    int32_t PhysicalDefense = 0;
    int32_t MagicalDefense = 0;
    int32_t MeleeDodgeRate = 0;
    int32_t RangeDodgeRate = 0;
    int32_t MagicalDodgeRate = 0;
    int32_t FixHitRate = 0;
    int32_t DamageReduce = 0;
    int32_t MaxHP = 0;
    int32_t MaxMP = 0;
    int32_t MeleeDamage = 0;
    int32_t RangeDamage = 0;
    int32_t MagicalDamage = 0;
    int32_t MeleeCriticalRate = 0;
    int32_t RangeCriticalRate = 0;
    int32_t MagicalCriticalRate = 0;
    int32_t CriticalResist = 0;
    int32_t CriticalDamage = 0;
    int32_t CriticalDamageReduce = 0;
    int32_t MaxWeight = 0;
    int32_t HpRegen = 0;
    int32_t MpRegen = 0;
    int32_t HpRegenApply = 0;
    int32_t MpRegenApply = 0;
    int32_t TakeSkillRecoveryHPApply = 0;

    // The key fields take 1 to 3 and the stats 4 to 36, so a visitor that wants the stats alone
    // can skip numbers below 4. The type does not help, since all fields are int32_t.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterLevelStat::Id);
        member(2, "Level", &CharacterLevelStat::Level);
        member(3, "CharacterStatGroupId", &CharacterLevelStat::CharacterStatGroupId);
        member(4, "STR", &CharacterLevelStat::STR);
        member(5, "DEX", &CharacterLevelStat::DEX);
        member(6, "INT", &CharacterLevelStat::INT);
        member(7, "CON", &CharacterLevelStat::CON);
        member(8, "WIS", &CharacterLevelStat::WIS);
        member(9, "FOC", &CharacterLevelStat::FOC);
        member(10, "MeleeHitRate", &CharacterLevelStat::MeleeHitRate);
        member(11, "RangeHitRate", &CharacterLevelStat::RangeHitRate);
        member(12, "MagicalHitRate", &CharacterLevelStat::MagicalHitRate);
        member(13, "PhysicalDefense", &CharacterLevelStat::PhysicalDefense);
        member(14, "MagicalDefense", &CharacterLevelStat::MagicalDefense);
        member(15, "MeleeDodgeRate", &CharacterLevelStat::MeleeDodgeRate);
        member(16, "RangeDodgeRate", &CharacterLevelStat::RangeDodgeRate);
        member(17, "MagicalDodgeRate", &CharacterLevelStat::MagicalDodgeRate);
        member(18, "FixHitRate", &CharacterLevelStat::FixHitRate);
        member(19, "DamageReduce", &CharacterLevelStat::DamageReduce);
        member(20, "MaxHP", &CharacterLevelStat::MaxHP);
        member(21, "MaxMP", &CharacterLevelStat::MaxMP);
        member(22, "MeleeDamage", &CharacterLevelStat::MeleeDamage);
        member(23, "RangeDamage", &CharacterLevelStat::RangeDamage);
        member(24, "MagicalDamage", &CharacterLevelStat::MagicalDamage);
        member(25, "MeleeCriticalRate", &CharacterLevelStat::MeleeCriticalRate);
        member(26, "RangeCriticalRate", &CharacterLevelStat::RangeCriticalRate);
        member(27, "MagicalCriticalRate", &CharacterLevelStat::MagicalCriticalRate);
        member(28, "CriticalResist", &CharacterLevelStat::CriticalResist);
        member(29, "CriticalDamage", &CharacterLevelStat::CriticalDamage);
        member(30, "CriticalDamageReduce", &CharacterLevelStat::CriticalDamageReduce);
        member(31, "MaxWeight", &CharacterLevelStat::MaxWeight);
        member(32, "HpRegen", &CharacterLevelStat::HpRegen);
        member(33, "MpRegen", &CharacterLevelStat::MpRegen);
        member(34, "HpRegenApply", &CharacterLevelStat::HpRegenApply);
        member(35, "MpRegenApply", &CharacterLevelStat::MpRegenApply);
        member(36, "TakeSkillRecoveryHPApply", &CharacterLevelStat::TakeSkillRecoveryHPApply);
    }
};

// The stats of monsters and NPCs. Its columns are named like the stats' code names.
struct CharacterNpcStat {
    int32_t Id = 0;
    // The stats are coarser than those of a player's class: one AllHitRate stands where
    // CharacterLevelStat has MeleeHitRate, RangeHitRate and MagicalHitRate. AllDodgeRate,
    // AllDamage and AllCriticalRate follow the same pattern.
    int32_t AllHitRate = 0;
    int32_t PhysicalDefense = 0;
    int32_t MagicalDefense = 0;
    int32_t AllDodgeRate = 0;
    int32_t DamageReduce = 0;
    int32_t WeaponDamage = 0;
    int32_t AddDamage = 0;
    int32_t AllDamage = 0;
    int32_t MaxHP = 0;
    int32_t AllCriticalRate = 0;
    int32_t CriticalResist = 0;
    int32_t CriticalDamage = 0;
    int32_t DoubleRate = 0;
    int32_t DoubleResist = 0;
    int32_t HpRegen = 0;
    int32_t HpRegenApply = 0;
    // The record has this stat but neither MaxMP nor MpRegen, which CharacterLevelStat has, so
    // code shared by the two has to cope with stats that only one of them knows.
    int32_t MpRegenApply = 0;

    // The stats start at 2, as Id is the only key. Nine of them also occur in CharacterLevelStat,
    // but under other numbers: MaxHP is 10 here and 20 there, HpRegen 16 here and 32 there. Match
    // the two records by name, not by number.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterNpcStat::Id);
        member(2, "AllHitRate", &CharacterNpcStat::AllHitRate);
        member(3, "PhysicalDefense", &CharacterNpcStat::PhysicalDefense);
        member(4, "MagicalDefense", &CharacterNpcStat::MagicalDefense);
        member(5, "AllDodgeRate", &CharacterNpcStat::AllDodgeRate);
        member(6, "DamageReduce", &CharacterNpcStat::DamageReduce);
        member(7, "WeaponDamage", &CharacterNpcStat::WeaponDamage);
        member(8, "AddDamage", &CharacterNpcStat::AddDamage);
        member(9, "AllDamage", &CharacterNpcStat::AllDamage);
        member(10, "MaxHP", &CharacterNpcStat::MaxHP);
        member(11, "AllCriticalRate", &CharacterNpcStat::AllCriticalRate);
        member(12, "CriticalResist", &CharacterNpcStat::CriticalResist);
        member(13, "CriticalDamage", &CharacterNpcStat::CriticalDamage);
        member(14, "DoubleRate", &CharacterNpcStat::DoubleRate);
        member(15, "DoubleResist", &CharacterNpcStat::DoubleResist);
        member(16, "HpRegen", &CharacterNpcStat::HpRegen);
        member(17, "HpRegenApply", &CharacterNpcStat::HpRegenApply);
        member(18, "MpRegenApply", &CharacterNpcStat::MpRegenApply);
    }
};

// An item or skill that a new character is given.
struct CharacterProvide {
    int32_t Id = 0;
    // Several records may share this value, one for each thing given, so a search must not stop at
    // the first match.
    int32_t CharacterBaseId = 0;
    eProvideType ProvideType{};
    // Read it with ProvideType: the same number can be an item in one record and a skill in
    // another, so a lookup by the number alone may fetch the wrong thing.
    int32_t ProvideId = 0;
    int32_t ProvideCount = 0;
    bool EquipCondition = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &CharacterProvide::Id);
        member(2, "CharacterBaseId", &CharacterProvide::CharacterBaseId);
        member(3, "ProvideType", &CharacterProvide::ProvideType);
        member(4, "ProvideId", &CharacterProvide::ProvideId);
        member(5, "ProvideCount", &CharacterProvide::ProvideCount);
        member(6, "EquipCondition", &CharacterProvide::EquipCondition);
    }
};

// How a model is placed; no table holds it.
struct ModelData {
    // Without Members this struct is out of reach for code that walks records by visitor, so it
    // has to be filled field by field.
    int32_t modelId = 0;
    Text modelingFilePath;
    float modelScale = 0;
    float modelHeight = 0;
    float modelRadius = 0;
    float pickingOffset = 0;
};

}
