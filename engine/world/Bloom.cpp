/*
 * Adds a glow to a picture by shrinking it, keeping what is bright, blurring that over ever
 * smaller textures and adding the result back on top. AddTo runs the passes in a fixed order,
 * since each reads what the one before has written. All of them go through Draw, which covers the
 * target with one triangle and shares one set of shader values. The textures stay from call to
 * call, and are replaced when the screen size or the format changes.
 */
#include "engine/world/Bloom.h"

#include <algorithm>
#include <vector>

#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Shader.h"

namespace engine {
namespace {

constexpr std::string_view EverywhereVertex = R"(
in vec3 position;
out vec2 point;

void main() {
    gl_Position = vec4(position.xy, 0.0, 1.0);
    point = position.xy * 0.5 + 0.5;
}
)";

// Each of the four samples lies between pixels, and is the mean of those around it.
const Shader bright("Bloom/Bright", EverywhereVertex, R"(
uniform sampler2D _MainTex;
uniform vec2 _Pixel;
uniform float _Threshold;
in vec2 point;
out vec4 color;

vec3 Bright(vec2 offset) {
    vec3 light = texture(_MainTex, point + offset * _Pixel).rgb;
    // A flame shines more than it seems to by its luminance, and a red roof less than by its strongest colour.
    float strongest = max(light.r, max(light.g, light.b));
    float brightness = 0.5 * (strongest + dot(light, vec3(0.3, 0.6, 0.1)));
    return light * smoothstep(_Threshold, _Threshold + 0.15, brightness);
}

void main() {
    vec3 sum = Bright(vec2(-1.0, -1.0)) + Bright(vec2(1.0, -1.0)) + Bright(vec2(-1.0, 1.0)) + Bright(vec2(1.0, 1.0));
    color = vec4(0.25 * sum, 1.0);
}
)");

// Serves both ways, down and up. _Pixel is the size of a source pixel, so when the source is the
// smaller texture the four samples lie further apart on the target, and the glow widens.
const Shader spread("Bloom/Spread", EverywhereVertex, R"(
uniform sampler2D _MainTex;
uniform vec2 _Pixel;
in vec2 point;
out vec4 color;

void main() {
    vec4 sum = texture(_MainTex, point - _Pixel) + texture(_MainTex, point + _Pixel) +
               texture(_MainTex, point + vec2(_Pixel.x, -_Pixel.y)) +
               texture(_MainTex, point + vec2(-_Pixel.x, _Pixel.y));
    color = 0.25 * sum;
}
)");

const Shader added("Bloom/Added", EverywhereVertex, R"(
uniform sampler2D _MainTex;
uniform float _Intensity;
in vec2 point;
out vec4 color;

void main() { color = vec4(texture(_MainTex, point).rgb * _Intensity, 1.0); }
)");

}

// One triangle that reaches past the screen: its corners at -1 and 3 cover the whole square from
// -1 to 1. There `point` runs from 0 to 1, and the rest is clipped.
Bloom::Bloom() {
    _everywhere.SetVertices(std::vector<Vertex>{{{-1, -1, 0}}, {{-1, 3, 0}}, {{3, -1, 0}}});
    _everywhere.SetIndices(std::vector<uint32_t>{0, 1, 2});
}

void Bloom::AddTo(RenderTexture* picture, float threshold, float intensity, TextureFormat format) {
    FitToScreen(format);
    _values.SetFloat("_Threshold", threshold);
    _values.SetFloat("_Intensity", intensity);
    GraphicsDevice::Instance().Copy(picture, _half.get());
    // Not added, as the texture still holds the glow of the last call.
    Draw(_half, _glows[0].get(), bright, false);
    for (size_t i = 1; i < _glows.size(); ++i) Draw(_glows[i - 1], _glows[i].get(), spread, false);
    // From the smallest up, each level is added to the next larger one, so _glows[0] ends up with
    // the sum of all levels. In the other order the wide glow of the small ones would not reach
    // it.
    for (size_t i = _glows.size() - 1; i > 0; --i) Draw(_glows[i], _glows[i - 1].get(), spread, true);
    Draw(_glows[0], picture, added, true);
}

// For a screen of 1600 x 900, _half is 800 x 450 and the glows are 200 x 112, 100 x 56 and 50 x
// 28. At least one pixel is kept on each side, so that Draw can divide by the size.
void Bloom::FitToScreen(TextureFormat format) {
    const Screen& screen = Device::Instance().screen;
    auto fit = [&](std::shared_ptr<RenderTexture>& texture, int share) {
        int width = std::max(screen.width / share, 1);
        int height = std::max(screen.height / share, 1);
        if (texture && texture->Width() == width && texture->Height() == height && texture->Format() == format) return;
        texture = std::make_shared<RenderTexture>(width, height, 0, format);
    };
    fit(_half, 2);
    for (size_t i = 0; i < _glows.size(); ++i) fit(_glows[i], 8 << i);
}

void Bloom::Draw(const std::shared_ptr<RenderTexture>& from, RenderTexture* to, const Shader& shader, bool isAdded) {
    GraphicsDevice& device = GraphicsDevice::Instance();
    _values.SetTexture("_MainTex", from);
    _values.SetVector("_Pixel", {1.0f / from->Width(), 1.0f / from->Height(), 0, 0});
    device.Begin({.target = to});
    device.Draw({.mesh = &_everywhere,
                 .shader = &shader,
                 .state = {.blend = isAdded ? Blend::Add : Blend::None, .depthTest = false, .depthWrite = false},
                 .values = {&_values}});
}

}
