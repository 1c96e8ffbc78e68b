#pragma once

#include <cstddef>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/content/Asset.h"
#include "engine/graphics/Material.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class Mesh;
class ParticleMesh;

DECLARE_ENUM(SortingLayer, int32_t, Background = -1, Default = 0, Foreground = 1);

// Renders its object, with one material for each part (submesh) of its mesh. A part without a material is not drawn.
class Renderer : public Component {
public:
    using Materials = std::vector<Asset<Material>>;

    Materials materials;
    bool castsShadow = true;
    // Only its shadow is seen.
    bool isShadowOnly = false;
    bool receivesShadows = true;

    // Transparent surfaces are drawn from the lowest layer to the highest, within one by their order, and only then
    // from far to near.
    SortingLayer sortingLayer = SortingLayer::Default;
    int sortingOrder = 0;

    // Its baked light, an index into the light maps of WorldDrawing; -1 for none. Of the map it uses the part that
    // begins at `z,w` and has the size `x,y`.
    int lightMap = -1;
    Vector4 lightMapPart{1, 1, 0, 0};

    // Per-renderer overrides of the materials' values: for all parts, and for a single one, which takes precedence.
    ShaderValues overrides;
    ShaderValues& PartOverrides(size_t part);
    bool HasOverrides() const;

    // Whether it, or its shadow, was visible to a camera in the last frame that was drawn, or has been enabled since.
    bool IsSeen() const;

    // Its bounding box in world space.
    virtual Box Bounds() = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("materials", &Renderer::materials);
        member("castsShadow", &Renderer::castsShadow);
        member("isShadowOnly", &Renderer::isShadowOnly);
        member("receivesShadows", &Renderer::receivesShadows);
        member("sortingLayer", &Renderer::sortingLayer);
        member("sortingOrder", &Renderer::sortingOrder);
        member("lightMap", &Renderer::lightMap);
        member("lightMapPart", &Renderer::lightMapPart);
    }

protected:
    void OnEnabled() override;

private:
    friend class WorldDrawing;
    friend class WorldPicture;

    void MarkSeen();

    // Null when the part has none.
    const ShaderValues* FindPartOverrides(size_t part) const {
        return part < _partOverrides.size() ? &_partOverrides[part] : nullptr;
    }
    // The mesh to draw, and its world matrices: one for a rigid mesh, or one per bone.
    virtual const Mesh* MeshNow() = 0;
    virtual void AddPlaces(std::vector<Matrix>& places) const = 0;
    virtual bool IsOnBones() const { return false; }
    // One of particles has no mesh of its own, but adds to that of the draw call.
    virtual bool IsOfParticles() const { return false; }
    virtual void AddParticles(ParticleMesh& /*mesh*/) {}

    std::vector<ShaderValues> _partOverrides;
    // Counts only the frames that are drawn.
    int64_t _seenInFrame = 0;
    bool _isListed = false;
};

}
