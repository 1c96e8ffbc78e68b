#pragma once

#include <cstddef>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/graphics/Material.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class Mesh;

// Renders its object, with one material for each part (submesh) of its mesh. A part without a material is not drawn.
class Renderer : public Component {
public:
    using Materials = std::vector<Asset<Material>>;

    Materials materials;
    bool castsShadow = true;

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

    std::vector<ShaderValues> _partOverrides;
    // Counts only the frames that are drawn.
    int64_t _seenInFrame = 0;
    bool _isListed = false;
};

}
