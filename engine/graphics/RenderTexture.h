#pragma once

#include "engine/graphics/Texture.h"

namespace engine {

// A render target. Format Depth has no colours, for shadow maps.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, int depthBits = 24, TextureFormat format = TextureFormat::Rgba8);

    int DepthBits() const { return _depthBits; }
    // Frees its GPU memory at once. Drawing into it allocates again.
    void Release();
    Picture Read() const;

private:
    int _depthBits;
};

}
