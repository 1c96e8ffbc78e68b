/*
 * Cuts holes into walls by giving their renderers values for the shader. In each frame a ray runs
 * from the camera to targetObject, and each wall it hits gets the hole's centre, which CutoutPos
 * works out, along with a fixed size and soft edge.
 */
#include "client/player/camera/CutOutObject.h"

#include <algorithm>

#include "engine/object/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/world/Renderer.h"

namespace vanta {

REGISTER_KIND(CutOutObject);

// Height is turned into a share of the width, so that a hole is round on any screen: at 1920 by
// 1080, a y of 0.5 becomes 0.28. The limit of 1 prevents a division by zero.
Vector3 CutOutObject::CutoutPos(const Camera& camera, Vector3 point) {
    Vector3 place = camera.WorldToViewport(point);
    Vector2 screen = camera.Size();
    return {place.x, place.y * screen.y / std::max(screen.x, 1.0f), place.z};
}

void CutOutObject::OnCreated() {
    _mainCamera = Object().Get<Camera>();
}

void CutOutObject::OnFrame() {
    if (!_mainCamera || !targetObject) return;
    Vector3 center = CutoutPos(*_mainCamera, targetObject->Position());
    Vector3 way = targetObject->Position() - Object().Position();
    // Without a distance the ray would have no direction.
    if (way == Vector3()) return;
    for (const RayHit& hit : Physics::Instance().AllHits({Object().Position(), way, way.Length()}, wallMask.bits)) {
        Ref<Renderer> wall = hit.object->Get<Renderer>();
        if (!wall) continue;
        wall->overrides.SetVector("_CutoutPos", {center.x, center.y, 0, 0});
        wall->overrides.SetFloat("_CutoutSize", 0.2f);
        wall->overrides.SetFloat("_FalloffSize", 0.1f);
    }
}

}
