#pragma once

#include <deque>
#include <memory>

#include "engine/graphics/DrawCall.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/ShaderValues.h"

namespace engine {

class Material;

// Draws shaders before they are needed, where nobody sees it: drivers compile a shader when it is first drawn, and one
// that renders in software takes a tenth of a second for it. Some compile it anew for each mix of texture formats.
class ShaderPreparation {
public:
    // What a material is on.
    enum class Use { Rigid, LightMapped, Skinned, Particles, Interface };

    // Adds the variants that draw a material, and those for its shadow.
    void Add(const Material& material, Use use);
    // Adds those that draw the interface's texts, alone and beside pictures.
    void AddTexts();
    // Adds those of the post effects.
    void AddPostEffects() { _hasPostEffects = true; }
    // Prepares the next one. False when there is none left.
    bool Next();

private:
    enum class Target { World, Shadow, Screen };
    struct Step {
        const Shader* shader;
        DrawState state;
        std::shared_ptr<const Mesh> mesh;
        Target target;
        ShaderValues values{};
    };

    void AddSurface(const Material& material, Use use);
    // Unless that shader has been added in the same state.
    void AddOnce(const Step& step);
    void DrawPostEffects();

    std::deque<Step> _steps;
    bool _hasPostEffects = false;
    // What the world may be drawn on, beside the screen. Like that one's, their sides are no powers of two: some
    // drivers copy those by a shader of their own.
    std::unique_ptr<RenderTexture> _picture = std::make_unique<RenderTexture>(18, 10, 24);
    std::unique_ptr<RenderTexture> _brightPicture =
        std::make_unique<RenderTexture>(18, 10, 24, TextureFormat::RgbaHalf);
    std::unique_ptr<RenderTexture> _shadowMap = std::make_unique<RenderTexture>(16, 16, 24, TextureFormat::Depth);
};

}
