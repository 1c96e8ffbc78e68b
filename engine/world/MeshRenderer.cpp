/*
 * Places one rigid mesh at its object's world matrix, and keeps its world bounds until the mesh is
 * set or the object moves.
 */
#include "engine/world/MeshRenderer.h"

#include <utility>

#include "engine/graphics/Mesh.h"
#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(MeshRenderer);

void MeshRenderer::SetMesh(Asset<Mesh> mesh) {
    _mesh = std::move(mesh);
    _hasMoved = true;
}

Box MeshRenderer::Bounds() {
    if (std::exchange(_hasMoved, false)) _bounds = _mesh ? _mesh->Bounds().Moved(Object().World()) : Box();
    return _bounds;
}

void MeshRenderer::AddPlaces(std::vector<Matrix>& places) const {
    places.push_back(Object().World());
}

}
