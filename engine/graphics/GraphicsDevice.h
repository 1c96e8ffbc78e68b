#pragma once

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/graphics/DrawCall.h"
#include "engine/graphics/ShaderValues.h"

namespace engine {

class DeviceObject;
class DeviceResource;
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

    // The screen as it has been drawn so far.
    Picture ReadScreen();
    virtual Picture Read(const RenderTexture* target, PixelArea area) = 0;

    const DrawCounts& Counts() const { return _counts; }

    // Holds for all that is drawn, unless a material says otherwise.
    ShaderValues globals;

private:
    DrawCounts _counts;
    Subscription _drawing;
};

}
