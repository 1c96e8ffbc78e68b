/*
 * Sets the dial of the zone's day at most once a second and, with the developer preference on,
 * writes a debug text each frame. OnFrame does nothing until the zone streaming exists, and the
 * debug text also waits for the player's character; both methods rely on these checks and use the
 * objects without testing them again.
 */
#include "client/features/hud/map/UIClock.h"

#include "client/core/util/ServerTime.h"
#include "client/data/records/Zone.h"
#include "client/platform/PerformanceManager.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Preferences.h"
#include "engine/world/WorldDrawing.h"

namespace vanta {

REGISTER_KIND(UIClock, "UI/HUD/UIClock.prefab");

namespace {

// 0 at sunrise, 1 at sunset, 2 at the next sunrise.
float PlaceInDay(const ZoneStreaming& zone) {
    // With the day frozen, the zone's table gives a fixed hour, so the dial stands still.
    // Otherwise the running time counts.
    if (!zone.dayNight || !zone.dayNight->freezing) return zone.GetTimeWeight();
    int hour = CellOf(SceneLoader::Instance().loadZoneSettingData(), &ZoneSettingData::DisableOnLight);
    return zone.dayNight->GetWeightByTime(static_cast<float>(hour));
}

}

void UIClock::Init() {
    _isForDevelopers = Preferences::Instance().GetInt("EnablePosition") == 1;
    for (const char* key : {"debugtext", "debugping"}) {
        SetText(key, "");
        Element<Label>(key)->SetEnabled(_isForDevelopers);
    }
    SetActive("cheatpos", false);
}

void UIClock::OnFrame() {
    if (!ZoneStreaming::Existing()) return;
    UpdateTimeUI();
    if (_isForDevelopers && ZonePlayer::FindPC()) UpdateDebugText();
}

void UIClock::UpdateTimeUI() {
    constexpr float Interval = 1;
    _timeChecker += Clock::FrameTime();
    if (_timeChecker < Interval) return;
    _timeChecker = 0;

    float place = PlaceInDay(*ZoneStreaming::Existing());
    bool isDay = place < 1;
    SetActive("bg_day", isDay);
    SetActive("bg_night", !isDay);
    SetImageColor("timer", GetUIEventObjectMetaColor(isDay ? "dayRingColor" : "nightRingColor"));
    // The ring starts over after sunset: 0.25 fills a quarter by day, 1.25 a quarter by night.
    Element<Image>("timer")->SetFill(place > 1 ? place - 1 : place);
}

void UIClock::UpdateDebugText() {
    constexpr float Smoothing = 0.1f;
    // Moves a tenth of the way to each new frame time, so that the rate doesn't flicker: after
    // 0.020, one frame of 0.030 gives 0.021, shown as 47.6 fps.
    _deltaTime += (Clock::FrameTime() - _deltaTime) * Smoothing;
    Vector3 place = ZonePlayer::FindPC()->Position();
    Vector3 time = ZoneStreaming::Existing()->GetTime();
    Vector2 screen = UIManager::Instance().UIScreenSize();
    std::string text = Format("({0:F2}, {1:F2})  fps:{2:00.0}", place.x, place.z, 1 / _deltaTime);
    // Hours, minutes and seconds are joined into seconds: 1, 30 and 15 give 5415.
    text += Format("\nServerTime : {0}, GameTime : {1}", TroskUtil::ServerTime(),
                   UIUtil::GetTimeString(time.x * 3600 + time.y * 60 + time.z));
    text += Format("\nRenderScale : {0}, Screen : {1}x{2}", WorldDrawing::Instance().renderScale, screen.x, screen.y);
    text += Format("\nCpuLevel : {0}, GpuLevel : {1}, DemandInterval : {2}", PerformanceManager::GetCPULevel(),
                   PerformanceManager::GetGPULevel(), PerformanceManager::GetDemandInterval());
    text += Format("\nTemperatureLevel : {0}", PerformanceManager::GetTemperatureLevel());
    SetText("debugtext", text);
}

}
