/*
 * Moves a zone's light through the day. About every tenth of a second OnFrame advances the hour if
 * it runs by itself, SetTimeOfDay turns it into a target weight, and UpdateWeight lets the applied
 * weight catch up. ApplyWeight then sets light, ambient, fog and lamps. The weather is a second
 * input: it blends the light's colour between two gradients and switches the thunder clip. Both
 * paths meet in ApplyLightColor, which takes its place in the gradients from _lastWeight.
 */
#include "client/zone/streaming/DayNightController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/util/DevicePrefs.h"
#include "engine/base/Clock.h"
#include "engine/content/RenderSettings.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(DayNightController);

namespace {

constexpr float HoursOfDay = 24;
constexpr float WeightsOfDay = 2;
constexpr float LightInterval = 0.1f;
constexpr float WeatherStep = 0.01f;
// The client's clock may be set back by this much, in weights, when the server tells it the time anew.
constexpr float ClockError = 0.02f;

// Shares of a day.
constexpr float DayPresets[] = {0, 0.27f, 0.35f, 0.45f, 0.55f, 0.65f, 0.73f, 1};
constexpr std::string_view PresetKey = "DayNightPreset";

void ShowNightInShaders(bool isNight) {
    if (GraphicsDevice* graphics = GraphicsDevice::Existing()) graphics->globals.SetFloat("_nightOn", isNight ? 1 : 0);
}

}

void DayNightController::SelectPreset(float step) {
    if (!_instance) return;
    int& preset = _instance->_currentPreset;
    // The index wraps, so stepping back from the first preset gives the last. Preset 2 is 0.35 of
    // a day, hour 8.4.
    preset = WrapIndex(preset + static_cast<int>(std::round(step)), static_cast<int>(std::size(DayPresets)));
    DevicePrefs::SetInt(PresetKey, preset);
    _instance->SetTimeOfDay(DayPresets[preset] * HoursOfDay, false);
}

void DayNightController::SetTimeOfDay(float hour, bool force) {
    Hour = std::fmod(hour, HoursOfDay);
    // fmod keeps the sign: -1 stays -1 and becomes 23 here, while 25 has already become 1.
    if (Hour < 0) Hour += HoursOfDay;
    _targetWeight = GetWeightByTime(Hour);
    if (!timeToChange.empty()) {
        auto isPast = [this](const Vector3& change) { return change.x < Hour; };
        // Searched from the back for the latest change before the hour, which needs the list in
        // ascending order of x. With changes at 6 and 18, hour 20 takes that of 18. Hour 3 finds
        // none and takes that of 18 too, still in force from the evening before.
        auto change = std::find_if(timeToChange.rbegin(), timeToChange.rend(), isPast);
        const Vector3& current = change == timeToChange.rend() ? timeToChange.back() : *change;
        changeSpeed = current.y == 0 ? 1 : current.y;
        _targetWeight = GetWeightByTime(current.z);
    }
    if (force) ApplyWeight(_appliedWeight = _targetWeight);
}

void DayNightController::ApplyImmediatley() {
    // Otherwise SetWeight would return early at an unchanged weight. The jump goes by the hour
    // itself and leaves timeToChange aside.
    _lastWeight = -1;
    ApplyWeight(_appliedWeight = GetWeightByTime(Hour));
}

void DayNightController::SetWeather(eWeatherType weather) {
    // From one to the other.
    if (_currentWeather != eWeatherType::None && weather != eWeatherType::None) _weatherVal = 0;
    // The previous weather is kept for ApplyLightColor to blend from. On clearing, _weatherVal is
    // not reset but runs back to 0, so a change halfway continues from the colour shown.
    _previousWeather = std::exchange(_currentWeather, weather);
}

void DayNightController::SetLightIntensity(float intensity) {
    _lightIntensity = intensity;
    if (light) light->intensity = intensity;
}

float DayNightController::GetWeightByTime(float hour) const {
    float sinceSunrise = hour - SunRise;
    if (sinceSunrise < 0) sinceSunrise += HoursOfDay;
    // With sunrise at 6 and sunset at 18, noon is 6 / 12 = 0.5 and midnight is (18 - 12) / 12 + 1
    // = 1.5.
    if (sinceSunrise < DayTime()) return sinceSunrise / DayTime();
    return (sinceSunrise - DayTime()) / (HoursOfDay - DayTime()) + 1;
}

Vector3 DayNightController::Time() const {
    float minutes = (Hour - std::floor(Hour)) * 60;
    return {std::floor(Hour), std::floor(minutes), std::floor((minutes - std::floor(minutes)) * 60)};
}

bool DayNightController::TurnOnLightObject(float weight) const {
    // From sunrise on, so that the hours of the morning count beyond 24.
    float hour = weight <= 1 ? SunRise + DayTime() * weight : SunSet + (weight - 1) * (HoursOfDay - DayTime());
    // With sunrise at 6, sunset at 18 and lamps from 22 to 4, weight 1.25 is hour 21, not lit, and
    // weight 1.5 is hour 24, lit. The first comparison matters when the lamps go off after
    // sunrise.
    return hour <= timeLightObjectOff || hour >= timeLightObjectOn;
}

