#pragma once

#include <array>
#include <string>

#include "client/features/options/CombineSliderOptionContainer.h"
#include "client/features/options/ToggleOptionContainer.h"
#include "client/features/options/UIViewOption.h"
#include "client/protocol/enums/Option.h"

namespace vanta {

struct SystemContainer {
    class SystemToggleContainer : public ToggleOptionContainer<eSystemToggleOption> {
        void SetInitValue() override;
        void OnChangedToggle(int index, bool isOn) override;
    };

    // A volume with one switch, which is on while it is heard.
    class SoundSliderContatiner : public CombineSliderOptionContainer<SoundVolumeOption> {
        int GetDefaultSlideValue() const override;
        bool GetDefaultSlideEnable() const override;
        void SetInitValue() override;
        void OnChangedSlideValue(int value) override;
        void OnCallbackOFF(bool isOn) override;
        std::string GetCustomName() const override;
    };
};

// The graphics and the volumes. The static operations apply graphics at once, and need no window.
class UIOptionSystem : public UIViewOption {
public:
    // The presets, and the player's own choice of levels.
    enum eOptionGrade { Low, Middle, High, Ultra };

    // The preset of a device on which none has been chosen.
    static int GetDefaultGraphicOption();
    // The one that was chosen last on this device.
    static int GetStoredPreset();
    // The world's, by that preset, while nobody has signed in.
    static void SetQualityOfDevice();
    // Ultra leaves the levels as they are; -1 applies what was chosen last on this device.
    static void SetPreset(int index);

    static void SetResolutionLv(int lv);
    static void SetEffectLv(int lv);
    static void SetQualityLv(int lv);
    static void SetShadowLv(int lv);
    static void SetPostEffectLv(int lv);
    static void SetFrameLv(int lv);

    // What a row of the graphics shows, and of how many.
    static int GetLevel(eSystemToggleOption option);
    static int GetToggleCount(eSystemToggleOption option);
    // The player has chosen a level of a row. One that the current preset does not have leaves that.
    static void Choose(eSystemToggleOption option, int lv);

    void Init() override;
    void ApplyOptions() override;

private:
    // Stores the preset for this device, and shows all levels in an open window.
    static void ApplyUIToggle();

    // By their options.
    std::array<SystemContainer::SystemToggleContainer, static_cast<size_t>(eSystemToggleOption::Max)> _graphics;
    std::array<SystemContainer::SoundSliderContatiner, static_cast<size_t>(SoundVolumeOption::Max)> _sounds;
};

}
