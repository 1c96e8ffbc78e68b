/*
 * Connects the graphics rows to GraphicOptions and the volume rows to `VantaOptions::system`. A
 * graphics choice is handed over at once, and every row is set again when GraphicOptions reports a
 * change. A volume row finds its fields and its refresh function in a table indexed by
 * SoundVolumeOption; it writes the field first and then has the SoundManager refresh, so that the
 * change is heard while the window is still open.
 */
#include "client/features/options/UIOptionSystem.h"

#include "client/core/sound/SoundManager.h"
#include "client/features/options/UIOptionString.h"
#include "client/net/PermissionManager.h"
#include "client/platform/options/GraphicOptions.h"
#include "client/platform/options/VantaOptions.h"

namespace vanta {
namespace {

struct VolumeSetting {
    int32_t Setting_SystemOptions::* percent;
    // True means silent, the opposite of what the row's switch shows.
    bool Setting_SystemOptions::* isMuted;
    void (*refresh)();
};

// One function for each type, without any captures, so that the table can hold it as a plain
// pointer.
template <eSoundType type>
void RefreshVolume() {
    SoundManager::Instance().SetVolume(type, 1);
}

void RefreshMusic() {
    SoundManager::Instance().RefreshBGMVolume();
}

// The master volume has no sound type of its own here, so all volumes are refreshed.
void RefreshAllVolumes() {
    SoundManager::Instance().RefreshVolumes();
}

// By SoundVolumeOption.
constexpr VolumeSetting VolumeSettings[] = {
    {&Setting_SystemOptions::masterVolume, &Setting_SystemOptions::echoMaster, RefreshAllVolumes},
    {&Setting_SystemOptions::BGMVolume, &Setting_SystemOptions::echoBGM, RefreshMusic},
    {&Setting_SystemOptions::UIVolume, &Setting_SystemOptions::echoUI, RefreshVolume<eSoundType::UISound>},
    {&Setting_SystemOptions::EffectVolume, &Setting_SystemOptions::echoEffect, RefreshVolume<eSoundType::EffectSound>},
    {&Setting_SystemOptions::EnvironmentVolume, &Setting_SystemOptions::echoEnvironment,
     RefreshVolume<eSoundType::AmbientSound>},
    {&Setting_SystemOptions::VoiceVolume, &Setting_SystemOptions::echoVoice, RefreshVolume<eSoundType::Voice>},
    {&Setting_SystemOptions::AlramVolume, &Setting_SystemOptions::echoAlram, RefreshVolume<eSoundType::Alarm>},
};
// Only the number is checked; the order has to follow the enum.
static_assert(std::size(VolumeSettings) == static_cast<size_t>(SoundVolumeOption::Max));

const VolumeSetting& SettingOf(SoundVolumeOption option) {
    return VolumeSettings[static_cast<size_t>(option)];
}

}

void SystemContainer::SystemToggleContainer::SetInitValue() {
    InitToggleState(GraphicOptions::GetLevel(option));
}

void SystemContainer::SystemToggleContainer::OnChangedToggle(int index, bool isOn) {
    // The toggle that goes off is ignored, since the one that goes on names the new level.
    if (isOn) GraphicOptions::Choose(option, index);
}

int SystemContainer::SoundSliderContatiner::GetDefaultSlideValue() const {
    return VantaOptions::system.*SettingOf(option).percent;
}

bool SystemContainer::SoundSliderContatiner::GetDefaultSlideEnable() const {
    // Its one switch is built as that for OFF, and is on while this is false.
    return VantaOptions::system.*SettingOf(option).isMuted;
}

void SystemContainer::SoundSliderContatiner::SetInitValue() {
    // A muted volume keeps its percentage; only its slider is disabled.
    SetSliderEnable(!(VantaOptions::system.*SettingOf(option).isMuted));
}

void SystemContainer::SoundSliderContatiner::OnChangedSlideValue(int value) {
    VantaOptions::system.*SettingOf(option).percent = value;
    // The refresh is given no value, so the field must have been written before.
    SettingOf(option).refresh();
}

void SystemContainer::SoundSliderContatiner::OnCallbackOFF(bool isOn) {
    // The switch is on while the sound is heard, hence the negation: switching it off stores true
    // here and disables the slider.
    VantaOptions::system.*SettingOf(option).isMuted = !isOn;
    SetSliderEnable(isOn);
    SettingOf(option).refresh();
}

std::string SystemContainer::SoundSliderContatiner::GetCustomName() const {
    return UIOptionString::GetStringOnOff(!(VantaOptions::system.*SettingOf(option).isMuted));
}

void UIOptionSystem::Init() {
    FindPages<eSystemSubMenu>("system");
    // There is no test of CanApply here, unlike on the pages for showing and notifications,
    // because this tab is also offered outside a zone.
    for (size_t i = 0; i < _graphics.size(); ++i) {
        auto option = static_cast<eSystemToggleOption>(i);
        _graphics[i].Init(*OwnerUI(), option, GraphicOptions::GetToggleCount(option));
    }
    // One choice may change the levels of other rows, so all are read again. The listener captures
    // `this` and is therefore bound to the life of the window.
    OwnerUI()->ListenUntilDestroyed(GraphicOptions::OnChanged, [this] {
        for (auto& row : _graphics) row.InitToggleState(GraphicOptions::GetLevel(row.option));
    });
    // The resolution can be chosen only on an emulator; elsewhere its row is hidden.
    Element("tgl_3_Resolution")->SetActive(PermissionManager::Instance().IsEmulator());
    for (size_t i = 0; i < _sounds.size(); ++i) {
        _sounds[i].Init(*OwnerUI(), static_cast<SoundVolumeOption>(i), {.slide = true, .off = true});
    }
}

void UIOptionSystem::ApplyOptions() {
    VantaOptions::system.Apply();
}

}
