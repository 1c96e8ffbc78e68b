#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/Shader.h"

namespace engine {

class Material;

// The most instances in one draw call, and the most bones of one mesh.
constexpr int MostPlaces = 64;
constexpr int MostBones = 128;

// What sets a surface apart from "World/Lit", in pieces of GLSL. What is left out is as there; what can be done at the
// vertices is cheap.
//
//     const Shader glass = LitSurface("Zone/Glass", {.vertex = "glow += _Ambient * outward.y;"});
struct SurfaceCode {
    // Uniforms, functions, and what the vertices hand on to the pixels: `PASSED vec3 spot;`.
    std::string common;
    // For each vertex: sets what is PASSED, and may move `vec4 point`, which is in world space. `position` is in the
    // model's, `place` leads from there to the world.
    std::string shape;
    // For each vertex: changes `vec4 ownColor`, and `vec3 glow`, the light that it gives by itself. `outward` is its
    // normal.
    std::string vertex;
    // For each pixel: may discard it. `float Speckle()` differs from pixel to pixel, evenly spread from 0 to 1.
    std::string cutout;
    // For each pixel: changes `vec4 seen`, its colour before the fog.
    std::string pixel;
};

// Registers a lit surface. `shape` and `cutout` apply to its shadow, too.
//
// `shape` may read the global `_Seconds` (game time); `vertex` also `_Ambient` and `_SunLight` (amounts of light),
// `_ToSun`, `_FogColor` and `_Eye` (the camera's position); `pixel` the `_FogColor`, `_PixelSize`, where the
// picture's width is 1, and `_Fineness`: 0 where the player wants speed, else 1.
Shader LitSurface(std::string_view name, const SurfaceCode& code, const ShaderValues& defaults = {});

// The source of a vertex shader of the world, which gets the place of its vertex from `mat4 Place()` and has `_ToClip`.
std::string Placed(std::string_view vertexSource);

// Declares `float FogAt(vec4 point)` for a vertex shader: how much of the fog lies before a point of the world.
extern const std::string_view FogFunction;
// A pixel shader for what shines by itself: `_BaseMap` at `vec2 surfacePoint`, in `vec4 ownColor`.
extern const std::string_view UnlitPixel;

// The variants that draw a material: in the picture, and into the shadow map. Much of a world has no texture, but is
// coloured at its vertices alone.
const Shader* ShaderOfSurface(const Material& material, bool isTextured);
const Shader* ShaderOfShadow(const Material& material);
// A transparent surface casts a shadow only if its shader says where.
bool CastsShadow(const Material& material);

// The GPU skinning variant of a shader.
const Shader& OnBones(const Shader& shader);
// The variant that reads a light map, if the material's shader has one.
const Shader& OnLightMap(const Shader& shader);
bool ReadsLightMap(const Material& material);

}
