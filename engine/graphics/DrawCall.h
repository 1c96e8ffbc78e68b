#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/PixelArea.h"

namespace engine {

class RenderTexture;
class Shader;
class ShaderValues;

enum class Blend : uint8_t { None, Alpha, Add };
// Which faces are culled.
DECLARE_ENUM(Cull, uint8_t, None, Back, Front);

struct DrawState {
    Blend blend = Blend::None;
    bool depthTest = true;
    bool depthWrite = true;
    bool colorWrite = true;
    Cull cull = Cull::Back;

    constexpr bool operator==(const DrawState&) const = default;
};

// One mesh, or a part of it, drawn with one shader.
struct DrawCall {
    const Mesh* mesh = nullptr;
    // The whole mesh when it is empty.
    IndexRange range;
    // The number of instances; the shader tells them apart by gl_InstanceID.
    int instances = 1;
    const Shader* shader = nullptr;
    DrawState state;
    // Nothing is drawn outside of it.
    std::optional<PixelArea> scissor;
    // The shader's uniforms. Where two have a value, the later one wins. The fallbacks are the global values, then the
    // shader's own defaults.
    std::array<const ShaderValues*, 4> values{};
};

// A render pass: the target of the draw calls that follow, and how it is cleared.
struct Pass {
    // Null for the screen.
    RenderTexture* target = nullptr;
    // Nullopt for the whole target.
    std::optional<PixelArea> viewport;
    std::optional<Color> clearColor;
    bool clearDepth = false;
};

}
