/*
 * Turns passes, draw calls, copies and read-backs into OpenGL ES 3 calls. The base class fills in
 * defaults and then calls the overrides here. A draw fetches its shader, textures and mesh through
 * ObjectOf, which creates and uploads them on demand, so uploads can happen in the middle of a
 * pass. Bindings that _context caches are changed through it, and Blit puts back the read binding
 * that it changes directly. A null render texture means the screen: framebuffer 0 or, with bars, a
 * texture that EndFrame copies to the window.
 */
#include "engine/graphics/GlesDevice.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/graphics/GlesObjects.h"
#include "engine/graphics/GlesProgram.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Shader.h"

namespace engine {

GlesDevice::GlesDevice() : _white(Picture(1, 1)), _noShadow(1, 1, 24, TextureFormat::Depth) {
    Device& device = Device::Instance();
    device.graphicsName = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &device.largestTexture);
    std::string_view extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    // The prefix matches both the half-float and the float variant of the extension.
    device.drawsHalfFloats = extensions.find("GL_EXT_color_buffer_") != extensions.npos;
    // Meshes without colours are white.
    glVertexAttrib4f(static_cast<GLuint>(VertexInput::Color), 1, 1, 1, 1);
    // Clears the fallback shadow map to 1, OpenGL's initial clear depth, so that the default
    // less-or-equal comparison passes for depths up to 1.
    Begin({.target = &_noShadow, .clearDepth = true});
}

void GlesDevice::EndFrame() {
    // Without bars the frame went straight into framebuffer 0, so there is nothing to copy.
    if (!ScreenBetweenBars()) return;
    const Screen& screen = Device::Instance().screen;
    GlesContext::Name drawn = FramebufferOf(nullptr);
    _context.BindFramebuffer(0);
    // glClear obeys the scissor, so one left by a draw call would keep parts of the bars from
    // being cleared.
    _context.SetScissor(std::nullopt);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    // With a screen of 1080 x 2000 and bars of 100, the picture fills rows 100 to 2099 of the
    // window.
    Blit(drawn, {0, 0, screen.width, screen.height}, 0, {0, screen.barHeight, screen.width, screen.height});
}

// The Make methods create the GL objects without contents; ObjectOf uploads those afterwards.
// Life() lets an object find out later that the device is gone.
std::unique_ptr<DeviceObject> GlesDevice::Make(const Texture& texture) {
    return std::make_unique<GlesTexture>(Life(), _context, texture);
}
std::unique_ptr<DeviceObject> GlesDevice::Make(const Mesh&) {
    return std::make_unique<GlesMesh>(Life(), _context);
}
std::unique_ptr<DeviceObject> GlesDevice::Make(const Shader& shader) {
    return std::make_unique<GlesProgram>(Life(), _context, shader);
}

// The casts here and below rely on ObjectOf passing the object that Make created for the same kind
// of resource.
void GlesDevice::Upload(const Texture& texture, DeviceObject& object, PixelArea area) {
    static_cast<GlesTexture&>(object).Upload(texture, area);
}
void GlesDevice::UploadVertices(const Mesh& mesh, DeviceObject& object) {
    static_cast<GlesMesh&>(object).UploadVertices(mesh);
}
void GlesDevice::UploadIndices(const Mesh& mesh, DeviceObject& object) {
    static_cast<GlesMesh&>(object).UploadIndices(mesh);
}

// May create the texture and its framebuffer, which changes the bound framebuffer. Look up the
// names first and bind afterwards.
GlesContext::Name GlesDevice::FramebufferOf(const RenderTexture* texture) {
    if (!texture) texture = ScreenBetweenBars();
    return texture ? static_cast<GlesTexture&>(ObjectOf(*texture)).Framebuffer(*texture) : 0;
}

const RenderTexture* GlesDevice::ScreenBetweenBars() {
    const Screen& screen = Device::Instance().screen;
    if (screen.barHeight == 0) {
        _betweenBars.reset();
        return nullptr;
    }
    // A new size needs a new texture, and the old picture is dropped with it. Pointers from
    // earlier calls end here too, so callers ask again each time.
    if (!_betweenBars || _betweenBars->Width() != screen.width || _betweenBars->Height() != screen.height) {
        _betweenBars.emplace(screen.width, screen.height);
    }
    return &*_betweenBars;
}