void DayNightController::OnCreated() {
    _instance = this;
    _thunderAnimation = Object().Get<ClipPlayer>();
    if (_thunderAnimation) _thunderAnimation->SetEnabled(false);
    if (light) _lightIntensity = light->intensity;
}

void DayNightController::OnEnabled() {
    _lastWeight = -1;
    SetTimeOfDay(Hour, true);
}

void DayNightController::OnFrame() {
    _checkDelta += Clock::FrameTime();
    if (_checkDelta < LightInterval) return;
    float passed = std::exchange(_checkDelta, 0.0f);
    // Comes before the check for freezing, so that the weather still changes the light while the
    // hour stands.
    SetLightForWeather();
    if (freezing) return ApplyImmediatley();
    // At 3600 times real time, a second adds an hour. SetTimeOfDay wraps what goes past 24.
    if (autoIcrement) Hour += passed / 3600 * RealTimeMultiply;
    SetTimeOfDay(Hour, false);
    UpdateWeight(passed);
}

void DayNightController::OnDisabled() {
    // That of the next zone may be there already.
    if (_instance.Get() == this) ShowNightInShaders(false);
}

void DayNightController::UpdateWeight(float seconds) {
    // How far the light is past its target, going round the day. Applied 1.95 and target 0.05 give
    // 1.9, so 0.1 is left to go, across sunrise.
    float ahead = std::fmod(_appliedWeight - _targetWeight + WeightsOfDay, WeightsOfDay);
    // A light slightly ahead waits for the time. Without this it would go round nearly a whole day
    // to get back.
    if (ahead < ClockError) return;
    float step = std::min(changeSpeed * seconds, WeightsOfDay - ahead);
    ApplyWeight(_appliedWeight = std::fmod(_appliedWeight + step, WeightsOfDay));
}

void DayNightController::ApplyWeight(float weight) {
    SetWeight(weight);
    _lightOn = TurnOnLightObject(weight);
    ShowNightInShaders(_lightOn);
}

void DayNightController::SetWeight(float weight) {
    if (weight == _lastWeight) return;
    _lastWeight = weight;
    bool isNight = weight >= 1;
    if (light) {
        float heading = isNight ? moonNorthHeading : sunNorthHeading;
        float tilt = isNight ? moonTilt : sunTilt;
        float angle =
            isNight ? Lerp(moonStartAngel, moonEndAngel, weight - 1) : Lerp(sunStartAngel, sunEndAngel, weight);
        // The angle is counted from overhead: from -100 to 100, weight 0.5 gives 0, the highest
        // point.
        light->Object().SetRotation(Quaternion::Look({0, -1, 0}) * Quaternion::About({0, 0, 1}, heading) *
                                    Quaternion::About({0, 1, 0}, tilt) * Quaternion::About({1, 0, 0}, angle));
        ApplyLightColor();
    }
    RenderSettings& look = RenderSettings::Instance();
    const Gradient<Color>& ambient = isNight ? nightAmbientColor : dayAmbientColor;
    if (!ambient.Empty()) look.ambient = ambient.At(weight / 2);
    const Gradient<Color>& fog = isNight ? nightFogColor : dayFogColor;
    if (!fog.Empty()) look.fog.color = fog.At(weight / 2);
}

void DayNightController::SetLightForWeather() {
    float target = _currentWeather == eWeatherType::None ? 0 : 1;
    if (_weatherVal == target) return;
    // The clamp makes the value end exactly at 0 or 1, which the comparison above relies on.
    _weatherVal = std::clamp(_weatherVal + (target > 0 ? WeatherStep : -WeatherStep), 0.0f, 1.0f);
    if (light) ApplyLightColor();
}

void DayNightController::ApplyLightColor() {
    bool isNight = _lastWeight >= 1;
    float place = isNight ? _lastWeight - 1 : _lastWeight;
    auto colorIn = [&](eWeatherType weather) {
        const Gradient<Color>& plain = isNight ? moonColor : sunColor;
        const Gradient<Color>* colors = &plain;
        if (weather == eWeatherType::Rain) colors = isNight ? &moonColorRain : &sunColorRain;
        if (weather == eWeatherType::Sand) colors = isNight ? &moonColorSand : &sunColorSand;
        return (colors->Empty() ? plain : *colors).At(place);
    };
    // While the sky clears, the light goes back from that of the weather before.
    float share = _currentWeather == eWeatherType::None ? 1 - _weatherVal : _weatherVal;
    // When rain clears, a _weatherVal of 0.75 gives a share of 0.25, a quarter of the way from
    // rain to plain. Without plain colours the light keeps its own.
    if (!(isNight ? moonColor : sunColor).Empty()) {
        light->color = Lerp(colorIn(_previousWeather), colorIn(_currentWeather), share);
    }
    ShowThunder(isNight && _currentWeather == eWeatherType::Rain);
}

void DayNightController::ShowThunder(bool show) {
    if (!_thunderAnimation || _thunderAnimation->IsEnabled() == show) return;
    _thunderAnimation->SetEnabled(show);
    // The clip may have been stopped in the middle of a flash.
    if (!show && light) light->intensity = _lightIntensity;
}

}
