// What stands between the camera and the player's character is cut open.

#include <algorithm>

#include "client/data/VantaConst.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/camera/CutOutObject.h"
#include "client/player/camera/HideMaterialMgr.h"
#include "client/player/camera/HideObjects.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Physics.h"

namespace vanta {
namespace {

constexpr float CheckInterval = 0.1f;
constexpr Vector3 Chest{0, 1, 0};
// What is so close to the character does not hide it.
constexpr float FreeDistance = 2;

// A streamed prop opens with all that belongs to it, such as its lamps.
SceneObject& WholeOf(SceneObject& hit) {
    ZoneStreaming* zone = ZoneStreaming::Existing();
    for (Ref<SceneObject> object = &hit; zone && object; object = object->Parent()) {
        if (object->Parent().Get() == &zone->Object()) return *object;
    }
    return hit;
}

}

void CameraManager::CheckHideObject() {
    if (!_target || !_hideMaterials->Initalize()) return;
    _cutoutPos = CutOutObject::CutoutPos(*cam, _target->Position() + Chest);
    // A prop may have been streamed away.
    std::erase_if(_hideObjects, [](const Ref<HideObjects>& hidden) { return !hidden; });
    _colCheckDelta += Clock::UnscaledFrameTime();
    if (_colCheckDelta >= CheckInterval) {
        _colCheckDelta = 0;
        std::vector<Ref<HideObjects>> found = FindHideObjects();
        for (const Ref<HideObjects>& hidden : _hideObjects) {
            if (!Contains(found, hidden)) hidden->Hide(false);
        }
        _hideObjects = std::move(found);
    }
    // In every frame, so that the holes stay with the character.
    for (const Ref<HideObjects>& hidden : _hideObjects) hidden->Hide(true);
}

std::vector<Ref<HideObjects>> CameraManager::FindHideObjects() const {
    Vector3 eye = cam->Object().Position();
    Vector3 way = _target->Position() + Chest - eye;
    if (way == Vector3()) return {};
    std::vector<Ref<HideObjects>> found;
    Ray ray{eye, way, std::max(1.0f, way.Length() - FreeDistance)};
    uint32_t layers = Layers::Mask(VantaConst::idxLayerCameraInteraction());
    for (const RayHit& hit : Physics::Instance().SweepSphere(ray, raycastRadius, layers)) {
        SceneObject& object = WholeOf(*hit.object);
        Ref<HideObjects> hidden = object.FindAbove<HideObjects>();
        if (!hidden) {
            hidden = object.Add<HideObjects>();
            hidden->Initalize(*_hideMaterials);
        }
        AddOnce(found, hidden);
    }
    return found;
}

}
