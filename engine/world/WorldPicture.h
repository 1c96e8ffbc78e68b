#pragma once

#include <vector>

#include "engine/graphics/DrawCall.h"
#include "engine/graphics/ShaderValues.h"
#include "engine/object/Ref.h"
#include "engine/world/ShadowMap.h"

namespace engine {

class Camera;
class Frustum;
class Material;
class Renderer;
class Sun;

// Draws what one camera sees: shadows first, then solid surfaces, then transparent ones from the farthest on.
class WorldPicture {
public:
    void Draw(const Camera& camera, const Sun* sun, const std::vector<Ref<Renderer>>& renderers);

private:
    // One part of a mesh that is to be drawn.
    struct Part {
        Renderer* renderer;
        size_t number;
        const Mesh* mesh;
        IndexRange range;
        const Material* material;
        float distance;
    };
    using Parts = std::vector<Part>;

    void Collect(const Camera& camera, bool hasShadows, const std::vector<Ref<Renderer>>& renderers);
    void SetLight(const Camera& camera, const Sun* sun);
    void SetFog(const Camera& camera);
    void DrawShadows();
    void DrawParts(const Parts& parts, const Shader* shader = nullptr);

    ShadowMap _shadows;
    Parts _solid;
    Parts _transparent;
    Parts _shadowed;
    std::vector<Matrix> _places;
    ShaderValues _placed;
};

}
