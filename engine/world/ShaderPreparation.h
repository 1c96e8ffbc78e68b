#pragma once

#include <deque>
#include <memory>

#include "engine/graphics/DrawCall.h"
#include "engine/graphics/RenderTexture.h"

namespace engine {

class Material;

// Draws shaders before they are needed, where nobody sees it: drivers compile a shader when it is first drawn, and one
// that renders in software takes a tenth of a second for it.
class ShaderPreparation {
public:
    // What a surface is on.
    enum class Use { Rigid, LightMapped, Skinned };

    // Adds the variants that draw a material, with and without a texture, and those for its shadow.
    void Add(const Material& material, Use use);
    // Adds those of the post effects.
    void AddPostEffects() { _hasPostEffects = true; }
    // Prepares the next one. False when there is none left.
    bool Next();

private:
    struct Step {
        const Shader* shader;
        DrawState state;
        std::shared_ptr<const Mesh> mesh;
        bool isShadow;
    };

    void Add(const Step& step);
    void DrawPostEffects();

    std::deque<Step> _steps;
    bool _hasPostEffects = false;
    // What the world may be drawn on, beside the screen.
    std::unique_ptr<RenderTexture> _picture = std::make_unique<RenderTexture>(16, 16, 24);
    std::unique_ptr<RenderTexture> _brightPicture =
        std::make_unique<RenderTexture>(16, 16, 24, TextureFormat::RgbaHalf);
    std::unique_ptr<RenderTexture> _shadowMap = std::make_unique<RenderTexture>(16, 16, 24, TextureFormat::Depth);
};

}
