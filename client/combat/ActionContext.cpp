/*
 * Judges whether a new action may replace the playing one, and records the replacement. CanSet
 * only reads the playing chart, while Set swaps frame time, target and chart together without
 * asking CanSet, which leaves room for a caller to force an action.
 */
#include "client/combat/ActionContext.h"

namespace vanta {

using namespace ActionConstants;

void ActionContext::Update(float delta) {
    if (SwitchingTime >= 0) SwitchingTime -= delta;
}

bool ActionContext::CanSet(int32_t actionCode) const {
    if (!ActiveChart.IsValid()) return true;
    int32_t playing = ActiveChart.ActionCode();
    if (playing == CRC_CODE_ACTION_DEAD || playing == CRC_CODE_ACTION_GROGGY) return false;
    if (IsMovingAction(actionCode) && ActiveChart.Chart()->SkillBaseId != 0) return false;
    return actionCode != playing || ActiveChart.Blended || IsDamageAction(actionCode);
}

void ActionContext::Set(SharedChart chart, Ref<ZoneBattleCharacter> target) {
    AnimationInfo.Set(*chart);
    if (IsMovingAction(chart->dwHashcode)) SwitchingTime = 0.1f;
    // A skill action without a base id matches neither branch, so it keeps the target of the skill
    // before it.
    if (chart->SkillBaseId > 0) {
        attackTarget = target;
    } else if (!chart->IsSkillAction) {
        attackTarget = nullptr;
    }
    ActiveChart.Set(std::move(chart));
}

bool ActionContext::IsSuperArmorSituation(int32_t superArmorBreak) const {
    return superArmorBreak < (ActiveChart.IsValid() ? ActiveChart.Chart()->SuperArmorValue : 0);
}

}
