/*
 * Carries out what the event records cannot do inline: choosing an effect's file, deriving a flag
 * after loading, and filling a material effect from presets.
 */
#include "client/combat/action/ShowEvents.h"

#include "client/combat/action/ActionConstants.h"

namespace vanta {

const std::string& FrameEventEffect::GetEffectName(int grade) const {
    return FileOfGrade(grade, _strEffectFileHigh, _strEffectFile, _strEffectFileLow);
}

void FrameEventEffect::DoAfterLoad(const ActionChart& chart) {
    // The base goes first, so its own derived values are in place before the comparison.
    FrameEvent::DoAfterLoad(chart);
    DeadEffect = _actionCode == ActionConstants::CRC_CODE_ACTION_DEAD;
}

void FrameEventMaterialFX::SetDissolve(float inTime, float keepTime, float outTime) {
    // Must come first: it also sets the times, which the next lines replace.
    SetLasting(MaterialFXType::Dissolve, -1);
    _InTime = inTime;
    _KeepTime = keepTime;
    _OutTime = outTime;
    // The alpha byte is 0, yet the values are not 0, so they do replace the material's own
    // colours.
    _Color = _ColorS = 0x00030303;
    _ColorE = 0x00FFB066;
}

void FrameEventMaterialFX::SetLasting(MaterialFXType type, float target) {
    _FXType = type;
    _InEaseType = _OutEaseType = Ease::Linear;
    _StartValue = _EndValue = Usual;
    _TargetValue = target;
    _InTime = _OutTime = 0.5f;
    _KeepTime = -1;
}

}
