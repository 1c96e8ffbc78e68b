#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/data/VantaConst.h"
#include "client/zone/streaming/AdditionalStreamingData.h"
#include "client/zone/streaming/DayNightController.h"
#include "client/zone/streaming/KdTree.h"
#include "client/zone/streaming/StreamingData.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"
#include "engine/content/Template.h"

namespace vanta {

// Keeps the zone's scenery loaded around the player: the placed objects of its streaming file. They are children of
// this component's object, which is a root of the zone's scene. It also keeps the zone at the time of the game.
class ZoneStreaming : public SceneSingleton<ZoneStreaming> {
public:
    // Set by the scene. Without a file nothing is streamed.
    std::string streamDataAssetPath;
    // The root of what is always there.
    Ref<SceneObject> StaticObjectField;
    // Null in a zone whose light never changes. If the scene does not set it, it is the one in the scene.
    Ref<DayNightController> dayNight;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("streamDataAssetPath", &ZoneStreaming::streamDataAssetPath);
        member("StaticObjectField", &ZoneStreaming::StaticObjectField);
        member("dayNight", &ZoneStreaming::dayNight);
    }

    // Loads the file. Ignored once it is loaded.
    void Init();
    // Streams around a place, or around an object that is followed from then on. The routine ends when everything there
    // has come, or cannot be loaded.
    RoutineHandle StartStream(Vector3 position);
    RoutineHandle StartStream(Ref<SceneObject> target);
    void SetStreamTarget(Ref<SceneObject> target);
    // Nothing is followed any more.
    void SetStreamPosition(Vector3 position);
    // Applies from the next change on.
    void SetStreamRadius(float radius) { _streamRadius = radius; }
    bool Running() const { return _coRunning.Running(); }

    void EnableEnvironmentObjects(bool enable);
    // The zone is left: nothing comes or goes any more. What is there stays until its scene is unloaded, since the
    // player may still see it.
    void Release();

    // The zone's light, and what changes with it (ZoneStreamingLighting.cpp).

    // Tells the player when day or night begins, unless it is forced. A zone whose hour is fixed keeps it.
    void SetTimeOfDay(float hour, bool force);
    // Objects that are there by day or by night come and go.
    void SetActiveDayNightObjects();
    void AddStaticLightMap(const std::vector<Ref<AdditionalStreamingData>>& markers);
    // Hours, minutes and seconds.
    Vector3 GetTime() const { return dayNight ? dayNight->Time() : Vector3(); }
    float GetTimeWeight() const { return dayNight ? dayNight->GetWeightByTime(dayNight->Hour) : 0; }
    // Streamed objects cast shadows or none, as the player's setting says.
    void ApplyShadow();
    void SetDirectionalLightSettings(float intensity, float indirectMultiplier, const std::vector<Text>& layerNames);
    void SetShadowMatrixTranslateByAddtionStreamPosition();
    // From now on it is that hour.
    void DebugTime(float hour);

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    Routine LoadStreamData();
    Routine LoadLightMaps();
    Routine BeginStream();
    Routine UpdateStream();
    bool IsChangeGrids() const;
    Routine ChangeStream();
    Routine LoadResources();
    void InstanciateObjects();
    Ref<SceneObject> Instanciate(const TemplateTransform& record, const Template& source);
    // May hold a record several times.
    std::vector<KdTreeNode> NodesInRange() const;

    void InitalzeDaySetting();
    void FollowIngameTime();
    static void SetReceiveShadows(SceneObject& object, bool init);
    void SetLightMap(SceneObject& object, const TemplateTransform& record);

    // From the player, or whatever is followed, to the middle of what is loaded.
    static constexpr Vector3 StreamAddtionPos = {4.2426f, 0, 4.2426f};

    Asset<StreamingData> _streamData;
    KdTree _objectTree;
    // By templateKey.
    OrderedMap<int32_t, Asset<Template>> _loadedTemplates;
    // Those of objects in range that cannot be loaded.
    std::set<int32_t> _missingTemplates;
    OrderedMap<const TemplateTransform*, Ref<SceneObject>> _instances;

    float _streamRadius = VantaConst::StreamRange;
    Ref<SceneObject> _streamTarget;
    Vector3 _streamPosition;
    // Where the last change was.
    Vector3 _lastPosition;
    RoutineHandle _coInit;
    RoutineHandle _coRunning;

    std::vector<Ref<AdditionalStreamingData>> _dayNightObjects;
    // What the player was told last.
    bool _isNight = false;
};

}
