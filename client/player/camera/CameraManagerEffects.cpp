// How the camera shakes, and the weather before it.

#include "client/core/Waiters.h"
#include "client/player/camera/CameraManager.h"
#include "client/ui/UIBaseFunction.h"
#include "engine/base/Random.h"

namespace vanta {

// Does nothing without _perlin or for a type of Max and beyond. ShakeCameraCo relies on both
// checks: it uses _perlin untested, and takes the type as an index into _shakeSetting.
void CameraManager::ShakeCamera(eCameraShakeNoiseType type, float duration, float amplitude, float frequency) {
    if (_perlin && type < eCameraShakeNoiseType::Max) {
        StartRoutine(ShakeCameraCo(type, duration, amplitude, frequency));
    }
}

void CameraManager::RunPresetShake(eCameraShakeNoiseType noiseType, ProjectileShakeType shakeType) {
    using enum ProjectileShakeType;
    // Has to be settled before the lines below, which pass the type on as an index. Below(2) gives
    // 0 or 1, so only the first two noise types are drawn.
    if (noiseType == eCameraShakeNoiseType::camerashake_Random) {
        noiseType = static_cast<eCameraShakeNoiseType>(Random::Shared().Below(2));
    }
    if (shakeType == ShakeType_A) ShakeCamera(noiseType, 0.15f, 0.15f, 0.5f);
    if (shakeType == ShakeType_B) ShakeCamera(noiseType, 0.3f, 0.3f, 1);
    if (shakeType == ShakeType_C) ShakeCamera(noiseType, 0.2f, 0.7f, 3);
    if (shakeType == ShakeType_D) ShakeCamera(noiseType, 0.3f, 0.7f, 6);
}

void CameraManager::SetWeather(eWeatherType type) {
    _currentWeather = type;
    ApplyCurrentWeather();
}

// Only switches things on. What an earlier weather has switched on stays until DisableAllWeather
// is called, and None changes nothing here.
void CameraManager::ApplyCurrentWeather() {
    if (_currentWeather == eWeatherType::Rain) SetRain(true);
    if (_currentWeather == eWeatherType::Sand) SetSand(true);
}

void CameraManager::SetRain(bool on) {
    UIBaseFunction::SetActive(rainObject, on);
}

void CameraManager::SetSand(bool on) {
    UIBaseFunction::SetActive(sandObject, on);
}

// With objectOnly the effects vanish but _currentWeather is kept, so that ApplyCurrentWeather can
// bring them back later.
void CameraManager::DisableAllWeather(bool objectOnly) {
    SetRain(false);
    SetSand(false);
    if (!objectOnly) _currentWeather = eWeatherType::None;
}

void CameraManager::PerlinReset() {
    if (_perlin) _perlin->SetGains(IdleAmplitude, IdleFrequency);
}

// Each one that ends also ends those that began before it.
Routine CameraManager::ShakeCameraCo(eCameraShakeNoiseType type, float duration, float amplitude, float frequency) {
    _perlin->Shake(_shakeSetting.at(static_cast<size_t>(type)), amplitude, frequency);
    co_await Waiters::Seconds(duration);
    // The noise goes back to its idle gains, the same ones for each type of shake.
    PerlinReset();
}

}
