#pragma once

#include <optional>

#include "engine/graphics/GlesContext.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/RenderTexture.h"

namespace engine {

// Renders with OpenGL ES 3. Needs a context that is current on this thread and outlives it; the window has one.
class GlesDevice final : public GraphicsDevice {
public:
    GlesDevice();

    void EndFrame() override;

private:
    std::unique_ptr<DeviceObject> Make(const Texture& texture) override;
    std::unique_ptr<DeviceObject> Make(const Mesh& mesh) override;
    std::unique_ptr<DeviceObject> Make(const Shader& shader) override;
    void Upload(const Texture& texture, DeviceObject& object, PixelArea area) override;
    void UploadVertices(const Mesh& mesh, DeviceObject& object) override;
    void UploadIndices(const Mesh& mesh, DeviceObject& object) override;
    void BeginPass(const Pass& pass, PixelArea viewport) override;
    void DrawMesh(const DrawCall& call) override;
    void CopyPixels(const RenderTexture* from, const RenderTexture* to) override;
    void ReadPixels(const RenderTexture* texture, Picture& picture) override;

    void Blit(GlesContext::Name from, PixelArea fromArea, GlesContext::Name to, PixelArea toArea);
    GlesContext::Name FramebufferOf(const RenderTexture* texture);
    // Null while the screen fills the window.
    const RenderTexture* ScreenBetweenBars();

    GlesContext _context;
    // The fallbacks for samplers without a texture.
    Texture _white;
    RenderTexture _noShadow;
    // Stands in for the screen, so that no viewport, scissor or shader has to know of the bars.
    std::optional<RenderTexture> _betweenBars;
};

}
