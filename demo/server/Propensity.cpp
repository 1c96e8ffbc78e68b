/*
 * Moves a character's propensity down for killing a player, by an amount that the victim's grade
 * sets, and by a monster's own value for killing that monster. Both ways end in Change, which
 * keeps value and grade in step.
 */
#include "demo/server/Propensity.h"

#include <algorithm>

#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "demo/server/Records.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// The sum is clamped before the grade is looked up. With a maximum of 100, a value of 95 and 10
// points give 100.
void Change(ProfilePacket& profile, int32_t points) {
    const auto& grades = Tables::Get<LoaderPropensityGrade>();
    profile.propensityValue =
        std::clamp(profile.propensityValue + points, grades.PropensityMinValue, grades.PropensityMaxValue);
    profile.propensityGradeId = grades.GetPropensityGradeIdByValue(profile.propensityValue);
}

}

Row<PropensityGradeData> GradeOf(const ProfilePacket& profile) {
    return Tables::Get<LoaderPropensityGrade>().GetPropensityGradeData(profile.propensityGradeId);
}

void AnswerForKill(CharacterRecord& killer, const CharacterRecord& victim) {
    Change(killer.info.charProfile, -GradeOf(victim.info.charProfile)->DecreaseValueToAttacker);
}

void Atone(CharacterRecord& killer, const CharacterBase& monster) {
    Change(killer.info.charProfile, monster.PropensityValue);
}

}
