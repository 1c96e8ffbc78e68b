/*
 * Keeps the GL objects behind textures and meshes and brings them up to date. A texture gets its
 * storage when constructed, its pixels in Upload, and a framebuffer once something renders into
 * it; its sampling settings and mipmaps are refreshed when it is bound. A mesh keeps a vertex
 * array that remembers its layout and index buffer, so that drawing only has to bind that one
 * object. Cached bindings go through the shared GlesContext, which must not be used after the
 * device is gone.
 */
#include "engine/graphics/GlesObjects.h"

#include <algorithm>

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/graphics/RenderTexture.h"

namespace engine {
namespace {

// How OpenGL stores a pixel, and how it is laid out in the memory that is uploaded; the size is in
// bytes.
struct PixelFormat {
    GLint stored;
    GLenum parts;
    GLenum type;
    int size;
};

PixelFormat FormatOf(TextureFormat format) {
    switch (format) {
        case TextureFormat::Alpha8:
            return {GL_R8, GL_RED, GL_UNSIGNED_BYTE, 1};
        case TextureFormat::RgbaHalf:
            return {GL_RGBA16F, GL_RGBA, GL_HALF_FLOAT, 8};
        case TextureFormat::Depth:
            return {GL_DEPTH_COMPONENT24, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, 4};
        default:
            return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, 4};
    }
}

GLenum UsageOf(const Mesh& mesh) {
    return mesh.GetUse() == Mesh::Use::Rewritten ? GL_STREAM_DRAW : GL_STATIC_DRAW;
}

// Acts on the texture bound to the active unit, so BindTextureForWork has to come first.
void SetTexture(GLenum what, GLint value) {
    glTexParameteri(GL_TEXTURE_2D, what, value);
}

}

GlesTexture::GlesTexture(const std::shared_ptr<void>& device, GlesContext& context, const Texture& texture)
    : DeviceObject(device), _context(context) {
    glGenTextures(1, &_texture);
    // Drivers make room for mipmaps at once when they know that there will be some.
    SetFilter(texture);
    // SetFilter has left the texture bound for this call. The null pointer reserves storage
    // without filling it.
    PixelFormat format = FormatOf(texture.Format());
    glTexImage2D(GL_TEXTURE_2D, 0, format.stored, texture.Width(), texture.Height(), 0, format.parts, format.type,
                 nullptr);
    // Only the red channel is stored. The swizzle makes a stored 0.5 read as (1, 1, 1, 0.5) in
    // shaders, a white with that alpha.
    if (texture.Format() == TextureFormat::Alpha8) {
        for (GLenum part : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B}) SetTexture(part, GL_ONE);
        SetTexture(GL_TEXTURE_SWIZZLE_A, GL_RED);
    }
    // Lets shadow samplers get the result of a depth comparison instead of the depth itself.
    if (texture.Format() == TextureFormat::Depth) SetTexture(GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
}

GlesTexture::~GlesTexture() {
    // The context reference points into the device, so neither it nor the GL names may be used
    // once the device is gone.
    if (IsLost()) return;
    if (_framebuffer) _context.DeleteFramebuffer(_framebuffer);
    if (_depth) glDeleteRenderbuffers(1, &_depth);
    _context.DeleteTexture(_texture);
}

GlesContext::Name GlesTexture::Framebuffer(const RenderTexture& texture) {
    if (!_framebuffer) MakeFramebuffer(texture);
    // Asking for the framebuffer counts as drawing into the texture, so its mipmaps are made anew
    // when it is next bound with that filter.
    _hasMipmaps = false;
    return _framebuffer;
}

void GlesTexture::MakeFramebuffer(const RenderTexture& texture) {
    glGenFramebuffers(1, &_framebuffer);
    _context.BindFramebuffer(_framebuffer);
    // A depth texture is itself the depth attachment and has no colour. A colour texture gets a
    // renderbuffer for depth if it asks for one; that cannot be sampled.
    if (texture.Format() == TextureFormat::Depth) {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _texture, 0);
    } else {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0);
        if (texture.DepthBits() > 0) {
            glGenRenderbuffers(1, &_depth);
            glBindRenderbuffer(GL_RENDERBUFFER, _depth);
            // 16 bits or fewer give a 16-bit buffer; 17 or more give 24.
            GLenum format = texture.DepthBits() > 16 ? GL_DEPTH_COMPONENT24 : GL_DEPTH_COMPONENT16;
            glRenderbufferStorage(GL_RENDERBUFFER, format, texture.Width(), texture.Height());
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth);
        }
    }
    // A failure is only logged. The name is kept, so the framebuffer is not made again and the
    // message does not repeat each frame.
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        Log::Error("the graphics device cannot draw into a texture of " + std::to_string(texture.Width()) + " x " +
                   std::to_string(texture.Height()));
    }
}

void GlesTexture::Upload(const Texture& texture, PixelArea area) {
    _context.BindTextureForWork(_texture);
    PixelFormat format = FormatOf(texture.Format());
    // The area's first pixel within the whole picture. With a width of 256 and an area starting at
    // (8, 2) it is 2 * 256 + 8 = 520, or byte 2080 at 4 bytes a pixel.
    size_t first = static_cast<size_t>(area.y) * texture.Width() + area.x;
    // Rows of the area lie a full texture width apart in memory, not an area width.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, texture.Width());
    glTexSubImage2D(GL_TEXTURE_2D, 0, area.x, area.y, area.width, area.height, format.parts, format.type,
                    &texture.Pixels()[first * format.size]);
    // The new pixels outdate the smaller levels. SetSampling rebuilds them if the filter uses
    // them.
    _hasMipmaps = false;
    SetSampling(texture);
}

