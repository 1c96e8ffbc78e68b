// The zone's light, and what changes with it.

#include "client/core/Neighbours.h"
#include "client/core/util/SceneSearch.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/records/Zone.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Layers.h"
#include "engine/world/WorldDrawing.h"

namespace vanta {
namespace {

// Marks renderers whose template casts no shadow, so that switching shadows on leaves them
// without.
constexpr std::string_view NoShadowTag = "NoShadowStreaming";
// Rows of the system messages.
constexpr int NightBegins = 1010;
constexpr int DayBegins = 1011;

// As a fraction: half past six is 6.5.
float Hours(TimeSpan time) {
    return static_cast<float>(time.TotalHours());
}

// Other zones may be loaded as well.
template <class T>
std::vector<Ref<T>> AllInSceneOf(const SceneObject& object) {
    Ref<Scene> scene = object.GetScene();
    return scene ? GetComponentsInScene<T>(*scene) : std::vector<Ref<T>>();
}

}

// Unforced calls are ignored while the controller advances by itself or is frozen. A forced one
// passes in both cases and updates _isNight silently, so that the next unforced call compares with
// the right state.
void ZoneStreaming::SetTimeOfDay(float hour, bool force) {
    if (!dayNight || (!force && (dayNight->autoIcrement || dayNight->freezing))) return;
    dayNight->SetTimeOfDay(hour, force);
    // The message comes only on a turn: if _isNight was false and the new hour is night, 1010 is
    // shown once, and the following calls find no difference.
    bool hasChanged = _isNight != dayNight->IsNight();
    _isNight = dayNight->IsNight();
    if (hasChanged && !force) UIManager::Instance().ShowSystemMessage(_isNight ? NightBegins : DayBegins);
}

void ZoneStreaming::SetActiveDayNightObjects() {
    // Streamed objects are destroyed without telling this list, so their markers are dropped here
    // before the rest are called.
    std::erase(_dayNightObjects, nullptr);
    if (!dayNight) return;
    for (const auto& marker : _dayNightObjects) marker->DayNightActive(dayNight->IsNightObjectEnable());
}

// Only collects the markers. They are switched at the next SetActiveDayNightObjects, and
// duplicates are not filtered, so an object's markers should be passed once.
void ZoneStreaming::AddStaticLightMap(const std::vector<Ref<AdditionalStreamingData>>& markers) {
    _dayNightObjects.insert(_dayNightObjects.end(), markers.begin(), markers.end());
}

void ZoneStreaming::ApplyShadow() {
    for (const auto& [record, object] : _instances) {
        // Not as init: after shadows were off no renderer casts any, and tagging them now would
        // keep them all without shadows for good.
        if (object) SetReceiveShadows(*object, false);
    }
}

void ZoneStreaming::SetDirectionalLightSettings(float intensity, float indirectMultiplier,
                                                const std::vector<Text>& layerNames) {
    if (!dayNight || !dayNight->light) return;
    dayNight->SetLightIntensity(intensity);
    dayNight->light->bounce = indirectMultiplier;
    dayNight->light->layers.bits = Layers::MaskOf(layerNames);
}

void ZoneStreaming::SetShadowMatrixTranslateByAddtionStreamPosition() {
    if (dayNight && dayNight->light) dayNight->light->shadowOffset = StreamAddtionPos;
}

void ZoneStreaming::DebugTime(float hour) {
    if (!dayNight) return;
    // Makes SetTimeOfDay ignore the game's time, which would otherwise overwrite this hour at the
    // next look.
    dayNight->autoIcrement = true;
    dayNight->RealTimeMultiply = 0;
    dayNight->Hour = hour;
}

// The controller is sought first, because the markers cannot be switched without it.
void ZoneStreaming::OnCreated() {
    InitalzeDaySetting();
    AddStaticLightMap(AllInSceneOf<AdditionalStreamingData>(Object()));
    SetActiveDayNightObjects();
}

void ZoneStreaming::OnDisabled() {
    // Those of the next zone may be there already.
    WorldDrawing* drawing = WorldDrawing::Existing();
    if (drawing && Existing() == this) drawing->lightMaps.clear();
}

void ZoneStreaming::InitalzeDaySetting() {
    if (!dayNight) {
        auto controllers = AllInSceneOf<DayNightController>(Object());
        if (controllers.empty()) return;
        // With several controllers in the scene the first one found is taken.
        dayNight = controllers.front();
    }
    // A tool that shows the scene leaves it at the hour that it has.
    if (!DataManager::Instance().IsLoaded()) return;
    dayNight->SunRise = Hours(TroskUtil::DayStartTime());
    dayNight->SunSet = Hours(TroskUtil::NightStartTime());
    dayNight->RealTimeMultiply = static_cast<float>(TroskUtil::IngameTimeScale());
    // Leaves the hour to FollowIngameTime, whose unforced calls would be ignored if this were set.
    dayNight->autoIcrement = false;
    SceneLoader* scenes = SceneLoader::Existing();
    Row<ZoneSettingData> zone = scenes ? scenes->loadZoneSettingData() : nullptr;
    if (!zone) return;
    // From 0 up it is a fixed hour, and a negative value lets time run. With 22 the zone is frozen
    // at 22 o'clock, with 0 at midnight, and with -1 it starts at the game's present hour.
    dayNight->freezing = zone->DisableOnLight >= 0;
    float hour = dayNight->freezing ? static_cast<float>(zone->DisableOnLight) : Hours(TroskUtil::IngameTime());
    // Forced, since a frozen controller would refuse the hour, and so that entering at night shows
    // no message.
    SetTimeOfDay(hour, true);
}

void ZoneStreaming::FollowIngameTime() {
    if (dayNight && DataManager::Instance().IsLoaded()) SetTimeOfDay(Hours(TroskUtil::IngameTime()), false);
}

// Receiving is switched off in both modes; what the setting decides is casting.
void ZoneStreaming::SetReceiveShadows(SceneObject& object, bool init) {
    for (const Ref<Renderer>& renderer : object.FindAll<Renderer>(Search::WithInactive)) {
        renderer->receivesShadows = false;
        // Has to read castsShadow before it is overwritten below, as this is the only trace of
        // what the template wanted.
        if (init && !renderer->castsShadow) renderer->Object().SetTag(NoShadowTag);
        if (renderer->Object().Tag() == NoShadowTag || renderer->isShadowOnly) continue;
        renderer->castsShadow = GamePlatform::Get().ShadowLevel() > 0;
    }
}

void ZoneStreaming::SetLightMap(SceneObject& object, const TemplateTransform& record) {
    // Only the first renderer found gets the record's part of the light map, even if it is
    // inactive.
    Ref<Renderer> renderer = object.Find<Renderer>(Search::WithInactive);
    if (!renderer) return;
    renderer->lightMap = record.lightMapIndex;
    renderer->lightMapPart = record.lightmapScaleOffset;
    Ref<AdditionalStreamingData> marker = object.Get<AdditionalStreamingData>();
    if (marker) marker->SetLightMap(renderer, record.lightMapIndex);
}

}
