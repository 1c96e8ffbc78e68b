/*
 * Builds a collision mesh for each rendered mesh and, when the component is created, hands it to a
 * collider on the object that renders it.
 */
#include "engine/world/Solid.h"

#include <memory>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/MeshCollider.h"
#include "engine/world/MeshRenderer.h"

namespace engine {

REGISTER_KIND(Solid);

void Solid::Prepare(Mesh& mesh) {
    // Renderers that share a mesh also share its collision mesh, and one that was prepared earlier
    // costs nothing here.
    if (mesh.solid) return;
    std::vector<Vector3> vertices(mesh.VertexCount());
    for (size_t i = 0; i < vertices.size(); ++i) vertices[i] = mesh.Position(static_cast<int>(i));
    mesh.solid =
        std::make_shared<CollisionMesh>(vertices, std::vector<int32_t>(mesh.Indices().begin(), mesh.Indices().end()));
}

void Solid::OnCreated() {
    for (const Ref<MeshRenderer>& shown : Object().FindAll<MeshRenderer>(Search::WithInactive)) {
        const Asset<Mesh>& mesh = shown->GetMesh();
        if (!mesh) continue;
        Prepare(*mesh);
        // A copy of something that lives brings its colliders with it.
        shown->Object().GetOrAdd<MeshCollider>()->SetMesh(mesh->solid);
    }
}

}
