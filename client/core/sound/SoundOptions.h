#pragma once

namespace vanta {

// The player's sound settings. Volumes are in percent; an `echo` that is on mutes its sounds.
struct SoundOptions {
    bool echoMaster = false;
    int masterVolume = 80;
    bool echoBGM = false;
    int BGMVolume = 100;
    bool echoUI = false;
    int UIVolume = 100;
    bool echoEffect = false;
    int EffectVolume = 100;
    bool echoEnvironment = false;
    int EnvironmentVolume = 100;
    bool echoVoice = false;
    int VoiceVolume = 100;
    bool echoAlram = false;
    int AlramVolume = 100;
};

}
