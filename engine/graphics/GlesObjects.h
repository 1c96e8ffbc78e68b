/*
 * Declares the GPU-side halves of textures and meshes, which hold GL names and remember what was
 * last applied to them, so that unchanged settings are skipped. Both share the device's
 * GlesContext and delete their names on destruction unless the device is already gone.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/graphics/DeviceResource.h"
#include "engine/graphics/GlesContext.h"
#include "engine/graphics/Texture.h"

namespace engine {

class RenderTexture;

class GlesTexture final : public DeviceObject {
public:
    GlesTexture(const std::shared_ptr<void>& device, GlesContext& context, const Texture& texture);
    ~GlesTexture();

    void Upload(const Texture& texture, PixelArea area);
    // To one of the units that shaders sample.
    void Bind(int unit, const Texture& texture);
    // The framebuffer for rendering into it.
    GlesContext::Name Framebuffer(const RenderTexture& texture);

private:
    void MakeFramebuffer(const RenderTexture& texture);
    void SetSampling(const Texture& texture);
    void SetFilter(const Texture& texture);

    GlesContext& _context;
    GlesContext::Name _texture = 0;
    GlesContext::Name _framebuffer = 0;
    // The renderbuffer for depth; 0 for depth textures and for targets without depth.
    GlesContext::Name _depth = 0;
    // The wrap and filter last given to OpenGL, which Bind compares with the texture's present
    // ones.
    TextureWrap _wrap{-1};
    TextureFilter _filter{-1};
    // False once the pixels may have changed since the mipmaps were made.
    bool _hasMipmaps = false;
};

class GlesMesh final : public DeviceObject {
public:
    GlesMesh(const std::shared_ptr<void>& device, GlesContext& context);
    ~GlesMesh();

    void UploadVertices(const Mesh& mesh);
    void UploadIndices(const Mesh& mesh);
    void Draw(IndexRange range, int instances);

private:
    GlesContext& _context;
    GlesContext::Name _array = 0;
    GlesContext::Name _vertices = 0;
    GlesContext::Name _indices = 0;
    // The layout that the vertex array is set up for.
    std::vector<VertexPart> _layout;
    // The GL type and the byte size of an index, chosen anew by each UploadIndices.
    uint32_t _indexType = 0;
    size_t _indexSize = 0;
};

}
