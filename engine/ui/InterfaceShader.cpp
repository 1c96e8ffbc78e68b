/*
 * Assembles pixel shaders that choose among several textures by an index, so that quads with
 * different textures can share a draw. There is a variant for one, two, four and the largest
 * number of textures, and the smallest one that suffices is handed out.
 */
#include "engine/ui/InterfaceShader.h"

#include <string>
#include <vector>

namespace engine {
namespace {

std::string TextureText(int index) {
    return index == 0 ? "_MainTex" : "_Texture" + std::to_string(index);
}

std::string PixelSource(int textures) {
    std::string samplers;
    std::string choice;
    for (int i = 0; i < textures; ++i) {
        samplers += "uniform sampler2D " + TextureText(i) + ";\n";
        // An index that matches no texture leaves the texel white, so that the plain colour shows.
        choice +=
            "if (pixelTexture == " + std::to_string(i) + ".0) texel = texture(" + TextureText(i) + ", pixelUv);\n";
    }
    return samplers + R"(
        in vec2 pixelUv;
        in vec4 pixelColor;
        flat in float pixelTexture;
        out vec4 color;
        void main() {
            vec4 texel = vec4(1.0);
    )" + choice +
           R"(
            color = texel * pixelColor;
        }
    )";
}

const Shader standard("Interface/Standard", InterfaceShader::VertexSource, PixelSource(1));
const Shader two("Interface/Two", InterfaceShader::VertexSource, PixelSource(2));
const Shader four("Interface/Four", InterfaceShader::VertexSource, PixelSource(4));
const Shader eight("Interface/Eight", InterfaceShader::VertexSource, PixelSource(InterfaceShader::MostTextures));

}

const Shader& InterfaceShader::For(int textures) {
    // Numbers in between are rounded up: three textures take the variant for four.
    return textures <= 1 ? standard : textures <= 2 ? two : textures <= 4 ? four : eight;
}

ValueName InterfaceShader::TextureName(int index) {
    static const std::vector<ValueName> names = [] {
        std::vector<ValueName> all;
        for (int i = 0; i < MostTextures; ++i) all.emplace_back(TextureText(i));
        return all;
    }();
    // The index must lie from 0 to below MostTextures, as it is not checked.
    return names[index];
}

}
