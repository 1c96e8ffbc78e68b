/*
 * Passes the release and reading back of a render target to the GraphicsDevice; without one,
 * Release does nothing and Read gives a picture of the same size in the default colour.
 */
#include "engine/graphics/RenderTexture.h"

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Picture.h"

namespace engine {

// Drawn selects the base constructor that allocates no pixels in CPU memory.
RenderTexture::RenderTexture(int width, int height, int depthBits, TextureFormat format)
    : Texture(width, height, format, Drawn()), _depthBits(depthBits) {}

void RenderTexture::Release() {
    if (GraphicsDevice* device = GraphicsDevice::Existing()) device->Release(*this);
}

Picture RenderTexture::Read() const {
    GraphicsDevice* device = GraphicsDevice::Existing();
    return device ? device->Read(*this) : Picture(Width(), Height());
}

}
