#pragma once

#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/Color.h"
#include "engine/base/Gradient.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/world/Sun.h"

namespace vanta {

// Turns the hour of a zone into its light: where the sun or the moon stands, its colour, the ambient light, the fog,
// and whether the lamps are lit. ZoneStreaming tells it the time, and WeatherManager the weather.
//
// A weight is a place in the day: 0 at sunrise, 1 at sunset, 2 at the next sunrise.
class DayNightController : public Component {
public:
    // Set by the scene. Without a light only its surroundings change.
    Ref<Sun> light;
    // From sunrise to sunset, and from sunset to sunrise. In bad weather the light turns to the other colours, if there
    // are any.
    Gradient<Color> sunColor, sunColorRain, sunColorSand;
    Gradient<Color> moonColor, moonColorRain, moonColorSand;
    // From sunrise to sunrise, with the sunset at 0.5; those of the night are used from there on. Without them the
    // scene keeps its own ambient light and fog.
    Gradient<Color> dayAmbientColor, nightAmbientColor;
    Gradient<Color> dayFogColor, nightFogColor;
    // The ways of both across the sky, in degrees: their direction, how far from overhead they are at their highest,
    // and where they begin and end, counted from there.
    float sunNorthHeading = 136;
    float sunTilt = 60;
    float sunStartAngel = -100;
    float sunEndAngel = 100;
    float moonNorthHeading = 136;
    float moonTilt = 60;
    float moonStartAngel = -10;
    float moonEndAngel = 10;
    // Lamps are lit from the one hour to the other, and in any case until sunrise.
    float timeLightObjectOn = 22;
    float timeLightObjectOff = 4;
    // How fast the light follows the time, in weights per second.
    float changeSpeed = 0.05f;
    // Steps in place of an even day. From the hour x on the light moves to that of the hour z, with the speed y.
    std::vector<Vector3> timeToChange;

    // Set by ZoneStreaming. All hours are those of the game.
    float SunRise = 6;
    float SunSet = 18;
    float Hour = 12;
    // The hour is fixed, or moves by itself, so many times as fast as real time.
    bool freezing = false;
    bool autoIcrement = false;
    float RealTimeMultiply = 3600;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("light", &DayNightController::light);
        member("sunColor", &DayNightController::sunColor);
        member("sunColorRain", &DayNightController::sunColorRain);
        member("sunColorSand", &DayNightController::sunColorSand);
        member("moonColor", &DayNightController::moonColor);
        member("moonColorRain", &DayNightController::moonColorRain);
        member("moonColorSand", &DayNightController::moonColorSand);
        member("dayAmbientColor", &DayNightController::dayAmbientColor);
        member("nightAmbientColor", &DayNightController::nightAmbientColor);
        member("dayFogColor", &DayNightController::dayFogColor);
        member("nightFogColor", &DayNightController::nightFogColor);
        member("sunNorthHeading", &DayNightController::sunNorthHeading);
        member("sunTilt", &DayNightController::sunTilt);
        member("sunStartAngel", &DayNightController::sunStartAngel);
        member("sunEndAngel", &DayNightController::sunEndAngel);
        member("moonNorthHeading", &DayNightController::moonNorthHeading);
        member("moonTilt", &DayNightController::moonTilt);
        member("moonStartAngel", &DayNightController::moonStartAngel);
        member("moonEndAngel", &DayNightController::moonEndAngel);
        member("timeLightObjectOn", &DayNightController::timeLightObjectOn);
        member("timeLightObjectOff", &DayNightController::timeLightObjectOff);
        member("changeSpeed", &DayNightController::changeSpeed);
        member("timeToChange", &DayNightController::timeToChange);
        member("Hour", &DayNightController::Hour);
    }

    // For tests of a scene: the next of some hours of the last controller that was created, or the one `step` further.
    static void SelectPreset(float step);

    // The light follows with its own speed, and always forwards; with `force` it jumps.
    void SetTimeOfDay(float hour, bool force);
    void SetNoon() { SetTimeOfDay((SunRise + SunSet) / 2, true); }
    // The light jumps to that of the present hour.
    void ApplyImmediatley();
    // The light turns to the weather's within some ten seconds.
    void SetWeather(eWeatherType weather);
    // The intensity while there is no lightning.
    void SetLightIntensity(float intensity);

    float GetWeightByTime(float hour) const;
    float DayTime() const { return SunSet - SunRise; }
    bool IsNight() const { return Hour < SunRise || Hour >= SunSet; }
    // Hours, minutes and seconds.
    Vector3 Time() const;
    // Whether the lamps are lit, now or at that weight.
    bool IsNightObjectEnable() const { return _lightOn; }
    bool TurnOnLightObject(float weight) const;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    static inline Ref<DayNightController> _instance;

    void UpdateWeight(float seconds);
    void ApplyWeight(float weight);
    void SetWeight(float weight);
    void SetLightForWeather();
    void ApplyLightColor();
    void ShowThunder(bool show);

    int _currentPreset = 2;
    // -1 when the light has to be set anew.
    float _lastWeight = -1;
    float _appliedWeight = 0;
    float _targetWeight = 0;
    // Since the last update.
    float _checkDelta = 0;
    bool _lightOn = false;
    eWeatherType _previousWeather = eWeatherType::None;
    eWeatherType _currentWeather = eWeatherType::None;
    // How far the light has turned to the weather's, from 0 to 1.
    float _weatherVal = 0;
    float _lightIntensity = 1;
    // A clip on this object that makes the light flash, in rain at night. May be null.
    Ref<ClipPlayer> _thunderAnimation;
};

}
