#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/world/Renderer.h"

namespace vanta {

// A renderer, with its original materials.
struct ModelRenderer {
    Ref<Renderer> renderer;
    Renderer::Materials materials;
};

// What a MaterialFX changes the materials of. A renderer may have been destroyed.
class IMaterialFxRenderTarget {
public:
    virtual ~IMaterialFxRenderTarget() = default;

    virtual const std::vector<ModelRenderer>& GetRenderers() const = 0;
    // Of what it holds.
    virtual std::vector<ModelRenderer> GetAdditionalRenderers() const = 0;
    // Those of all of them.
    virtual void RestoreRenderMaterial() = 0;
};

}
