/*
 * Sorts sounds by kind, by how they fade with distance and by whether they are placed in space,
 * and numbers the occasions on which one is played.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// There is no 0, so a zeroed value is no kind of sound.
DECLARE_ENUM(eSoundType, int32_t, BackGroundSound = 1, EffectSound = 2, AmbientSound = 3, UISound = 4, Voice = 5,
             Alarm = 6);

DECLARE_ENUM(eVolumeRolloffType, int32_t, None = 0, Logarithmic = 1, Linear = 2, CustomRolloff = 3);

DECLARE_ENUM(eSpatialBlend, int32_t, None = 0, Sound2D = 1, Sound3D = 2);

// The alarms for which a player chooses a sound.
DECLARE_ENUM(eSettingType, int32_t, None = 0, PvPHitAlarm = 1, HpPotionAlarm = 2, HpConditionAlarm = 3,
             WeightConditionAlarm = 4, KillSoundAlarm = 5);

DECLARE_ENUM(eUISoundType, int32_t, none = 0, buttonClick = 1, buttonClick2 = 2, deleteBtnClick = 3, cancelBtnClick = 4,
             closeBtnClick = 5, exitBtnClick = 6, toggleOn = 7, widgetOpen = 8, widgetClose = 9, screenOpen = 10,
             screenClose = 11, popupOpen = 12, popupClose = 13, QuestTalkOpen = 14, QuestTalkClose = 15, custom = 16);

// Zero is a real event here, EnableSelf, and does not mean that there is none.
DECLARE_ENUM(SoundPlayEvent, int32_t, EnableSelf = 0, ButtonClick = 1, TriggerEnter = 2, TriggerStay = 3,
             TriggerExit = 4);

}
