/*
 * Ties the toggles, slider and buttons of one option to the virtual methods that read and write
 * its setting. Build finds the parts that exist, adds their handlers, shows the current state and
 * calls SetInitValue last. From then on a change by the player reaches the derived class through
 * the OnCallback methods and OnChangedSlideValue. The handlers hold a pointer to this object, so
 * it must outlive the elements' use of them.
 */
#include "client/features/options/CombineSliderOptionContainer.h"

#include "client/core/sound/SoundManager.h"
#include "client/core/text/Localization.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/ui/UIBase.h"
#include "engine/base/Format.h"

namespace vanta {

void CombineSliderOption::Build(UIBase& parents, std::string_view option, const Parts& parts) {
    auto bind = [&](bool exists, std::string_view part, auto onChanged) -> Ref<Toggle> {
        if (!exists) return {};
        Ref<Toggle> toggle = parents.Element<Toggle>(Format("{0}_{1}", part, option));
        toggle->Changed.Add(onChanged);
        return toggle;
    };
    tgl_on = bind(parts.on, "tgl_on", [this](bool isOn) {
        // One tap in a group changes two toggles, so only the one that goes on makes the sound.
        // The check box stands alone and sounds both ways.
        if (isOn) SoundManager::PlaySound(UIOptionWindow::ToggleSound);
        OnCallbackON(isOn);
    });
    tgl_off = bind(parts.off, "tgl_off", [this](bool isOn) {
        if (isOn) SoundManager::PlaySound(UIOptionWindow::ToggleSound);
        OnCallbackOFF(isOn);
        // After the callback, which may have changed what GetCustomName returns.
        SetToggleOFFName();
    });
    tgl_check = bind(parts.check, "tgl_check", [this](bool isOn) {
        SoundManager::PlaySound(UIOptionWindow::ToggleSound);
        OnCallbackCheck(isOn);
    });
    if (parts.off) SetToggleOFFName();
    InitToggleState(GetDefaultSlideEnable(), GetDefaultSlideCheckEnable());
    if (parts.slide) BuildSlider(parents, option, parts);
    // Last, so that an override finds the slider built and can undo the enabling done in
    // BuildSlider.
    SetInitValue();
}

void CombineSliderOption::BuildSlider(UIBase& parents, std::string_view option, const Parts& parts) {
    targetSlider = parents.Element<Slider>(Format("slr_target_{0}", option));
    lbl_value = parents.Element<Label>(Format("lbl_target_{0}", option));
    btn_plus = parents.Element<Button>(Format("btn_plus_{0}", option));
    btn_minus = parents.Element<Button>(Format("btn_minus_{0}", option));
    UIBaseFunction::SetButtonClickHandler(btn_plus, [this] { Step(1); }, eUISoundType::buttonClick2);
    UIBaseFunction::SetButtonClickHandler(btn_minus, [this] { Step(-1); }, eUISoundType::buttonClick2);
    targetSlider->SetWholeNumbers(true);
    targetSlider->SetMinimum(parts.min);
    targetSlider->SetMaximum(parts.max);
    // Only a range of exactly 0 to 100 reads as a percentage: 40 shows as "40%", while with a
    // maximum of 50 it shows as a quantity.
    bool percent = parts.min == 0 && parts.max == 100;
    // Before the handler is added, so that showing the stored value does not count as a change by
    // the player.
    Refresh(GetDefaultSlideValue(), percent);
    targetSlider->Changed.Add([this, percent](float value) {
        Refresh(static_cast<int>(value), percent);
        OnChangedSlideValue(static_cast<int>(value));
    });
    SetSliderEnable(true);
}

void CombineSliderOption::InitToggleState(bool enable, bool check) {
    // The one that goes on first: a group keeps its last toggle on.
    for (auto [toggle, on] : {std::pair(enable ? tgl_on : tgl_off, true), std::pair(enable ? tgl_off : tgl_on, false),
                              std::pair(tgl_check, check)}) {
        // Parts that the option lacks are null and skipped.
        if (toggle) toggle->SetOnSilently(on);
    }
}

void CombineSliderOption::Refresh(int value, bool percent) {
    if (!targetSlider) return;
    targetSlider->SetValue(value);
    lbl_value->SetText(percent ? Format("{0}%", value)
                               : Localization::Format("SettingMenu_Btn_QuantityDisplay", value));
}

void CombineSliderOption::SetEnable(bool enable) {
    if (targetSlider) UIOptionWindow::SetGroupEnable(targetSlider->Object(), enable);
}

void CombineSliderOption::SetSliderEnable(bool enable) {
    if (!targetSlider) return;
    UIOptionWindow::SetSliderUIState(targetSlider->Object(), targetSlider, enable);
    for (const Ref<Button>& button : {btn_plus, btn_minus}) button->SetInteractable(enable);
}

// An option with a custom name must have the OFF toggle, which is used here without a check.
void CombineSliderOption::SetToggleOFFName() {
    std::string name = GetCustomName();
    if (name.empty()) return;
    if (Ref<Label> label = tgl_off->Object().Find<Label>(Search::WithInactive)) label->SetText(name);
}

// Sets the slider alone; its Changed handler then renews the label and reports the value, just as
// for a drag.
void CombineSliderOption::Step(int by) {
    int value = static_cast<int>(targetSlider->Value()) + by;
    if (value >= 1 && value <= 100) targetSlider->SetValue(value);
}

}
