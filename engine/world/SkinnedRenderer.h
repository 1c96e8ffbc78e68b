#pragma once

#include <memory>

#include "engine/graphics/Mesh.h"
#include "engine/world/Renderer.h"

namespace engine {

class SkinnedMesh;

// Shows a surface that follows its bones, which are objects anywhere in the world.
class SkinnedRenderer : public Renderer {
public:
    const Asset<SkinnedMesh>& GetMesh() const { return _mesh; }
    void SetMesh(Asset<SkinnedMesh> mesh);

    // In the order in which the mesh counts them. The root bone stands in for those that are not there.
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
    void MakePosed();
    // The posed surface stands in the world already.
    Matrix PlaceNow() const override { return {}; }
    const Matrix& PlaceOfBone(size_t bone) const;

    Asset<SkinnedMesh> _mesh;
    // None until it is drawn.
    std::unique_ptr<Mesh> _posed;
};

inline bool ReadFieldValue(std::string_view, Asset<SkinnedMesh>&, const FieldReferences&) {
    return false;
}

}
