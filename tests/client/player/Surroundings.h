/*
 * Writes whether camera, canvases, fog, sun and sounds are on, and the frame interval, into one
 * string, so that two moments can be told apart by comparing their texts.
 */
#pragma once

#include <string>

#include "client/core/sound/SoundManager.h"
#include "client/platform/PerformanceManager.h"
#include "client/player/camera/CameraManager.h"
#include "client/ui/UIManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Format.h"
#include "engine/content/RenderSettings.h"

namespace vanta {

// What the player sees and hears of the zone now. A stage in its place puts all of it aside.
inline std::string Surroundings() {
    const UIManager& ui = UIManager::Instance();
    // It is used below without a test for null, so a zone has to be streaming when this is called.
    Ref<ZoneStreaming> zone = ZoneStreaming::Existing();
    // Where there is no background music the source is null, and that counts as music that does
    // not play.
    Ref<SoundSource> music = SoundManager::Source().GetSource(eSoundType::BackGroundSound);
    return Format(
        "camera {0}, HUD {1}, widgets {2}, screens {3}, fog {4}, sun {5}, music {6}, other sounds {7}, one frame in "
        "{8}",
        CameraManager::Instance().cam->IsActiveAndEnabled(), ui.IsShowingCanvas(eUIDrawType::HUD),
        ui.IsShowingCanvas(eUIDrawType::Widget), ui.IsShowingCanvas(eUIDrawType::Screen),
        RenderSettings::Instance().fog.enabled, zone->dayNight->light->Object().IsActive(), music && music->IsPlaying(),
        !SoundManager::Instance().IsSoundCurrentlyUIExclusive({}), PerformanceManager::GetDemandInterval());
}

}
