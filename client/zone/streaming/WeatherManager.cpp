/*
 * Fades rain and sand in and out, and passes the weather on to the camera, the zone's light and
 * the shaders. SetWeather records the type and starts Fade, which moves both strengths by a step
 * per frame. A pause clears the weather, and a type set meanwhile waits for its end.
 */
#include "client/zone/streaming/WeatherManager.h"

#include <algorithm>

#include "client/core/GameSteps.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/graphics/GraphicsDevice.h"

namespace vanta {
namespace {

// In each frame.
constexpr float WeatherFadeStep = 0.01f;

const LeaveGame::Step clearWeather(LeaveGame::Weather, [] {
    if (WeatherManager* weather = WeatherManager::Existing()) weather->InitWeather();
});

}

void WeatherManager::InitWeather() {
    // Comes first, or SetWeather would merely note the type for later.
    _weatherPaused = false;
    SetWeather(eWeatherType::None);
    // Ends the fade that SetWeather may have started, so that the strengths drop to 0 at once.
    _coWeather.Stop();
    _rain = _sand = 0;
    ShowInShaders();
    if (CameraManager* camera = CameraManager::Existing()) camera->DisableAllWeather(true);
}

void WeatherManager::SetWeather(eWeatherType type, bool isDirectChange) {
    if (_weatherPaused) {
        _weatherUpdatedWhilePause = type;
        return;
    }
    if (type == _currentWeather) return;
    _currentWeather = type;
    if (CameraManager* camera = CameraManager::Existing()) camera->SetWeather(type);
    ZoneStreaming* zone = ZoneStreaming::Existing();
    if (zone && zone->dayNight) zone->dayNight->SetWeather(type);
    // A step of 1 covers the whole range in one pass; 0.01 takes about 100 frames.
    StartRoutine(_coWeather, Fade(isDirectChange ? 1 : WeatherFadeStep));
}

void WeatherManager::PauseWeather(bool pause) {
    if (pause == _weatherPaused) return;
    if (pause) {
        // Noted before InitWeather resets the type. The flag is set after it, as InitWeather
        // clears that too.
        _weatherUpdatedWhilePause = _currentWeather;
        InitWeather();
        _weatherPaused = true;
    } else {
        _weatherPaused = false;
        SetWeather(_weatherUpdatedWhilePause);
    }
}

Routine WeatherManager::Fade(float step) {
    float rain = _currentWeather == eWeatherType::Rain ? 1 : 0;
    float sand = _currentWeather == eWeatherType::Sand ? 1 : 0;
    while (true) {
        // The clamp shortens the last step, so the target is not overshot. From rain to sand, one
        // falls while the other rises.
        _rain += std::clamp(rain - _rain, -step, step);
        _sand += std::clamp(sand - _sand, -step, step);
        ShowInShaders();
        if (_rain == rain && _sand == sand) break;
        co_await NextFrame();
    }
    if (CameraManager* camera = CameraManager::Existing()) {
        camera->SetRain(rain > 0);
        camera->SetSand(sand > 0);
    }
}

void WeatherManager::ShowInShaders() const {
    GraphicsDevice* graphics = GraphicsDevice::Existing();
    if (!graphics) return;
    graphics->globals.SetFloat("_RainVal", _rain);
    // Stays 1 while some rain is left, so through the whole fade.
    graphics->globals.SetFloat("_RainOn", _rain > 0 ? 1 : 0);
    graphics->globals.SetFloat("_SandVal", _sand);
}

}
