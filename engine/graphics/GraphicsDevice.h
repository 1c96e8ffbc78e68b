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
    // Textures and meshes, or parts of them, that went to the device.
    int uploads = 0;
};

// Everything that is drawn goes through here, in Phase::Drawing:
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
    // What has been drawn so far, on the screen or into a texture with colours.
    Picture ReadScreen();
    Picture Read(const RenderTexture& texture);
    // Gives back what the device keeps.
    void Release(const DeviceResource& resource) { resource._object = nullptr; }

    const DrawCounts& Counts() const { return _counts; }

    // Hold for all that is drawn, unless a material has others.
    ShaderValues globals;

protected:
    GraphicsDevice();

    // What the device keeps of a resource, as this is now.
    DeviceObject& ObjectOf(const Texture& texture);
    DeviceObject& ObjectOf(const Mesh& mesh);
    DeviceObject& ObjectOf(const Shader& shader);
    // Ends with the device.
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
    // Of the screen when there is no texture. The picture has the size of what is read.
    virtual void ReadPixels(const RenderTexture* texture, Picture& picture) = 0;

    // Whether the resource has none yet, or one of a device that is gone.
    static bool Lacks(const DeviceResource& resource);

    std::shared_ptr<void> _life;
    DrawCounts _counts;
    Subscription _drawing;
};

}
