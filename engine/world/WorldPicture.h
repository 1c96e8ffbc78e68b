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

// Draws what a camera sees: shadows first, then solid surfaces, the nearest first, then transparent ones, the farthest
// first.
class WorldPicture {
public:
    // There may be no sun.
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
        // Each is twice as far away as the one before.
        int band;
    };

    void Collect(const Camera& camera, const std::vector<Ref<Renderer>>& renderers);
    void AddParts(Renderer& renderer, float distance, bool isSeen, bool castsShadow);
    void SortParts();
    void SetLight(const Sun* sun);
    void SetFog(const Camera& camera);
    void DrawShadows();
    void DrawParts(const std::vector<Part>& parts, const Shader* (*shaderFor)(const Material& material));

    // Those of the picture that is being drawn.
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
