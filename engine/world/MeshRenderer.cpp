#include "engine/world/MeshRenderer.h"

#include <cmath>
#include <utility>

#include "engine/graphics/Mesh.h"
#include "engine/object/SceneObject.h"

namespace engine {
namespace {

const RegisteredKind<MeshRenderer> registered;

Box Placed(const Box& box, const Matrix& place) {
    Vector3 half = box.size / 2;
    auto reach = [&](int row) {
        return std::abs(place.m[0][row]) * half.x + std::abs(place.m[1][row]) * half.y +
               std::abs(place.m[2][row]) * half.z;
    };
    return {place.Point(box.center), Vector3{reach(0), reach(1), reach(2)} * 2};
}

}

void MeshRenderer::SetMesh(Asset<Mesh> mesh) {
    _mesh = std::move(mesh);
    _meshBounds = _mesh ? _mesh->Bounds() : Box();
    _hasMoved = true;
}

Box MeshRenderer::Bounds() {
    if (std::exchange(_hasMoved, false)) _bounds = Placed(_meshBounds, Object().World());
    return _bounds;
}

Matrix MeshRenderer::PlaceNow() const {
    return Object().World();
}

}
