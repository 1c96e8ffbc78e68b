#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/graphics/DeviceResource.h"
#include "engine/graphics/DrawCall.h"
#include "engine/graphics/ShaderValues.h"

namespace engine {

class Picture;
class Texture;

// What the latest frame has cost.
struct DrawCounts {
    int passes = 0;
    int drawCalls = 0;
    int triangles = 0;
    // Textures and meshes, or parts of them, that were uploaded to the GPU.
    int uploads = 0;
    int compiledShaders = 0;
};

// All rendering goes through here, mostly in Phase::Drawing:
//
//     GraphicsDevice& device = GraphicsDevice::Instance();
//     device.Begin({.clearColor = sky, .clearDepth = true});
//     device.Draw({.mesh = &mesh, .shader = shader, .values = {&material, &placement}});
//
// Needs Device, whose screen it draws on.
class GraphicsDevice : public Module<GraphicsDevice> {
public:
    virtual ~GraphicsDevice();

    void Begin(const Pass& pass);
    void Draw(const DrawCall& call);
    // Copies a whole picture into another one, scaled smoothly. Null is the screen. Draw calls need a new pass after
    // it.
    void Copy(const RenderTexture* from, const RenderTexture* to);
    // Completes the window's image, just before it is presented.
    virtual void EndFrame() {}
    // Reads back what has been drawn so far, from the screen or a colour render texture.
    Picture ReadScreen();
    Picture Read(const RenderTexture& texture);
    // Uploads it now, where its first drawing would hold up a frame that is seen.
    void Prepare(const Texture& texture) { ObjectOf(texture); }
    // Frees the resource's GPU-side object.
    void Release(const DeviceResource& resource) { resource._object = nullptr; }

    const DrawCounts& Counts() const { return _counts; }

    // Apply to every draw call, unless a material overrides them.
    ShaderValues globals;

protected:
    GraphicsDevice();

    // The resource's GPU-side object, brought up to date.
    DeviceObject& ObjectOf(const Texture& texture);
    DeviceObject& ObjectOf(const Mesh& mesh);
    DeviceObject& ObjectOf(const Shader& shader);
    // Null is the screen.
    static PixelArea WholeOf(const RenderTexture* target);
    // Expires with the device.
    const std::shared_ptr<void>& Life() const { return _life; }
    virtual void BeginFrame();

private:
    virtual std::unique_ptr<DeviceObject> Make(const Texture& texture) = 0;
    virtual std::unique_ptr<DeviceObject> Make(const Mesh& mesh) = 0;
    virtual std::unique_ptr<DeviceObject> Make(const Shader& shader) = 0;
    virtual void Upload(const Texture& texture, DeviceObject& object, PixelArea area) = 0;
    virtual void UploadVertices(const Mesh& mesh, DeviceObject& object) = 0;
    virtual void UploadIndices(const Mesh& mesh, DeviceObject& object) = 0;
    virtual void BeginPass(const Pass& pass, PixelArea viewport) = 0;
    virtual void DrawMesh(const DrawCall& call) = 0;
    virtual void CopyPixels(const RenderTexture* from, const RenderTexture* to) = 0;
    // Reads the screen when `texture` is null. `picture` already has the size of what is read.
    virtual void ReadPixels(const RenderTexture* texture, Picture& picture) = 0;

    // Whether the resource has no GPU-side object yet, or one of a device that is gone.
    static bool Lacks(const DeviceResource& resource);

    std::shared_ptr<void> _life;
    DrawCounts _counts;
    Subscription _drawing;
};

}
