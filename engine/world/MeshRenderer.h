#pragma once

#include "engine/world/Renderer.h"

namespace engine {

// Renders a rigid mesh.
class MeshRenderer : public Renderer {
public:
    const Asset<Mesh>& GetMesh() const { return _mesh; }
    void SetMesh(Asset<Mesh> mesh);

    Box Bounds() override;

    template <class Visitor>
    static void Members(Visitor&& member) {
        Renderer::Members(member);
        member("mesh", &MeshRenderer::GetMesh, &MeshRenderer::SetMesh);
    }

protected:
    void OnMoved() override { _hasMoved = true; }

private:
    const Mesh* MeshNow() override { return _mesh.get(); }
    void AddPlaces(std::vector<Matrix>& places) const override;

    Asset<Mesh> _mesh;
    Box _bounds;
    bool _hasMoved = true;
};

// Code and model files set it, and it is copied with the component.
inline bool ReadFieldValue(std::string_view, Asset<Mesh>&, const FieldReferences&) {
    return false;
}

}
