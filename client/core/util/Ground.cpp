/*
 * Finds the ground at a point's x and z by casting a ray down through the whole height. Callers
 * get either the hit or, with isFound false, their own point and an upward normal. While scenes
 * are loading, the hits are also sorted out by the scene they belong to.
 */
#include "client/core/util/Ground.h"

#include "client/core/Neighbours.h"
#include "client/data/VantaConst.h"
#include "engine/base/Layers.h"
#include "engine/base/Lists.h"
#include "engine/object/Scene.h"
#include "engine/physics/Physics.h"

namespace vanta::TroskUtil {
namespace {

// The point's own height plays no part, so two points one above the other get the same ground.
Ray Downward(Vector3 position) {
    return {{position.x, 1000, position.z}, {0, -1, 0}, 2000};
}

Ground GroundOfActiveScene(Vector3 position) {
    std::vector<RayHit> hits = Physics::Instance().AllHits(Downward(position), MovableGround());
    Scene& active = Scenes::Active();
    // The program's own scenes have no address, and no ground of their own.
    bool anyCounts = hits.size() < 2 || active.Address().empty();
    // A single hit counts whatever scene it is in. With two or more, those of other scenes are
    // passed over, and if none is left no ground is found.
    for (const RayHit& hit : hits) {
        if (anyCounts || hit.object->GetScene().Get() == &active) return {true, hit.point, hit.normal};
    }
    return {false, position};
}

}

uint32_t MovableGround() {
    // Worked out at the first call and kept from then on.
    static const uint32_t mask = Layers::Mask(VantaConst::idxLayerMovableGround());
    return mask;
}

Ground GetGroundToWalkOn(Vector3 position) {
    return GameScenes::Get().IsInLoadingSequence() ? GroundOfActiveScene(position) : GetGround(position);
}

Vector3 GetGroundPosition(Vector3 position) {
    return GetGroundToWalkOn(position).position;
}

Vector3 GetGroundPosition(Vector3 position, uint32_t layermask) {
    return GetGround(position, layermask).position;
}

Vector3 GetGroundPositionActiveScene(Vector3 position) {
    return GroundOfActiveScene(position).position;
}

Ground GetGround(Vector3 position, uint32_t layermask) {
    std::optional<RayHit> hit = Physics::Instance().FirstHit(Downward(position), layermask);
    return hit ? Ground{true, hit->point, hit->normal} : Ground{false, position};
}

Ground GetGround(Vector3 position, uint32_t layermask, std::span<const Ref<SceneObject>> except) {
    // Needs the list of hits, since a search for the first one alone would end at an object that
    // is to be ignored.
    for (const RayHit& hit : Physics::Instance().AllHits(Downward(position), layermask)) {
        if (!Contains(except, hit.object)) return {true, hit.point, hit.normal};
    }
    return {false, position};
}

}
