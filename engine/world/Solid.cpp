#include "engine/world/Solid.h"

#include <map>
#include <memory>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/MeshCollider.h"
#include "engine/world/MeshRenderer.h"

namespace engine {

REGISTER_KIND(Solid);

namespace {

std::shared_ptr<const CollisionMesh> MakeForm(const Mesh& mesh) {
    std::vector<Vector3> vertices(mesh.VertexCount());
    for (size_t i = 0; i < vertices.size(); ++i) vertices[i] = mesh.Position(static_cast<int>(i));
    return std::make_shared<CollisionMesh>(vertices,
                                           std::vector<int32_t>(mesh.Indices().begin(), mesh.Indices().end()));
}

// All that show one mesh share its form, which is kept for as long as the mesh is.
std::shared_ptr<const CollisionMesh> FormOf(const Asset<Mesh>& mesh) {
    static std::map<std::weak_ptr<Mesh>, std::shared_ptr<const CollisionMesh>, std::owner_less<>> forms;
    auto found = forms.find(mesh);
    if (found == forms.end()) {
        std::erase_if(forms, [](auto& form) { return form.first.expired(); });
        found = forms.emplace(mesh, MakeForm(*mesh)).first;
    }
    return found->second;
}

}

void Solid::OnCreated() {
    for (const Ref<MeshRenderer>& shown : Object().FindAll<MeshRenderer>(Search::WithInactive)) {
        // A copy of something that lives brings its colliders with it.
        if (shown->GetMesh()) shown->Object().GetOrAdd<MeshCollider>()->SetMesh(FormOf(shown->GetMesh()));
    }
}

}
