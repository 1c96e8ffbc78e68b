/*
 * Holds the data behind stats and combat: the stats themselves, bundles of bonuses, the choice of
 * calculation for a hit, and the constants of the formula. StatGroupData refers to stats by text,
 * through StatData::StatDataCodeName, and not by the numeric StatDataId. StatParameterData picks
 * calculations by kind of skill and target, and FormulaData supplies plain numbers. Each type
 * lists its fields for a visitor in Members.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Skill.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Text.h"

namespace vanta {

// A stat. Other tables name it by StatDataCodeName.
struct StatData {
    int32_t StatDataId = 0;
    // Serves as a key for other tables, so changing a code name here means changing it in each row
    // that uses it. Name and Description are separate fields and play no part in that link.
    Text StatDataCodeName;
    eStatType StatType{};
    Text Name;
    Text Description;
    eCalculationType CalculationType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "StatDataId", &StatData::StatDataId);
        member(2, "StatDataCodeName", &StatData::StatDataCodeName);
        member(3, "StatType", &StatData::StatType);
        member(4, "Name", &StatData::Name);
        member(5, "Description", &StatData::Description);
        member(6, "CalculationType", &StatData::CalculationType);
    }
};

// Bonuses that buffs, items and pets grant together. Unused slots name the stat None.
struct StatGroupData {
    int32_t StatGroupId = 0;
    // Ten slots, each a stat's code name followed by its amount. An unused slot is recognised by
    // its name, None, so test the name and not whether the amount is zero.
    Text StatData01;
    int32_t StatValue01 = 0;
    Text StatData02;
    int32_t StatValue02 = 0;
    Text StatData03;
    int32_t StatValue03 = 0;
    Text StatData04;
    int32_t StatValue04 = 0;
    Text StatData05;
    int32_t StatValue05 = 0;
    Text StatData06;
    int32_t StatValue06 = 0;
    Text StatData07;
    int32_t StatValue07 = 0;
    Text StatData08;
    int32_t StatValue08 = 0;
    Text StatData09;
    int32_t StatValue09 = 0;
    Text StatData10;
    int32_t StatValue10 = 0;

    // Names take the even numbers and amounts the odd ones after StatGroupId: slot n has 2n and 2n
    // + 1, so slot 3 has 6 and 7 and slot 10 has 20 and 21. Reading a pair by number depends on
    // this alternation.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "StatGroupId", &StatGroupData::StatGroupId);
        member(2, "StatData01", &StatGroupData::StatData01);
        member(3, "StatValue01", &StatGroupData::StatValue01);
        member(4, "StatData02", &StatGroupData::StatData02);
        member(5, "StatValue02", &StatGroupData::StatValue02);
        member(6, "StatData03", &StatGroupData::StatData03);
        member(7, "StatValue03", &StatGroupData::StatValue03);
        member(8, "StatData04", &StatGroupData::StatData04);
        member(9, "StatValue04", &StatGroupData::StatValue04);
        member(10, "StatData05", &StatGroupData::StatData05);
        member(11, "StatValue05", &StatGroupData::StatValue05);
        member(12, "StatData06", &StatGroupData::StatData06);
        member(13, "StatValue06", &StatGroupData::StatValue06);
        member(14, "StatData07", &StatGroupData::StatData07);
        member(15, "StatValue07", &StatGroupData::StatValue07);
        member(16, "StatData08", &StatGroupData::StatData08);
        member(17, "StatValue08", &StatGroupData::StatValue08);
        member(18, "StatData09", &StatGroupData::StatData09);
        member(19, "StatValue09", &StatGroupData::StatValue09);
        member(20, "StatData10", &StatGroupData::StatData10);
        member(21, "StatValue10", &StatGroupData::StatValue10);
    }
};

// Which calculation applies at each step of a hit.
struct StatParameterData {
    int32_t StatParameterDataId = 0;
    // This and the next three fields describe the case that a row covers: the skill's type, its
    // attack type, its damage type and the target. They use the same enums as SkillBaseData for
    // the first three, so values can be compared directly.
    eSkillType ParameterSkillType{};
    eSkillAttackType ParameterSkillAttackType{};
    eSkillDamageType ParameterSkillDamageType{};
    eParameterTargetType ParameterTargetType{};
    // From here on the fields share one enum and hold the result of the lookup, one calculation
    // for each step.
    eStatCalculateType ParameterFixHit{};
    eStatCalculateType ParameterHit{};
    eStatCalculateType ParameterCriticalHit{};
    eStatCalculateType ParameterDoubleHit{};
    eStatCalculateType ParameterCriDoubleResult{};
    eStatCalculateType ParameterCriticalResult{};
    eStatCalculateType ParameterDoubleResult{};
    eStatCalculateType ParameterResult{};

    // Numbers 2 to 5 are the conditions and 6 to 13 the calculations. The last eight pointers have
    // the same type, so the compiler would not notice two of them swapped; check each name against
    // its pointer when editing.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "StatParameterDataId", &StatParameterData::StatParameterDataId);
        member(2, "ParameterSkillType", &StatParameterData::ParameterSkillType);
        member(3, "ParameterSkillAttackType", &StatParameterData::ParameterSkillAttackType);
        member(4, "ParameterSkillDamageType", &StatParameterData::ParameterSkillDamageType);
        member(5, "ParameterTargetType", &StatParameterData::ParameterTargetType);
        member(6, "ParameterFixHit", &StatParameterData::ParameterFixHit);
        member(7, "ParameterHit", &StatParameterData::ParameterHit);
        member(8, "ParameterCriticalHit", &StatParameterData::ParameterCriticalHit);
        member(9, "ParameterDoubleHit", &StatParameterData::ParameterDoubleHit);
        member(10, "ParameterCriDoubleResult", &StatParameterData::ParameterCriDoubleResult);
        member(11, "ParameterCriticalResult", &StatParameterData::ParameterCriticalResult);
        member(12, "ParameterDoubleResult", &StatParameterData::ParameterDoubleResult);
        member(13, "ParameterResult", &StatParameterData::ParameterResult);
    }
};

// The constants of the combat formula.
struct FormulaData {
    // There is no id in this record, and number 1 is an ordinary constant, so rows cannot be
    // looked up by key as with the other types here.
    float StandardValue = 0;
    float PcMaxLevel = 0;
    // The only integer among floats. Dividing it by another integer drops the fraction, so convert
    // it first where a fraction matters.
    int32_t ReplacementValue = 0;
    float RevisionMultiple = 0;
    float HitRevisionMultipleRate = 0;
    float EvaisonRevisionMultipleRate = 0;
    float BaseElementalRevisionMultiple = 0;
    float SubElementalRevisionMultiple = 0;

    // The string and the pointer are written separately, so renaming a field does not rename its
    // string. Visitors that go by name see the string, including spellings such as
    // EvaisonRevisionMultipleRate.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "StandardValue", &FormulaData::StandardValue);
        member(2, "PcMaxLevel", &FormulaData::PcMaxLevel);
        member(3, "ReplacementValue", &FormulaData::ReplacementValue);
        member(4, "RevisionMultiple", &FormulaData::RevisionMultiple);
        member(5, "HitRevisionMultipleRate", &FormulaData::HitRevisionMultipleRate);
        member(6, "EvaisonRevisionMultipleRate", &FormulaData::EvaisonRevisionMultipleRate);
        member(7, "BaseElementalRevisionMultiple", &FormulaData::BaseElementalRevisionMultiple);
        member(8, "SubElementalRevisionMultiple", &FormulaData::SubElementalRevisionMultiple);
    }
};

}
