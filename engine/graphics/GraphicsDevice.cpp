/*
 * Does the part of rendering that does not depend on the graphics API: it fills in defaults,
 * counts the costs and keeps GPU-side objects in step with their resources. Begin, Draw, Copy and
 * the reads end in virtual calls that the device implements. That device calls ObjectOf whenever
 * it needs an object, which creates a missing one, uploads what changed and clears the change
 * marks.
 */
#include "engine/graphics/GraphicsDevice.h"

#include <utility>

#include "engine/device/Device.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Shader.h"
#include "engine/object/FrameLoop.h"

namespace engine {

// The integer is never read; only the lifetime of its shared pointer matters. The subscription
// resets the counts at each drawing phase.
GraphicsDevice::GraphicsDevice()
    : _life(std::make_shared<int>()), _drawing(FrameLoop::At(Phase::Drawing).Subscribe([this] { BeginFrame(); })) {}

GraphicsDevice::~GraphicsDevice() = default;

void GraphicsDevice::BeginFrame() {
    _counts = {};
}

void GraphicsDevice::Begin(const Pass& pass) {
    ++_counts.passes;
    BeginPass(pass, pass.viewport.value_or(WholeOf(pass.target)));
}

void GraphicsDevice::Draw(const DrawCall& call) {
    DrawCall whole = call;
    // A default range stands for the whole mesh. It is filled in on a copy, as the caller's draw
    // call is constant.
    if (whole.range == IndexRange()) whole.range = {0, call.mesh->IndexCount()};
    if (whole.range.count <= 0 || whole.instances <= 0 || !whole.shader) return;
    ++_counts.drawCalls;
    // 36 indices drawn 10 times count as 120 triangles.
    _counts.triangles += whole.range.count / 3 * whole.instances;
    DrawMesh(whole);
}

void GraphicsDevice::Copy(const RenderTexture* from, const RenderTexture* to) {
    ++_counts.passes;
    CopyPixels(from, to);
}

Picture GraphicsDevice::ReadScreen() {
    const Screen& screen = Device::Instance().screen;
    Picture picture(screen.width, screen.height);
    ReadPixels(nullptr, picture);
    return picture;
}

Picture GraphicsDevice::Read(const RenderTexture& texture) {
    Picture picture(texture.Width(), texture.Height());
    ReadPixels(&texture, picture);
    return picture;
}

PixelArea GraphicsDevice::WholeOf(const RenderTexture* target) {
    const Screen& screen = Device::Instance().screen;
    return target ? PixelArea{0, 0, target->Width(), target->Height()} : PixelArea{0, 0, screen.width, screen.height};
}

DeviceObject& GraphicsDevice::ObjectOf(const Texture& texture) {
    if (Lacks(texture)) {
        texture._object = Make(texture);
        // A new object needs the whole picture, even if only a part was marked as changed.
        // Textures without pixels in memory, such as render targets, have nothing to upload.
        if (!texture.Pixels().empty()) texture._changed = {0, 0, texture.Width(), texture.Height()};
    }
    if (texture._changed != PixelArea()) {
        ++_counts.uploads;
        Upload(texture, *texture._object, std::exchange(texture._changed, {}));
        // Only after the upload, which reads those pixels.
        texture.FreePixels();
    }
    return *texture._object;
}

DeviceObject& GraphicsDevice::ObjectOf(const Mesh& mesh) {
    bool isNew = Lacks(mesh);
    if (isNew) mesh._object = Make(mesh);
    // The exchange stands first so that it runs for new objects too; otherwise the mark would stay
    // and cause a second upload.
    bool vertices = std::exchange(mesh._verticesChanged, false) || isNew;
    bool indices = std::exchange(mesh._indicesChanged, false) || isNew;
    if (vertices) UploadVertices(mesh, *mesh._object);
    if (indices) UploadIndices(mesh, *mesh._object);
    // Adds one upload even when both vertices and indices were sent.
    _counts.uploads += vertices || indices;
    return *mesh._object;
}

DeviceObject& GraphicsDevice::ObjectOf(const Shader& shader) {
    // A GlesProgram that failed to link still counts as an object, so it is not compiled again at
    // each draw call.
    if (Lacks(shader)) {
        ++_counts.compiledShaders;
        shader._object = Make(shader);
    }
    return *shader._object;
}

bool GraphicsDevice::Lacks(const DeviceResource& resource) {
    return !resource._object || resource._object->IsLost();
}

}
