#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/graphics/DrawCall.h"

namespace engine {

// Caches the state of the OpenGL ES context to avoid redundant calls. Names are GL object names; 0 is no object.
class GlesContext {
public:
    using Name = uint32_t;
    // For shaders. Every device has at least one more.
    static constexpr int TextureUnits = 15;

    GlesContext();

    void UseProgram(Name program);
    void BindVertexArray(Name array);
    void BindTexture(int unit, Name texture);
    // Binds on a spare unit, for uploads and settings; the textures that shaders sample stay bound.
    void BindTextureForWork(Name texture);
    void BindFramebuffer(Name framebuffer);
    Name Framebuffer() const { return _framebuffer; }
    void SetState(const DrawState& state);
    // Nullopt disables the scissor test.
    void SetScissor(std::optional<PixelArea> area);

    void DeleteProgram(Name program);
    void DeleteVertexArray(Name array);
    void DeleteTexture(Name texture);
    void DeleteFramebuffer(Name framebuffer);

private:
    void ActivateUnit(int unit);

    Name _program = 0;
    Name _vertexArray = 0;
    Name _framebuffer = 0;
    std::array<Name, TextureUnits + 1> _textures{};
    int _textureUnit = 0;
    DrawState _state;
    std::optional<PixelArea> _scissor;
};

}
