#include "engine/world/SkinnedRenderer.h"

#include <algorithm>
#include <utility>

#include "engine/object/SceneObject.h"
#include "engine/world/SkinnedMesh.h"

namespace engine {
namespace {

const RegisteredKind<SkinnedRenderer> registered;

// The upper three rows of a matrix, column by column.
struct BonePlace {
    float m[12];

    explicit BonePlace(const Matrix& matrix) {
        for (int i = 0; i < 12; ++i) m[i] = matrix.m[i / 3][i % 3];
    }
};

Vertex Posed(const SkinnedVertex& vertex, const std::vector<BonePlace>& places) {
    float m[12] = {};
    for (size_t i = 0; i < vertex.bones.size(); ++i) {
        if (vertex.weights[i] == 0) continue;
        float weight = vertex.weights[i] * (1 / 255.0f);
        const BonePlace& place = places[vertex.bones[i]];
        for (int k = 0; k < 12; ++k) m[k] += weight * place.m[k];
    }
    auto turned = [&](Vector3 v) {
        return Vector3{m[0] * v.x + m[3] * v.y + m[6] * v.z, m[1] * v.x + m[4] * v.y + m[7] * v.z,
                       m[2] * v.x + m[5] * v.y + m[8] * v.z};
    };
    return {turned(vertex.position) + Vector3{m[9], m[10], m[11]}, turned(vertex.normal), vertex.uv, vertex.color};
}

}

void SkinnedRenderer::SetMesh(Asset<SkinnedMesh> mesh) {
    _mesh = std::move(mesh);
    _posed = nullptr;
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
        float scale = std::max({place.Direction({1, 0, 0}).Length(), place.Direction({0, 1, 0}).Length(),
                                place.Direction({0, 0, 1}).Length()});
        Vector3 reach = Vector3{scale, scale, scale} * _mesh->Reaches()[i];
        low = Min(low, middle - reach);
        high = Max(high, middle + reach);
    }
    return Box::Between(low, high);
}

const Mesh* SkinnedRenderer::MeshNow() {
    if (!_mesh) return nullptr;
    if (!_posed) MakePosed();
    std::vector<BonePlace> places;
    places.reserve(_mesh->ToBones().size());
    for (size_t i = 0; i < _mesh->ToBones().size(); ++i) places.emplace_back(PlaceOfBone(i) * _mesh->ToBones()[i]);
    std::transform(_mesh->Vertices().begin(), _mesh->Vertices().end(), _posed->Rewrite<Vertex>().begin(),
                   [&](const SkinnedVertex& vertex) { return Posed(vertex, places); });
    return _posed.get();
}

void SkinnedRenderer::MakePosed() {
    _posed = std::make_unique<Mesh>(Mesh::Use::Rewritten);
    _posed->SetVertices(std::vector<Vertex>(_mesh->Vertices().size()));
    _posed->SetIndices(_mesh->Indices());
    _posed->parts = _mesh->parts;
}

}
