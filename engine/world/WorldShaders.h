#pragma once

#include "engine/graphics/Shader.h"

namespace engine {

// The most instances in one draw call, and the most bones of one mesh.
constexpr int MostPlaces = 64;
constexpr int MostBones = 128;

// Materials choose "World/Lit" or "World/Unlit" by name. WorldDrawing substitutes the variant that their surface and
// the pass need.
extern const Shader LitShader;
extern const Shader LitCutoutShader;
extern const Shader ShadowShader;
extern const Shader ShadowCutoutShader;

// The GPU skinning variant of a shader.
const Shader& OnBones(const Shader& shader);

}
