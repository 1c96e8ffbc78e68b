#pragma once

#include <memory>

#include "engine/graphics/Mesh.h"
#include "engine/world/Renderer.h"

namespace engine {

class SkinnedMesh;

// Renders a skinned mesh. Its bones are objects anywhere in the world.
class SkinnedRenderer : public Renderer {
public:
    const Asset<SkinnedMesh>& GetMesh() const { return _mesh; }
    void SetMesh(Asset<SkinnedMesh> mesh) { _mesh = std::move(mesh); }

    // In the order of the mesh's bone indices. The root bone stands in for missing ones.
    std::vector<Ref<SceneObject>> bones;
    Ref<SceneObject> rootBone;

    Box Bounds() override;

    template <class Visitor>
    static void Members(Visitor&& member) {
        Renderer::Members(member);
        member("mesh", &SkinnedRenderer::GetMesh, &SkinnedRenderer::SetMesh);
        member("bones", &SkinnedRenderer::bones);
        member("rootBone", &SkinnedRenderer::rootBone);
    }

private:
    const Mesh* MeshNow() override;
    void AddPlaces(std::vector<Matrix>& places) const override {
        places.insert(places.end(), _pose.begin(), _pose.end());
    }
    bool IsOnBones() const override { return true; }
    const Matrix& PlaceOfBone(size_t bone) const;

    Asset<SkinnedMesh> _mesh;
    // The skinning matrices, from bind pose to world space, for the frame that is being drawn.
    std::vector<Matrix> _pose;
};

inline bool ReadFieldValue(std::string_view, Asset<SkinnedMesh>&, const FieldReferences&) {
    return false;
}

}
