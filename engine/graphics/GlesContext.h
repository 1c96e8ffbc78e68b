#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/graphics/DrawCall.h"

namespace engine {

// What is set in the OpenGL ES context, so that nothing is set twice. Names are those of the library; 0 is none.
class GlesContext {
public:
    using Name = uint32_t;
    // For shaders. Every device has as many, and one more.
    static constexpr int TextureUnits = 15;

    GlesContext();

    void UseProgram(Name program);
    void BindVertexArray(Name array);
    void BindTexture(int unit, Name texture);
    // For what the library does to a texture; those that shaders read stay bound.
    void BindTextureForWork(Name texture);
    void BindFramebuffer(Name framebuffer);
    Name Framebuffer() const { return _framebuffer; }
    void SetState(const DrawState& state);
    // Everything may be drawn on when there is none.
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
