#include "engine/graphics/RenderTexture.h"

#include "engine/graphics/GraphicsDevice.h"

namespace engine {

RenderTexture::RenderTexture(int width, int height, int depthBits, TextureFormat format)
    : Texture(width, height, format, Drawn()), _depthBits(depthBits) {}

void RenderTexture::Release() {
    if (GraphicsDevice* device = GraphicsDevice::Existing()) device->Release(*this);
}

}
