#pragma once

#include <array>
#include <memory>

#include "engine/graphics/Mesh.h"
#include "engine/graphics/ShaderValues.h"
#include "engine/graphics/Texture.h"

namespace engine {

class RenderTexture;
class Shader;

// The glow around what is bright. It is worked out on small copies of the picture, each half as large as the last.
class Bloom {
public:
    Bloom();

    // Adds it to a finished picture, or to the screen if that is null. The format has to hold the picture's colours.
    void AddTo(RenderTexture* picture, float threshold, float intensity, TextureFormat format);

private:
    void FitToScreen(TextureFormat format);
    // Draws `from` over all of `to`; with `isAdded` on top of what is there.
    void Draw(const std::shared_ptr<RenderTexture>& from, RenderTexture* to, const Shader& shader, bool isAdded);

    Mesh _everywhere;
    ShaderValues _values;
    std::shared_ptr<RenderTexture> _half;
    std::array<std::shared_ptr<RenderTexture>, 3> _glows;
};

}
