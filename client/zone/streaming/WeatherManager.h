#pragma once

#include "client/core/Singleton.h"
#include "client/protocol/enums/Zone.h"

namespace vanta {

// The weather where the player is, as the server says. It fades in and out on the world's surfaces, before the camera
// and in the zone's light.
class WeatherManager : public PersistentSingleton<WeatherManager> {
public:
    // Clear weather, at once.
    void InitWeather();
    // Fades to it, or changes at once. During a pause it is only noted.
    void SetWeather(eWeatherType type, bool isDirectChange = false);
    void ResetWeather() { SetWeather(eWeatherType::None); }
    eWeatherType GetCurrentWeather() const { return _currentWeather; }
    // While a window stages a scene of its own, there is none. Afterwards it fades in again.
    void PauseWeather(bool pause);
    bool IsPaused() const { return _weatherPaused; }

protected:
    void OnCreated() override { InitWeather(); }

private:
    // By `step` in each frame.
    Routine Fade(float step);
    void ShowInShaders() const;

    eWeatherType _currentWeather = eWeatherType::None;
    // How much of each is seen, from 0 to 1.
    float _rain = 0;
    float _sand = 0;
    RoutineHandle _coWeather;
    bool _weatherPaused = false;
    eWeatherType _weatherUpdatedWhilePause = eWeatherType::None;
};

}
