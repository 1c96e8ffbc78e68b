#pragma once

#include <vector>

#include "engine/graphics/DrawCall.h"
#include "engine/graphics/ShaderValues.h"
#include "engine/object/Ref.h"
#include "engine/world/ShadowMap.h"

namespace engine {

class Camera;
class Material;
class Renderer;
class Sun;

// Renders one camera's view: shadows first, then opaque surfaces front to back, then transparent ones back to front.
class WorldPicture {
public:
    // `sun` may be null.
    void Draw(const Camera& camera, const Sun* sun, const std::vector<Ref<Renderer>>& renderers);

private:
    // A part of a mesh that is to be drawn.
    struct Part {
        Renderer* renderer;
        size_t number;
        const Mesh* mesh;
        IndexRange range;
        const Material* material;
        bool isMirrored;
        float distance;
        // The distance band: each is twice as far away as the one before.
        int band;
    };

    void Collect(const Camera& camera, const std::vector<Ref<Renderer>>& renderers);
    void AddParts(Renderer& renderer, float distance, bool isSeen, bool castsShadow);
    void SortParts();
    void SetLight(const Sun* sun);
    void SetFog(const Camera& camera);
    void DrawShadows();
    void DrawParts(const std::vector<Part>& parts, const Shader* (*shaderFor)(const Material& material));

    // The state of the view that is being rendered.
    bool _hasShadows = false;
    ShadowMap _shadows;
    Matrix _toClip;
    std::vector<Part> _solid;
    std::vector<Part> _transparent;
    std::vector<Part> _shadowed;
    std::vector<Matrix> _places;
    ShaderValues _placeValues;
};

}
