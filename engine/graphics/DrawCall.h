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
// Which side of the triangles is left out.
DECLARE_ENUM(Cull, uint8_t, None, Back, Front);

struct DrawState {
    Blend blend = Blend::None;
    bool depthTest = true;
    bool depthWrite = true;
    Cull cull = Cull::Back;

    constexpr bool operator==(const DrawState&) const = default;
};

// One mesh, or a part of it, drawn with one shader.
struct DrawCall {
    const Mesh* mesh = nullptr;
    // The whole mesh when it is empty.
    IndexRange range;
    // How many times; the shader tells them apart by gl_InstanceID.
    int instances = 1;
    const Shader* shader = nullptr;
    DrawState state;
    // Nothing is drawn outside of it.
    std::optional<PixelArea> scissor;
    // What the shader reads. Of two that have a value the later one counts. Below them lie the values that hold for all
    // that is drawn, and the shader's own defaults.
    std::array<const ShaderValues*, 4> values{};
};

// Where the draw calls that follow go, and what is there before them.
struct Pass {
    // The screen when there is none.
    RenderTexture* target = nullptr;
    // The whole target when there is none.
    std::optional<PixelArea> viewport;
    std::optional<Color> clearColor;
    bool clearDepth = false;
};

}
