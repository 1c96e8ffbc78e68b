/*
 * Keeps the graphic levels in VantaOptions::system and passes them on to the camera, effects,
 * world and device. GraphicRows ties each option to its field, setter and preset levels; SetPreset
 * walks all rows, while Choose changes one. Both end in StorePreset, which saves the preset for
 * the device and raises OnChanged, and Choose also applies the options. The single setters do
 * neither, so a player's choice has to go through Choose.
 */
#include "client/platform/options/GraphicOptions.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "client/core/Neighbours.h"
#include "client/core/util/DevicePrefs.h"
#include "client/net/PermissionManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/device/Device.h"
#include "engine/world/WorldDrawing.h"

namespace vanta {
namespace {

constexpr std::string_view PresetOfDevice = "PresetGraphic";

// Valid levels run from 0 to count - 1. The last array is indexed by Low, Middle and High; Ultra
// has no entry, as its levels are the player's own.
struct GraphicRow {
    int32_t Setting_SystemOptions::* level;
    int count;
    void (*set)(int);
    std::array<int, 3> levelsOfPresets;
};

// By eSystemToggleOption, after GraphicLevel.
constexpr GraphicRow GraphicRows[] = {
    {&Setting_SystemOptions::resol, 4, GraphicOptions::SetResolutionLv, {0, 1, 2}},
    {&Setting_SystemOptions::effect, 2, GraphicOptions::SetEffectLv, {0, 1, 1}},
    {&Setting_SystemOptions::quality, 3, GraphicOptions::SetQualityLv, {1, 2, 2}},
    {&Setting_SystemOptions::shadow, 3, GraphicOptions::SetShadowLv, {1, 1, 2}},
    {&Setting_SystemOptions::posteffect, 2, GraphicOptions::SetPostEffectLv, {0, 1, 1}},
    {&Setting_SystemOptions::frame, 2, GraphicOptions::SetFrameLv, {0, 1, 1}},
};
// GraphicLevel has no row, hence the 1. This catches an option added without a row, but not rows
// in the wrong order.
static_assert(std::size(GraphicRows) == static_cast<size_t>(eSystemToggleOption::Max) - 1);

// Callers must deal with GraphicLevel first, since no row stands for it.
const GraphicRow& RowOf(eSystemToggleOption option) {
    return GraphicRows[static_cast<size_t>(option) - 1];
}

// Desktop machines get one level more of some things.
int MoreOnEmulator() {
    return PermissionManager::Instance().IsEmulator() ? 1 : 0;
}

bool IsPreset(int index) {
    return index >= GraphicOptions::Low && index <= GraphicOptions::High;
}

bool IsInZone() {
    return GameScenes::Get().CurrentSceneType() == eCurrentSceneType::Zone;
}

// Only for Low to High: at() throws for Ultra. The resolution of High is 2, or 3 on an emulator,
// the last of its four levels.
int LevelOfPreset(const GraphicRow& row, int preset) {
    return row.levelsOfPresets.at(preset) + (row.set == GraphicOptions::SetResolutionLv ? MoreOnEmulator() : 0);
}

}

int GraphicOptions::GetDefaultGraphicOption() {
    // Middle, or High on an emulator.
    return Middle + MoreOnEmulator();
}

int GraphicOptions::GetStoredPreset() {
    return DevicePrefs::GetInt(PresetOfDevice, GetDefaultGraphicOption());
}

void GraphicOptions::SetPreset(int index) {
    bool isStored = index == -1;
    if (isStored) index = GetStoredPreset();
    // A stored number that is no grade falls back to the default instead of reaching the table.
    if (!IsPreset(index) && index != Ultra) index = GetDefaultGraphicOption();
    Setting_SystemOptions& system = VantaOptions::system;
    // Another account of this device may have chosen Ultra, and has the levels.
    bool hasLevels = system.preset == Ultra;
    // hasLevels has to be read before this line overwrites the old preset.
    system.preset = index;
    for (const GraphicRow& row : GraphicRows) {
        // A preset sets every level. Ultra sets none when picked directly; when restored with -1
        // it reapplies the account's own levels, clamped to their counts, or takes those of the
        // default preset if the account was not on Ultra. The preset remains Ultra in either case.
        if (IsPreset(index)) {
            row.set(LevelOfPreset(row, index));
        } else if (isStored) {
            row.set(hasLevels ? std::clamp(system.*row.level, 0, row.count - 1)
                              : LevelOfPreset(row, GetDefaultGraphicOption()));
        }
    }
    StorePreset();
}

void GraphicOptions::SetResolutionLv(int lv) {
    // The last level is for desktop machines.
    VantaOptions::system.resol = std::min(lv, High + MoreOnEmulator());
    CameraManager::SetGraphicLevel(VantaOptions::system.resol);
}

void GraphicOptions::SetEffectLv(int lv) {
    VantaOptions::system.effect = lv;
    EffectManager::Instance().EffectQuality = lv > 0 ? 1 : 0;
}

void GraphicOptions::SetQualityLv(int lv) {
    VantaOptions::system.quality = lv;
    // The addition goes to the drawing only. Were it kept, level 2 would read back as 3, beyond
    // the three levels of this setting.
    WorldDrawing::Instance().quality = lv + MoreOnEmulator();
}

void GraphicOptions::SetShadowLv(int lv) {
    VantaOptions::system.shadow = lv;
    // Outside a zone the level is only noted, and nothing is redrawn.
    if (!IsInZone()) return;
    if (ZoneStreaming* streaming = ZoneStreaming::Existing()) streaming->ApplyShadow();
    ZoneObjectManager::Instance().ApplyShadow();
}

void GraphicOptions::SetPostEffectLv(int lv) {
    VantaOptions::system.posteffect = lv;
    if (!IsInZone()) return;
    CameraManager::SetPostEffect(lv > 0, false);
    // They may have been off as a whole.
    if (CameraManager* cameras = CameraManager::Existing()) cameras->ApplyPostEffects();
}

void GraphicOptions::SetFrameLv(int lv) {
    VantaOptions::system.frame = lv;
    // PerformanceManager reads this rate too: it halves the drawing on a warning only from 60 up.
    Device::Instance().targetFrameRate = lv > 0 ? 60 : 30;
}

int GraphicOptions::GetLevel(eSystemToggleOption option) {
    const Setting_SystemOptions& system = VantaOptions::system;
    return option == eSystemToggleOption::GraphicLevel ? system.preset : system.*RowOf(option).level;
}

int GraphicOptions::GetToggleCount(eSystemToggleOption option) {
    return option == eSystemToggleOption::GraphicLevel ? Ultra + 1 : RowOf(option).count;
}

void GraphicOptions::Choose(eSystemToggleOption option, int lv) {
    int32_t& preset = VantaOptions::system.preset;
    if (option == eSystemToggleOption::GraphicLevel) {
        SetPreset(lv);
    } else {
        // On Middle, effect level 1 belongs to the preset and keeps it, while 0 switches to Ultra.
        // Levels that happen to match a preset do not lead back from Ultra.
        if (IsPreset(preset) && lv != LevelOfPreset(RowOf(option), preset)) preset = Ultra;
        RowOf(option).set(lv);
        StorePreset();
    }
    // The device has the preset already, and that may stand for these levels.
    VantaOptions::system.Apply();
}

void GraphicOptions::StorePreset() {
    DevicePrefs::SetInt(PresetOfDevice, VantaOptions::system.preset);
    // Raised after the levels are set, so listeners that call GetLevel get the new ones.
    OnChanged();
}

}
