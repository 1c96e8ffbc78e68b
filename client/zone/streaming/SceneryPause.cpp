#include "client/zone/streaming/SceneryPause.h"

#include <utility>

#include "client/zone/streaming/WeatherManager.h"
#include "engine/content/RenderSettings.h"

namespace vanta {

SceneryPause::SceneryPause() : _zone(ZoneStreaming::Existing()) {
    _isOn = true;
    WeatherManager::Instance().PauseWeather(true);
    if (!_zone) return;
    _hasFog = std::exchange(RenderSettings::Instance().fog.enabled, false);
    if (!_zone->dayNight || !_zone->dayNight->light) return;
    SceneObject& sun = _zone->dayNight->light->Object();
    if (!sun.IsActiveSelf()) return;
    sun.SetActive(false);
    _sun = &sun;
}

SceneryPause::~SceneryPause() {
    _isOn = false;
    if (_sun) _sun->SetActive(true);
    if (_zone) RenderSettings::Instance().fog.enabled = _hasFog;
    if (WeatherManager* weather = WeatherManager::Existing()) weather->PauseWeather(false);
}

}
