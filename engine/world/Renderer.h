#pragma once

#include <cstddef>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/graphics/Material.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class Mesh;

// Makes its object seen, with one material for each part of its mesh. A part without a material is not seen.
class Renderer : public Component {
public:
    using Materials = std::vector<Asset<Material>>;

    Materials materials;
    bool castsShadow = true;

    // What this one has other than its materials have it: for all parts, and for a single one, which counts before
    // that.
    ShaderValues overrides;
    ShaderValues& PartOverrides(size_t part);
    bool HasOverrides() const;

    // Whether it, or its shadow, was in a picture of the last frame that was drawn, or has been switched on since.
    bool IsSeen() const;

    // Around all that it shows, in the world.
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

    // None when the part has none.
    const ShaderValues* FindPartOverrides(size_t part) const {
        return part < _partOverrides.size() ? &_partOverrides[part] : nullptr;
    }
    // What is drawn; and then where it stands: as a whole, or bone by bone.
    virtual const Mesh* MeshNow() = 0;
    virtual void AddPlaces(std::vector<Matrix>& places) const = 0;
    virtual bool IsOnBones() const { return false; }

    std::vector<ShaderValues> _partOverrides;
    // Of the frames that are drawn.
    int64_t _seenInFrame = 0;
    bool _isListed = false;
};

}
