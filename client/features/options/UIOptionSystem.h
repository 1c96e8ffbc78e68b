/*
 * Declares the page for graphics and volumes with its two kinds of rows. Graphics rows choose
 * among levels, volume rows join a slider to a single switch, and both kinds sit in arrays indexed
 * by their enums.
 */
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
        // `isOn` is the state of the switch and not of the muting: true means that the sound is
        // heard.
        void OnCallbackOFF(bool isOn) override;
        std::string GetCustomName() const override;
    };
};

// The graphics and the volumes.
class UIOptionSystem : public UIViewOption {
public:
    // Builds all rows wherever the window is opened, in a zone or not.
    void Init() override;
    void ApplyOptions() override;

private:
    // By their options.
    std::array<SystemContainer::SystemToggleContainer, static_cast<size_t>(eSystemToggleOption::Max)> _graphics;
    std::array<SystemContainer::SoundSliderContatiner, static_cast<size_t>(SoundVolumeOption::Max)> _sounds;
};

}
