#pragma once

#include <array>
#include <string_view>

#include "engine/graphics/DrawCall.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Vertex.h"

namespace engine {

// The shader of UI elements. Materials of elements name "Interface/Standard", or a shader with the same inputs:
// `position` in screen pixels, transformed to clip space by `_PixelsToClip`, `uv` of the texture `_MainTex`, and
// `color`.
class InterfaceShader {
public:
    // The most textures that one draw call can use.
    static constexpr int MostTextures = 8;
    static constexpr DrawState State{
        .blend = Blend::Alpha, .depthTest = false, .depthWrite = false, .cull = Cull::None};

    struct Vertex {
        Vector2 position;
        // Which of the draw call's textures: pictures count up from 0, pages of glyphs down from -1. MostTextures is
        // none. `_FirstPicture` is the number of pages, which come first in the shader.
        float texture;
        Vector2 uv;
        ColorBytes color;

        static constexpr std::array Parts = {VertexPart{VertexInput::Position, VertexFormat::Float3},
                                             VertexPart{VertexInput::Uv, VertexFormat::Float2},
                                             VertexPart{VertexInput::Color, VertexFormat::Shares4}};
    };

    // For shaders that replace only the fragment stage.
    static constexpr std::string_view VertexSource = R"(
    uniform vec2 _PixelsToClip;
    uniform float _FirstPicture;
    in vec3 position;
    in vec2 uv;
    in vec4 color;
    out vec2 pixelUv;
    out vec4 pixelColor;
    flat out float pixelTexture;
    void main() {
        pixelUv = uv;
        pixelColor = color;
        pixelTexture = position.z + _FirstPicture;
        gl_Position = vec4(position.xy * _PixelsToClip - 1.0, 0.0, 1.0);
    }
)";

    // The variant for this many textures; the fewer, the faster.
    static const Shader& For(int textures);
    // The uniform name of the first, second... texture.
    static ValueName TextureName(int index);
};

}
