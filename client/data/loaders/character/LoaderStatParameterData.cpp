/*
 * Decides which calculation applies to one step of a skill's hit. Four properties of the skill and
 * its target select a row, and the decision type selects a column of it through Steps. The
 * overload for a hit type first turns that into its damage step and then takes the same path. None
 * stands for any combination that has no answer.
 */
#include "client/data/loaders/character/LoaderStatParameterData.h"

#include <algorithm>

namespace vanta {
namespace {

// In the order of eDecisionType, from 1 on.
constexpr eStatCalculateType StatParameterData::* Steps[] = {
    &StatParameterData::ParameterFixHit,          &StatParameterData::ParameterHit,
    &StatParameterData::ParameterCriticalHit,     &StatParameterData::ParameterDoubleHit,
    &StatParameterData::ParameterCriDoubleResult, &StatParameterData::ParameterCriticalResult,
    &StatParameterData::ParameterDoubleResult,    &StatParameterData::ParameterResult,
};

// Tells a row that says something from one that is None throughout, which ReadStream may replace
// without a report.
bool ChoosesAny(const StatParameterData& row) {
    return std::ranges::any_of(Steps, [&](auto step) { return row.*step != eStatCalculateType::None; });
}

eDecisionType DamageStepOf(eHitType hitType) {
    switch (hitType) {
        case eHitType::Normal:
            return eDecisionType::Damage;
        case eHitType::Critical:
            return eDecisionType::CriticalDamage;
        case eHitType::Double:
            return eDecisionType::DoubleDamage;
        case eHitType::DoubleCritical:
            return eDecisionType::CriDoubleDamage;
        default:
            // None makes the lookup that follows answer None as well, so an unlisted hit type
            // needs no check of its own.
            return eDecisionType::None;
    }
}

}

eStatCalculateType LoaderStatParameterData::GetStatCalculateType(eSkillType skillType, eSkillAttackType attackType,
                                                                 eSkillDamageType damageType,
                                                                 eParameterTargetType targetType,
                                                                 eDecisionType decisionType) const {
    auto found = _rows.find({skillType, attackType, damageType, targetType});
    // Decision types count from 1 and the table from 0: type 3 reads Steps[2], which is
    // ParameterCriticalHit. Type 0 becomes -1 and is turned away below, as is a type past the end.
    int step = static_cast<int>(decisionType) - 1;
    if (found == _rows.end() || step < 0 || step >= std::ssize(Steps)) return eStatCalculateType::None;
    return (*found->second).*Steps[step];
}

eStatCalculateType LoaderStatParameterData::GetStatCalculateType(eSkillType skillType, eSkillAttackType attackType,
                                                                 eSkillDamageType damageType,
                                                                 eParameterTargetType targetType,
                                                                 eHitType hitType) const {
    return GetStatCalculateType(skillType, attackType, damageType, targetType, DamageStepOf(hitType));
}

void LoaderStatParameterData::ReadStream() {
    for (const StatParameterData& row : GetDataObjects<StatParameterData>()) {
        Key key{row.ParameterSkillType, row.ParameterSkillAttackType, row.ParameterSkillDamageType,
                row.ParameterTargetType};
        // True as soon as one of the four values has no name in its enum.
        bool isUnnamed = std::apply([](auto... values) { return (EnumName(values).empty() || ...); }, key);
        if (isUnnamed) Fail(row, "the key holds a number that has no name");
        // The later row wins. A new key starts out null, so a null result here means that there
        // was no earlier row.
        Row<StatParameterData> earlier = std::exchange(_rows[key], &row);
        // A duplicate is reported only if the row it displaces had chosen some calculation;
        // replacing an all-None row loses nothing.
        if (!earlier || !ChoosesAny(*earlier)) continue;
        Report(row,
               "LoaderStatParameterData() Key is duplicate - ParameterSkillType({0}), ParameterSkillAttackType({1}), "
               "ParameterSkillDamageType({2}), ParameterTargetType({3})",
               row.ParameterSkillType, row.ParameterSkillAttackType, row.ParameterSkillDamageType,
               row.ParameterTargetType);
    }
}

}
