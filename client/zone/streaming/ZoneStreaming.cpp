/*
 * Keeps the placed scenery loaded around one point. Init loads the streaming file and turns the
 * load points of its records into a search tree. StartStream sets the point and runs BeginStream,
 * which waits for that load, fills the surroundings once and starts the loop that does it again as
 * the point moves. A change notes its place, loads the templates that are wanted there and then
 * matches the instances to what is in range. Tree and instances refer to records by address, so
 * they must not outlive the streaming data.
 */
#include "client/zone/streaming/ZoneStreaming.h"

#include <algorithm>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/util/Vectors.h"
#include "engine/content/Content.h"
#include "engine/graphics/Texture.h"
#include "engine/world/WorldDrawing.h"

namespace vanta {
namespace {

// How far it has to move for a change.
constexpr float StreamGridSize = 4;
// In seconds. A move is noticed up to this much late.
constexpr float StreamInterval = 0.5f;

const LeaveGame::Step releaseStreaming(LeaveGame::ZoneStreaming, [] {
    if (ZoneStreaming* streaming = ZoneStreaming::Existing()) streaming->Release();
});

}

REGISTER_KIND(ZoneStreaming);

// A call while the file is loading or loaded changes nothing. After a failed load _streamData is
// still null, so another call tries again.
void ZoneStreaming::Init() {
    if (_streamData || _coInit.Running() || streamDataAssetPath.empty()) return;
    StartRoutine(_coInit, LoadStreamData());
}

RoutineHandle ZoneStreaming::StartStream(Vector3 position) {
    SetStreamPosition(position);
    return StartRoutine(BeginStream());
}

RoutineHandle ZoneStreaming::StartStream(Ref<SceneObject> target) {
    SetStreamTarget(target);
    return StartRoutine(BeginStream());
}

void ZoneStreaming::SetStreamTarget(Ref<SceneObject> target) {
    // The position comes first, because SetStreamPosition clears the target, which the next line
    // then sets. A null target ends the following and leaves the position as it was.
    if (target) SetStreamPosition(target->Position());
    _streamTarget = target;
}

void ZoneStreaming::SetStreamPosition(Vector3 position) {
    _streamTarget = nullptr;
    // The offset is about 6 long, along the diagonal: something at x 10, z 10 gives a middle at
    // 14.2426, 14.2426.
    _streamPosition = position + StreamAddtionPos;
}

void ZoneStreaming::EnableEnvironmentObjects(bool enable) {
    if (StaticObjectField) StaticObjectField->SetActive(enable);
    if (dayNight) dayNight->SetEnabled(enable);
}

// Routines stop first, so that none goes on with emptied lists. Clearing _instances only forgets
// the objects and destroys none.
void ZoneStreaming::Release() {
    StopRoutines();
    _dayNightObjects.clear();
    _instances.Clear();
    _loadedTemplates.Clear();
    _missingTemplates.clear();
    _objectTree = {};
    _streamData = nullptr;
}

Routine ZoneStreaming::LoadStreamData() {
    _streamData = co_await Content::Instance().Load<StreamingData>(streamDataAssetPath);
    if (!_streamData) co_return;
    std::vector<KdTreeNode> nodes;
    // Groups beyond StreamLevel are left out.
    size_t groups = std::min<size_t>(_streamData->objects.size(), VantaConst::StreamLevel);
    for (size_t i = 0; i < groups; ++i) {
        for (const TemplateTransform& record : _streamData->objects[i]) {
            // A record gets a node for each of its load points, so it is in range as soon as one
            // of them is. That is why a search can return it repeatedly.
            for (Vector2 point : record.loadPoints) nodes.push_back({point, &record});
        }
    }
    _objectTree = KdTree(std::move(nodes));
    co_await LoadLightMaps();
}

Routine ZoneStreaming::LoadLightMaps() {
    std::vector<Loading<Asset<Texture>>> loads;
    // All loads begin before the first is awaited, so they run side by side. Results are stored in
    // the order of the addresses, whichever comes first, because renderers refer to a light map by
    // its index.
    for (const std::string& address : _streamData->lightmaps) {
        loads.push_back(Content::Instance().Load<Texture>(address));
    }
    std::vector<Asset<Texture>> lightMaps;
    for (const auto& loading : loads) {
        if (!loading.Done()) co_await loading;
        lightMaps.push_back(loading.Result());
    }
    if (WorldDrawing* drawing = WorldDrawing::Existing()) drawing->lightMaps = std::move(lightMaps);
}

Routine ZoneStreaming::BeginStream() {
    FollowIngameTime();
    co_await _coInit;
    co_await ChangeStream();
    // With the loop already running, a second StartStream makes just its one change, and the loop
    // goes on from the new place.
    if (!Running()) StartRoutine(_coRunning, UpdateStream());
}

Routine ZoneStreaming::UpdateStream() {
    while (true) {
        // Takes the followed object's present position. The target is passed by value, so it
        // survives being cleared inside the call.
        SetStreamTarget(_streamTarget);
        if (IsChangeGrids()) co_await ChangeStream();
        FollowIngameTime();
        SetActiveDayNightObjects();
        co_await Seconds(StreamInterval);
    }
}

bool ZoneStreaming::IsChangeGrids() const {
    // Measured from the last change, not from the last look, so slow steps add up: after 1.5 and 3
    // nothing happens, at 4.5 a change is due.
    return DistanceXZ(_streamPosition, _lastPosition) >= StreamGridSize;
}

// While it loads, another change may begin elsewhere. Whichever ends, it is the place of the last one that counts.
Routine ZoneStreaming::ChangeStream() {
    // Must be set before loading, since NodesInRange searches around it.
    _lastPosition = _streamPosition;
    co_await LoadResources();
    InstanciateObjects();
    SetActiveDayNightObjects();
}

// What could not be loaded is tried again when the player comes back.
Routine ZoneStreaming::LoadResources() {
    OrderedMap<int32_t, Loading<Asset<Template>>> loads;
    std::set<int32_t> missing;
    for (const KdTreeNode& node : NodesInRange()) {
        int32_t key = node.obj->templateKey;
        // A template that failed is not asked for again while it stays in range. Once a change
        // finds it out of range it drops out of the set, and the next visit loads it anew.
        if (_missingTemplates.contains(key)) {
            missing.insert(key);
        } else if (!_loadedTemplates.Has(key) && !loads.Has(key)) {
            loads.Add(key, Content::Instance().Load<Template>(_streamData->templates[key]));
        }
    }
    _missingTemplates = std::move(missing);
    for (const auto& [key, loading] : loads) {
        if (!loading.Done()) co_await loading;
        if (loading.Result()) {
            // An overlapping change may have added the same template during the wait.
            _loadedTemplates.TryAdd(key, loading.Result());
        } else {
            _missingTemplates.insert(key);
        }
    }
}

void ZoneStreaming::InstanciateObjects() {
    // Objects still in range move back from the former set, missing ones are copied from their
    // template, and what is left over is destroyed. A record whose template has not come yet is
    // skipped until a later change.
    auto former = std::exchange(_instances, {});
    for (const KdTreeNode& node : NodesInRange()) {
        const TemplateTransform& record = *node.obj;
        if (_instances.Has(&record)) continue;
        if (const Ref<SceneObject>* present = former.Find(&record)) {
            _instances.Add(&record, *present);
            former.Remove(&record);
        } else if (const Asset<Template>* source = _loadedTemplates.Find(record.templateKey)) {
            _instances.Add(&record, Instanciate(record, **source));
        }
    }
    for (auto& [record, object] : former) {
        if (object) object->Destroy();
    }
}

Ref<SceneObject> ZoneStreaming::Instanciate(const TemplateTransform& record, const Template& source) {
    Ref<SceneObject> object = SceneObject::Copy(source.Root(), &Object(), record.position, record.rotate);
    // At a scale of 1 the copy keeps the scale of its template.
    if (record.scale != Vector3{1, 1, 1}) object->SetLocalScale(record.scale);
    object->SetLayer(record.layer);
    SetReceiveShadows(*object, true);
    if (record.HasLightMap()) SetLightMap(*object, record);
    AddStaticLightMap(object->FindAll<AdditionalStreamingData>(Search::WithInactive));
    return object;
}

std::vector<KdTreeNode> ZoneStreaming::NodesInRange() const {
    return _objectTree.Search(ToVector2(_lastPosition), _streamRadius);
}

}
