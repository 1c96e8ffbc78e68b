/*
 * Hides fog, sun and weather through one shared object, whose constructor hides them and whose
 * destructor restores them. Later pauses join it, so what comes back is the state from before the
 * first.
 */
#include "client/zone/streaming/SceneryPause.h"

#include <utility>

#include "client/zone/streaming/WeatherManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/content/RenderSettings.h"

namespace vanta {

struct SceneryPause::HiddenScenery {
    HiddenScenery();
    ~HiddenScenery();

    Ref<ZoneStreaming> zone = ZoneStreaming::Existing();
    // Null unless it has shone.
    Ref<SceneObject> sun;
    bool hasFog = false;
};

SceneryPause::HiddenScenery::HiddenScenery() {
    WeatherManager::Instance().PauseWeather(true);
    if (!zone) return;
    // The old state is noted while switching off, so a zone without fog does not gain one at the
    // end.
    hasFog = std::exchange(RenderSettings::Instance().fog.enabled, false);
    if (!zone->dayNight || !zone->dayNight->light) return;
    SceneObject& light = zone->dayNight->light->Object();
    // A light that was already off is not noted, and so stays off afterwards.
    if (!light.IsActiveSelf()) return;
    light.SetActive(false);
    sun = &light;
}

SceneryPause::HiddenScenery::~HiddenScenery() {
    if (sun) sun->SetActive(true);
    if (zone) RenderSettings::Instance().fog.enabled = hasFog;
    if (WeatherManager* weather = WeatherManager::Existing()) weather->PauseWeather(false);
}

SceneryPause::SceneryPause() : _hidden(_last.lock()) {
    if (!_hidden) _last = _hidden = std::make_shared<HiddenScenery>();
}

}
