#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Option.h"
#include "engine/base/Event.h"

namespace vanta {

// How well the world is drawn: a preset, or the player's own choice of levels. Each of these applies it at once.
class GraphicOptions {
public:
    // The presets, and the player's own choice of levels.
    enum eOptionGrade { Low, Middle, High, Ultra };

    // The preset, or a level, is another one now.
    static inline Event<> OnChanged;

    // The preset of a device on which none has been chosen.
    static int GetDefaultGraphicOption();
    // The one that was chosen last on this device.
    static int GetStoredPreset();
    // Ultra leaves the levels as they are; -1 applies what was chosen last on this device.
    static void SetPreset(int index);

    static void SetResolutionLv(int lv);
    static void SetEffectLv(int lv);
    static void SetQualityLv(int lv);
    static void SetShadowLv(int lv);
    static void SetPostEffectLv(int lv);
    static void SetFrameLv(int lv);

    // The present level of a setting, and how many it has.
    static int GetLevel(eSystemToggleOption option);
    static int GetToggleCount(eSystemToggleOption option);
    // The player has chosen a level. One that the current preset does not have leaves that.
    static void Choose(eSystemToggleOption option, int lv);

private:
    // For this device.
    static void StorePreset();
};

}
