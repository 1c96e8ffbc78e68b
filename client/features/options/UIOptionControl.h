#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "client/features/options/CombineSliderOptionContainer.h"
#include "client/features/options/ToggleOptionContainer.h"
#include "client/features/options/UIViewOption.h"
#include "client/protocol/enums/Option.h"

namespace vanta {

class ControlToggleContainer : public ToggleOptionContainer<eControlToggleOption> {
protected:
    void SetInitValue() override;
    void OnChangedToggle(int index, bool isOn) override;
    std::string GetCustomName(int index) const override;
};

class ControlSliderContainer : public CombineSliderOptionContainer<eControlCombineSliderOption> {
public:
    // After a change of what it is the amount of.
    void ShowAmount() { Refresh(Amount(), true); }

protected:
    void SetInitValue() override { SetSliderEnable(IsUsed()); }
    int GetDefaultSlideValue() const override { return Amount(); }
    bool GetDefaultSlideEnable() const override { return IsUsed(); }
    bool GetDefaultSlideCheckEnable() const override { return IsChecked(); }
    void OnChangedSlideValue(int value) override;
    void OnCallbackON(bool isOn) override;
    void OnCallbackOFF(bool isOn) override;
    void OnCallbackCheck(bool isOn) override { IsChecked() = isOn; }

private:
    // The settings themselves.
    bool& IsUsed() const;
    bool& IsChecked() const;
    int32_t& Amount() const;

    void Use(bool use);
};

// How the player controls the character, and what it does by itself.
class UIOptionControl : public UIViewOption {
public:
    void Init() override;
    void ApplyOptions() override;

private:
    void InitControls();
    void ShowPotions() const;
    const Ref<Toggle>& OffToggle(eControlToggleOption option) const;
    // When the player gives up one way of moving, the other one is used.
    void SetPlayerMoveToggleRule(eControlToggleOption option, eControlToggleOption other);

    std::array<ControlToggleContainer, static_cast<size_t>(eControlToggleOption::Max)> _toggles;
    std::array<ControlSliderContainer, static_cast<size_t>(eControlCombineSliderOption::Max)> _sliders;
};

}
