#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/data/VantaConst.h"
#include "client/zone/streaming/KdTree.h"
#include "client/zone/streaming/StreamingData.h"
#include "engine/base/OrderedMap.h"
#include "engine/content/Template.h"

namespace vanta {

// Keeps the zone's scenery loaded around the player: the placed objects of its streaming file. They are children of
// this component's object, which is a root of the zone's scene.
class ZoneStreaming : public SceneSingleton<ZoneStreaming> {
public:
    // Set by the scene. Without a file nothing is streamed.
    std::string streamDataAssetPath;
    // The root of what is always there.
    Ref<SceneObject> StaticObjectField;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("streamDataAssetPath", &ZoneStreaming::streamDataAssetPath);
        member("StaticObjectField", &ZoneStreaming::StaticObjectField);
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

private:
    Routine LoadStreamData();
    Routine BeginStream();
    Routine UpdateStream();
    bool IsChangeGrids() const;
    Routine ChangeStream();
    Routine LoadResources();
    void InstanciateObjects();
    Ref<SceneObject> Instanciate(const TemplateTransform& record, const Template& source);
    // May hold a record several times.
    std::vector<KdTreeNode> NodesInRange() const;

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
};

}
