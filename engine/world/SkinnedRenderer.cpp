/*
 * Works out the bounds and the skinning matrices of a mesh from where its bones are now. MeshNow
 * has to be called before AddPlaces, which hands out the matrices that it stored.
 */
#include "engine/world/SkinnedRenderer.h"

#include <algorithm>

#include "engine/object/SceneObject.h"
#include "engine/world/SkinnedMesh.h"

namespace engine {

REGISTER_KIND(SkinnedRenderer);

namespace {

float LargestScale(const Matrix& place) {
    auto square = [](const float* axis) { return axis[0] * axis[0] + axis[1] * axis[1] + axis[2] * axis[2]; };
    return std::sqrt(std::max({square(place.m[0]), square(place.m[1]), square(place.m[2])}));
}

}

const Matrix& SkinnedRenderer::PlaceOfBone(size_t bone) const {
    const SceneObject* object = bone < bones.size() ? bones[bone].Get() : nullptr;
    if (!object) object = rootBone.Get();
    return object ? object->World() : Object().World();
}

Box SkinnedRenderer::Bounds() {
    if (!_mesh || _mesh->ToBones().empty()) return {};
    Vector3 low{INFINITY, INFINITY, INFINITY};
    Vector3 high = -low;
    for (size_t i = 0; i < _mesh->ToBones().size(); ++i) {
        const Matrix& place = PlaceOfBone(i);
        Vector3 middle = place.Position();
        float scale = LargestScale(place);
        // A bone with a reach of 0.5 and a largest scale of 2 adds a box that extends 1 to each
        // side, however the bone is turned.
        Vector3 reach = Vector3{scale, scale, scale} * _mesh->Reaches()[i];
        low = Min(low, middle - reach);
        high = Max(high, middle + reach);
    }
    return Box::Between(low, high);
}

const Mesh* SkinnedRenderer::MeshNow() {
    if (!_mesh) return nullptr;
    _pose.resize(_mesh->ToBones().size());
    // Read from right to left: from the bind pose into the bone's space, then to where the bone is
    // now.
    for (size_t i = 0; i < _pose.size(); ++i) _pose[i] = PlaceOfBone(i) * _mesh->ToBones()[i];
    return _mesh.get();
}

}
