#pragma once

#include "engine/graphics/Shader.h"

namespace engine {

// What interface elements are drawn with. Materials of elements name "Interface/Standard", or a shader that reads the
// same: `position` in pixels of the screen, to be brought to clip space by `_PixelsToClip`, `uv` of the texture
// `_MainTex`, and `color`.
class InterfaceShader {
public:
    // The shader chooses among so many textures.
    static constexpr int MostTextures = 8;

    // One that can show so many; the fewer, the faster.
    static const Shader& For(int textures);
    // Of the first, second... texture.
    static ValueName TextureName(int index);
};

}
