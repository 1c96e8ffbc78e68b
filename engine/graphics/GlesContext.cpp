/*
 * Keeps a copy of the OpenGL ES state and calls the library only where something differs from it.
 * This works only while all changes to this state go through here: a direct call would leave the
 * copy wrong, and a later change would be skipped. Each delete method also clears the copy, so
 * that a new object with a reused name is bound again.
 */
#include "engine/graphics/GlesContext.h"

#include <algorithm>
#include <utility>

#include <GLES3/gl3.h>

namespace engine {
namespace {

void Switch(GLenum what, bool on) {
    if (on) {
        glEnable(what);
    } else {
        glDisable(what);
    }
}

}

// These are the values a fresh context starts with, colour writes included. If they differed from
// it, the first SetState would leave out calls that are needed.
GlesContext::GlesContext() : _state{.blend = Blend::None, .depthTest = false, .depthWrite = true, .cull = Cull::None} {
    glFrontFace(GL_CW);
    glDepthFunc(GL_LEQUAL);
    // Rows of pixels come without padding. By default each would have to start at a multiple of 4
    // bytes, which a row of three one-byte pixels breaks.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
}

void GlesContext::UseProgram(Name program) {
    if (std::exchange(_program, program) != program) glUseProgram(program);
}

void GlesContext::BindVertexArray(Name array) {
    if (std::exchange(_vertexArray, array) != array) glBindVertexArray(array);
}

void GlesContext::BindTexture(int unit, Name texture) {
    if (_textures.at(unit) == texture) return;
    ActivateUnit(unit);
    glBindTexture(GL_TEXTURE_2D, texture);
    _textures[unit] = texture;
}

void GlesContext::BindTextureForWork(Name texture) {
    // Uses the unit after those for drawing, so that work on a texture does not disturb what the
    // draw calls have bound.
    BindTexture(TextureUnits, texture);
    // BindTexture returns early if the texture is bound already, perhaps with another unit active;
    // the work that follows needs this one.
    ActivateUnit(TextureUnits);
}

void GlesContext::ActivateUnit(int unit) {
    if (std::exchange(_textureUnit, unit) != unit) glActiveTexture(GL_TEXTURE0 + unit);
}

void GlesContext::BindFramebuffer(Name framebuffer) {
    if (std::exchange(_framebuffer, framebuffer) != framebuffer) glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
}

void GlesContext::SetState(const DrawState& state) {
    if (_state == state) return;
    if (_state.blend != state.blend) {
        Switch(GL_BLEND, state.blend != Blend::None);
        // What is drawn on something solid leaves it solid.
        GLenum below = state.blend == Blend::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
        // Alpha has its own factors: 0.5 drawn over 1 gives 0.5 + 1 * (1 - 0.5) = 1. With the
        // colour's factors it would be 0.75.
        glBlendFuncSeparate(GL_SRC_ALPHA, below, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
    if (_state.depthTest != state.depthTest) Switch(GL_DEPTH_TEST, state.depthTest);
    if (_state.depthWrite != state.depthWrite) glDepthMask(state.depthWrite);
    if (_state.colorWrite != state.colorWrite) {
        glColorMask(state.colorWrite, state.colorWrite, state.colorWrite, state.colorWrite);
    }
    if (_state.cull != state.cull) {
        Switch(GL_CULL_FACE, state.cull != Cull::None);
        glCullFace(state.cull == Cull::Front ? GL_FRONT : GL_BACK);
    }
    _state = state;
}

void GlesContext::SetScissor(std::optional<PixelArea> area) {
    if (_scissor == area) return;
    // The test is switched only when a scissor appears or disappears; going from one area to
    // another just moves it.
    if (_scissor.has_value() != area.has_value()) Switch(GL_SCISSOR_TEST, area.has_value());
    // A negative size would be an error in OpenGL and leave the old area in force. At 0 nothing is
    // drawn.
    if (area) glScissor(area->x, area->y, std::max(area->width, 0), std::max(area->height, 0));
    _scissor = area;
}

// The library forgets by itself what is deleted while it is bound, and may give its name to the next one.

void GlesContext::DeleteProgram(Name program) {
    // A program in use would only be marked for deletion and live on until another replaces it, so
    // it is released first.
    if (_program == program) UseProgram(0);
    glDeleteProgram(program);
}

void GlesContext::DeleteVertexArray(Name array) {
    if (_vertexArray == array) _vertexArray = 0;
    glDeleteVertexArrays(1, &array);
}

void GlesContext::DeleteTexture(Name texture) {
    // A texture may be bound to several units, and deleting it unbinds it from all of them.
    for (Name& bound : _textures) {
        if (bound == texture) bound = 0;
    }
    glDeleteTextures(1, &texture);
}

void GlesContext::DeleteFramebuffer(Name framebuffer) {
    if (_framebuffer == framebuffer) _framebuffer = 0;
    glDeleteFramebuffers(1, &framebuffer);
}

}
