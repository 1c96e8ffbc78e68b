#pragma once

#include "engine/graphics/Texture.h"

namespace engine {

// A texture that is drawn into. Format Depth has no colours, for shadows.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, int depthBits = 24, TextureFormat format = TextureFormat::Rgba8);

    int DepthBits() const { return _depthBits; }
    // Gives its memory back at once. Drawing into it takes new memory.
    void Release();
    Picture Read() const;

private:
    int _depthBits;
};

}