void GlesDevice::BeginPass(const Pass& pass, PixelArea viewport) {
    if (GLenum error = glGetError()) Log::Error("the graphics device reports error " + std::to_string(error));
    _context.BindFramebuffer(FramebufferOf(pass.target));
    glViewport(viewport.x, viewport.y, viewport.width, viewport.height);
    if (!pass.clearColor && !pass.clearDepth) return;
    // The viewport does not limit glClear, but the scissor does. Without a viewport in the pass
    // the whole target is cleared.
    _context.SetScissor(pass.viewport);
    // glClear leaves the depth buffer alone while depth writes are off, as the last draw call may
    // have left them.
    _context.SetState({.depthWrite = true});
    Color color = pass.clearColor.value_or(Color());
    glClearColor(color.r, color.g, color.b, color.a);
    glClear((pass.clearColor ? GL_COLOR_BUFFER_BIT : 0) | (pass.clearDepth ? GL_DEPTH_BUFFER_BIT : 0));
}

void GlesDevice::DrawMesh(const DrawCall& call) {
    auto& program = static_cast<GlesProgram&>(ObjectOf(*call.shader));
    if (!program.Works()) return;
    _context.SetState(call.state);
    _context.SetScissor(call.scissor);
    // Ordered from weakest to strongest: the shader's defaults, the globals, then the call's own
    // values. Use lets later layers win and skips null ones.
    const ShaderValues* layers[2 + std::tuple_size_v<decltype(call.values)>] = {&call.shader->Defaults(), &globals};
    std::copy(call.values.begin(), call.values.end(), layers + 2);
    program.Use(layers);
    // Use has just filled in the samplers' textures, so this loop must follow it. Shadow samplers
    // compare depths and therefore need a depth texture as their fallback, not the white one.
    for (const GlesProgram::Sampler& sampler : program.Samplers()) {
        const Texture& texture = sampler.texture ? *sampler.texture : sampler.isShadow ? _noShadow : _white;
        static_cast<GlesTexture&>(ObjectOf(texture)).Bind(sampler.unit, texture);
    }
    static_cast<GlesMesh&>(ObjectOf(*call.mesh)).Draw(call.range, call.instances);
}

void GlesDevice::CopyPixels(const RenderTexture* from, const RenderTexture* to) {
    // Both framebuffers are looked up before Blit binds one, since a lookup can change the
    // binding.
    GlesContext::Name source = FramebufferOf(from);
    Blit(source, WholeOf(from), FramebufferOf(to), WholeOf(to));
}

void GlesDevice::Blit(GlesContext::Name from, PixelArea fromArea, GlesContext::Name to, PixelArea toArea) {
    _context.BindFramebuffer(to);
    // Blits obey the scissor of the target as well.
    _context.SetScissor(std::nullopt);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    // Areas of equal size are copied pixel by pixel; only a change of size needs smoothing.
    bool isScaled = fromArea.width != toArea.width || fromArea.height != toArea.height;
    glBlitFramebuffer(fromArea.x, fromArea.y, fromArea.x + fromArea.width, fromArea.y + fromArea.height, toArea.x,
                      toArea.y, toArea.x + toArea.width, toArea.y + toArea.height, GL_COLOR_BUFFER_BIT,
                      isScaled ? GL_LINEAR : GL_NEAREST);
    // The context caches a single framebuffer name, so the read binding must return to the same
    // one as the draw binding.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, to);
}

void GlesDevice::ReadPixels(const RenderTexture* texture, Picture& picture) {
    // Kept so that a pass under way can go on drawing into its target after the read.
    GlesContext::Name before = _context.Framebuffer();
    _context.BindFramebuffer(FramebufferOf(texture));
    if (texture && texture->Format() == TextureFormat::RgbaHalf) {
        // OpenGL ES reads floating-point targets as floats, so the colours take a detour and are
        // converted one by one to the picture's pixel type.
        std::vector<Color> colors(picture.Pixels().size());
        glReadPixels(0, 0, picture.Width(), picture.Height(), GL_RGBA, GL_FLOAT, colors.data());
        std::copy(colors.begin(), colors.end(), picture.Pixels().begin());
    } else {
        glReadPixels(0, 0, picture.Width(), picture.Height(), GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
    }
    _context.BindFramebuffer(before);
}

}
