#include "client/platform/options/SettingOptions.h"

#include "client/core/util/BitFlag.h"
#include "client/core/util/ProjectExtension.h"

namespace vanta {

void Setting_ControlOptions::SetTargetSearchPriority(TargetFlag flag, bool enable) {
    BitFlag::Switch(TargetPriority, flag, enable);
}

void Setting_ControlOptions::SetManualSerachPriority(eManualAttackOption option, bool enable) {
    BitFlag::Switch(ManualAttackSearchFlag, ManualFlag(option), enable);
}

void Setting_ShowingOptions::SetShowingFlag(eShowingFlag flag, bool on) {
    BitFlag::Switch(ShowingFlag, flag, on);
}

SoundOptions Setting_SystemOptions::GetSoundOptions() const {
    return {echoMaster,   masterVolume,    echoBGM,           BGMVolume, echoUI,      UIVolume,  echoEffect,
            EffectVolume, echoEnvironment, EnvironmentVolume, echoVoice, VoiceVolume, echoAlram, AlramVolume};
}

}
