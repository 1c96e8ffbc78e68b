/*
 * Stores an action as a span of real time and later works out what should be playing by now. The
 * two setters record start and end; SetSimulationAction turns the time that has passed into an
 * action code, starts it and clears the record. Nothing is updated in between, as the clock alone
 * carries the progress.
 */
#include "client/combat/ActionQueuingInfo.h"

#include <cmath>

#include "client/combat/BattleCharacterControl.h"
#include "client/data/VantaCommon.h"
#include "engine/base/Clock.h"

namespace vanta {

using ActionConst::FPS30;

void ActionQueuingInfo::SetSkillInfo(const BattleCharacterControl& control, int32_t baseId, int32_t groupId) {
    if (!control.GetActionData()) return;
    _type = ActionQueuingType::Skill;
    _skillId = baseId;
    _skillGroupId = groupId;
    _startTime = Clock::RealTime();
    _endTime = _startTime + control.GetActionData()->GetSkillSequenceTotalTime(baseId, groupId);
}

void ActionQueuingInfo::SetActiveActionInfo(const BattleCharacterControl& control) {
    const ActionChart* chart = control.GetCurrentChart();
    if (!chart) return;
    double frame = std::trunc(control.AniInfo().CurrentFrame());
    // A looping clip's frame can run past the end, so it is wrapped: frame 75 with end 30 gives
    // 15. An end of 0 is left out because fmod by zero yields NaN.
    if (double end = std::trunc(chart->EndFrame); end != 0) frame = std::fmod(frame, end);
    double remaining = chart->actionEndTime - (frame - chart->StartFrame) / FPS30;
    _type = ActionQueuingType::ActiveAction;
    _actionCode = chart->dwHashcode;
    _startTime = Clock::RealTime();
    _endTime = _startTime + remaining / control.GetAddAnimationSpeedRate(ActionAddSpeedRateType::AASR_NONE);
}

bool ActionQueuingInfo::SetSimulationAction(BattleCharacterControl& control) {
    if (_type == ActionQueuingType::None || _endTime < Clock::RealTime()) return false;
    int32_t code = _type == ActionQueuingType::Skill ? SkillActionToResume(control) : ActionToResume(control);
    if (code == 0) return false;
    // For a dead character the action is not forced, so CanSet may refuse it. The record is
    // cleared either way.
    control.SetActiveActionChart(code, !control.Dead);
    Clear();
    return true;
}

int32_t ActionQueuingInfo::ActionToResume(const BattleCharacterControl& control) const {
    const ActionChart* chart = control.GetCurrentChart();
    if (!chart || ActionConstants::IsBaseAction(_actionCode)) return 0;
    return (_endTime - Clock::RealTime()) * FPS30 < chart->EndFrame - 1 ? chart->dwHashcode : 0;
}

int32_t ActionQueuingInfo::SkillActionToResume(const BattleCharacterControl& control) const {
    if (_skillId == 0 || !control.GetActionData()) return 0;
    double elapsed = Clock::RealTime() - _startTime;
    for (const ActionChart* chart : control.GetActionData()->GetSkillSequenceData(_skillId, _skillGroupId)) {
        bool isHastened = VantaCommon::IsAttackSpeedType(chart->AddSpeedRateType);
        // Each section uses up its share of the elapsed time, and the one that brings it to zero
        // or below is current. With sections of 1 s and 0.5 s at rate 1, 1.2 s leaves 0.2 and then
        // -0.3, so the second is resumed.
        elapsed -= chart->actionEndTime / (isHastened ? control.GetAddAnimationSpeedRate(chart->AddSpeedRateType) : 1);
        if (elapsed <= 0) return chart->dwHashcode;
    }
    return 0;
}

}
