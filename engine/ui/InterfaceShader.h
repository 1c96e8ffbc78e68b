#pragma once

#include <string_view>

#include "engine/graphics/Shader.h"

namespace engine {

// What interface elements are drawn with. Materials of elements name "Interface/Standard", or a shader that reads the
// same: `position` in pixels of the screen, to be brought to clip space by `_PixelsToClip`, `uv` of the texture
// `_MainTex`, and `color`.
class InterfaceShader {
public:
    // The shader chooses among so many textures.
    static constexpr int MostTextures = 8;
    // For shaders that only colour the pixels in another way.
    static constexpr std::string_view VertexSource = R"(
    uniform vec2 _PixelsToClip;
    in vec3 position;
    in vec2 uv;
    in vec4 color;
    out vec2 pixelUv;
    out vec4 pixelColor;
    flat out float pixelTexture;
    void main() {
        pixelUv = uv;
        pixelColor = color;
        pixelTexture = position.z;
        gl_Position = vec4(position.xy * _PixelsToClip - 1.0, 0.0, 1.0);
    }
)";

    // One that can show so many; the fewer, the faster.
    static const Shader& For(int textures);
    // Of the first, second... texture.
    static ValueName TextureName(int index);
};

}
