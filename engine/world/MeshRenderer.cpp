#include "engine/world/MeshRenderer.h"

#include <utility>

#include "engine/graphics/Mesh.h"
#include "engine/object/SceneObject.h"

namespace engine {
namespace {

const RegisteredKind<MeshRenderer> registered;

}

void MeshRenderer::SetMesh(Asset<Mesh> mesh) {
    _mesh = std::move(mesh);
    _meshBounds = _mesh ? _mesh->Bounds() : Box();
    _hasMoved = true;
}

Box MeshRenderer::Bounds() {
    if (std::exchange(_hasMoved, false)) _bounds = _meshBounds.Moved(Object().World());
    return _bounds;
}

Matrix MeshRenderer::PlaceNow() const {
    return Object().World();
}

}