void GlesTexture::Bind(int unit, const Texture& texture) {
    // Catches pixels that changed through rendering while the filter stayed the same.
    bool needsMipmaps = texture.filter == TextureFilter::Mipmaps && !_hasMipmaps;
    if (_wrap != texture.wrap || _filter != texture.filter || needsMipmaps) SetSampling(texture);
    _context.BindTexture(unit, _texture);
}

void GlesTexture::SetSampling(const Texture& texture) {
    SetFilter(texture);
    // Mipmaps are built only for the filter that reads them. The call works on the texture that
    // SetFilter has just bound.
    if (_filter == TextureFilter::Mipmaps && !_hasMipmaps) {
        glGenerateMipmap(GL_TEXTURE_2D);
        _hasMipmaps = true;
    }
}

void GlesTexture::SetFilter(const Texture& texture) {
    _wrap = texture.wrap;
    _filter = texture.filter;
    _context.BindTextureForWork(_texture);
    GLint wrap = _wrap == TextureWrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    SetTexture(GL_TEXTURE_WRAP_S, wrap);
    SetTexture(GL_TEXTURE_WRAP_T, wrap);
    // Magnifying never uses mipmaps, so that filter falls back to plain linear there.
    GLint filter = _filter == TextureFilter::Pixels ? GL_NEAREST : GL_LINEAR;
    SetTexture(GL_TEXTURE_MAG_FILTER, filter);
    SetTexture(GL_TEXTURE_MIN_FILTER, _filter == TextureFilter::Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : filter);
}

GlesMesh::GlesMesh(const std::shared_ptr<void>& device, GlesContext& context)
    : DeviceObject(device), _context(context) {
    glGenVertexArrays(1, &_array);
    glGenBuffers(1, &_vertices);
    glGenBuffers(1, &_indices);
}

GlesMesh::~GlesMesh() {
    if (IsLost()) return;
    _context.DeleteVertexArray(_array);
    glDeleteBuffers(1, &_vertices);
    glDeleteBuffers(1, &_indices);
}

void GlesMesh::UploadVertices(const Mesh& mesh) {
    // The vertex array records the inputs set below, so it has to be bound before them.
    _context.BindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    std::span<const uint8_t> bytes = mesh.VertexBytes();
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(bytes.size()), bytes.data(), UsageOf(mesh));
    // The recorded inputs refer to the buffer by name, so new contents with the same layout need
    // no new setup.
    if (_layout == mesh.Layout()) return;
    // Inputs missing from the new layout must be off; they then read their constant value, such as
    // white for colours.
    for (const VertexPart& part : _layout) glDisableVertexAttribArray(static_cast<GLuint>(part.input));
    _layout = mesh.Layout();
    size_t at = 0;
    for (const VertexPart& part : _layout) {
        auto input = static_cast<GLuint>(part.input);
        // Relies on the float formats coming first in the enum, up to Float4. A part of 12 bytes
        // gives 3 floats; other formats are 4 bytes each. Shares4 maps 0 to 255 onto 0 to 1, while
        // the rest arrive as whole numbers.
        bool isFloat = part.format <= VertexFormat::Float4;
        glEnableVertexAttribArray(input);
        glVertexAttribPointer(input, isFloat ? static_cast<GLint>(part.Size() / sizeof(float)) : 4,
                              isFloat ? GL_FLOAT : GL_UNSIGNED_BYTE, part.format == VertexFormat::Shares4,
                              static_cast<GLsizei>(mesh.VertexSize()), reinterpret_cast<void*>(at));
        // Parts are packed without gaps: sizes 12 and 8 start at offsets 0 and 12.
        at += part.Size();
    }
}

void GlesMesh::UploadIndices(const Mesh& mesh) {
    // The index buffer's binding belongs to the bound vertex array. With another one bound, that
    // mesh would get these indices.
    _context.BindVertexArray(_array);
    std::span<const uint32_t> indices = mesh.Indices();
    // Halves the memory when possible: 65535 still fits, while a single 65536 makes the whole list
    // 32-bit. An empty list counts as fitting.
    bool fitShort = std::all_of(indices.begin(), indices.end(), [](uint32_t index) { return index <= UINT16_MAX; });
    std::vector<uint16_t> shorts;
    if (fitShort) shorts.assign(indices.begin(), indices.end());
    _indexType = fitShort ? GL_UNSIGNED_SHORT : GL_UNSIGNED_INT;
    _indexSize = fitShort ? sizeof(uint16_t) : sizeof(uint32_t);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * _indexSize),
                 fitShort ? static_cast<const void*>(shorts.data()) : indices.data(), UsageOf(mesh));
}

void GlesMesh::Draw(IndexRange range, int instances) {
    _context.BindVertexArray(_array);
    // OpenGL wants a byte offset: a first index of 6 is byte 12 with 16-bit indices and byte 24
    // with 32-bit ones. UploadIndices must have run to set the size.
    auto* first = reinterpret_cast<void*>(range.first * _indexSize);
    if (instances == 1) {
        glDrawElements(GL_TRIANGLES, range.count, _indexType, first);
    } else {
        glDrawElementsInstanced(GL_TRIANGLES, range.count, _indexType, first, instances);
    }
}

}
