#pragma once

#include "engine/graphics/Shader.h"

namespace engine {

// How many copies of a mesh can be drawn at once, and on how many bones one can hang.
constexpr int MostPlaces = 64;
constexpr int MostBones = 128;

// Materials choose "World/Lit" or "World/Unlit" by name. What their surface and the pass ask for besides, the drawing
// of the world puts in their place.
extern const Shader LitShader;
extern const Shader LitCutoutShader;
extern const Shader ShadowShader;
extern const Shader ShadowCutoutShader;

// The same shader for a mesh that hangs on bones.
const Shader& OnBones(const Shader& shader);

}
